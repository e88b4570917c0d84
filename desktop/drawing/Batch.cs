using Microsoft.Xna.Framework.Graphics;
using Rectangle = Microsoft.Xna.Framework.Rectangle;

namespace Skirmora.Desktop;

/// <summary>Collects quads in the order in which they are drawn, and hands them to the graphics card at each change of texture.</summary>
sealed class Batch
{
    // Corners are numbered with 16 bits, which limits how many quads can be drawn at once.
    const int MostQuads = 8192;

    /// <summary>Blends two mipmaps of a picture, with just enough weight on the larger one that outlines stay crisp but nothing flickers.</summary>
    static readonly SamplerState Crisp = new()
    {
        AddressU = TextureAddressMode.Clamp,
        AddressV = TextureAddressMode.Clamp,
        MipMapLevelOfDetailBias = -0.6f,
    };

    static readonly RasterizerState Windowed = new() { CullMode = CullMode.None, ScissorTestEnable = true };

    readonly GraphicsDevice device;
    readonly EffectPass plain, dissolving;
    readonly EffectParameter view, ends;
    readonly Corner[] corners = new Corner[MostQuads * 4];
    readonly short[] indices = new short[MostQuads * 6];
    Texture2D? texture;
    int count;

    /// <summary>Whether any of the collected quads dissolves. The first ones count as such, so that the driver prepares that shader before a battle.</summary>
    bool dissolves = true;

    public Batch(GraphicsDevice device)
    {
        this.device = device;
        var shader = Shader.Create(device);
        (view, ends) = (shader.Parameters["View"], shader.Parameters["Ends"]);
        (plain, dissolving) = (shader.CurrentTechnique.Passes[0], shader.CurrentTechnique.Passes[1]);
        ReadOnlySpan<int> twoTriangles = [0, 1, 2, 0, 2, 3];
        for (var i = 0; i < indices.Length; i++)
            indices[i] = (short)(i / 6 * 4 + twoTriangles[i % 6]);
    }

    /// <summary>The rectangle outside which nothing is drawn, in pixels.</summary>
    public Rectangle Window
    {
        get;
        set
        {
            if (field == value)
                return;
            Flush();
            field = device.ScissorRectangle = value;
        }
    }

    /// <summary>The number of pixels over which the picture fades out towards the window's upper and lower edge.</summary>
    public Vector2 Fade
    {
        get;
        set
        {
            if (field == value)
                return;
            Flush();
            field = value;
            SetEnds();
        }
    }

    /// <summary>Begins a picture with this many pixels. Positions are measured from its upper left corner, to the right and down.</summary>
    public void Begin(int width, int height)
    {
        Begin(new Vector2(2f / width, -2f / height), new Vector2(-1, 1), isWindowed: true);
        // Changing the target resets the device's rectangle. Without the first line, an unchanged one wouldn't be set again.
        Window = Rectangle.Empty;
        Window = new(0, 0, width, height);
    }

    /// <summary>Begins a picture. The scale and the origin map positions to the range from −1 to 1, to the right and up.</summary>
    /// <param name="isWindowed">Whether nothing is drawn outside <see cref="Window"/>.</param>
    public void Begin(Vector2 scale, Vector2 origin, bool isWindowed = false)
    {
        view.SetValue(new Vector4(scale, origin.X, origin.Y));
        device.BlendState = BlendState.AlphaBlend;
        device.DepthStencilState = DepthStencilState.None;
        device.RasterizerState = isWindowed ? Windowed : RasterizerState.CullNone;
        device.SamplerStates[0] = Crisp;
        SetEnds();
    }

    void SetEnds()
    {
        const float far = 1e6f;
        ends.SetValue(new Vector4(
            Fade.X > 0 ? Window.Top : -far, Fade.Y > 0 ? Window.Bottom : far, 1 / Math.Max(1, Fade.X), 1 / Math.Max(1, Fade.Y)));
    }

    /// <summary>
    /// Adds a quad, and returns its four corners for the caller to set, in order around the edge. Without a texture, the quad has plain colours.
    /// </summary>
    public Span<Corner> Next(Texture2D? of, bool dissolves = false)
    {
        if (count == MostQuads || of != texture && of != null && texture != null)
            Flush();
        texture ??= of;
        this.dissolves |= dissolves;
        return corners.AsSpan(count++ * 4, 4);
    }

    /// <summary>Draws everything collected so far. Must be called before the device's state or target is changed.</summary>
    public void Flush()
    {
        if (count == 0)
            return;
        (dissolves ? dissolving : plain).Apply();
        device.Textures[0] = texture;
        device.DrawUserIndexedPrimitives(PrimitiveType.TriangleList, corners, 0, count * 4, indices, 0, count * 2);
        (count, texture, dissolves) = (0, null, false);
    }
}
