using Microsoft.Xna.Framework.Graphics;

namespace Skirmora.Desktop;

/// <summary>Collects quads in the order in which they are drawn and hands them to the graphics card, one call for each change of texture.</summary>
sealed class Batch : IDisposable
{
    // Corner numbers have 16 bits.
    const int MostQuads = 8192;

    readonly GraphicsDevice device;
    readonly Effect shader;
    readonly EffectParameter view;
    readonly Corner[] corners = new Corner[MostQuads * 4];
    readonly short[] indices = new short[MostQuads * 6];
    Texture2D? texture;
    int count;

    public Batch(GraphicsDevice device)
    {
        this.device = device;
        shader = Shader.Create(device);
        view = shader.Parameters["View"];
        for (var quad = 0; quad < MostQuads; quad++)
            for (var i = 0; i < 6; i++)
                indices[quad * 6 + i] = (short)(quad * 4 + "012023"[i] - '0');
    }

    /// <summary>Begins a picture of that many pixels. Places count from its upper left corner, to the right and down.</summary>
    public void Begin(int width, int height) => Begin(new Vector2(2f / width, -2f / height), new Vector2(-1, 1));

    /// <summary>Begins a picture. A place times the scale plus the origin lies between −1 and 1, to the right and up.</summary>
    public void Begin(Vector2 scale, Vector2 origin)
    {
        view.SetValue(new Vector4(scale, origin.X, origin.Y));
        device.BlendState = BlendState.AlphaBlend;
        device.DepthStencilState = DepthStencilState.None;
        device.RasterizerState = RasterizerState.CullNone;
        device.SamplerStates[0] = SamplerState.LinearClamp;
        shader.CurrentTechnique.Passes[0].Apply();
    }

    /// <summary>The four corners of the next quad, for the caller to fill, going round. Without a texture only plain colours are drawn.</summary>
    public Span<Corner> Next(Texture2D? of)
    {
        if (count == MostQuads || of != texture && of != null && texture != null)
            Flush();
        texture ??= of;
        return corners.AsSpan(count++ * 4, 4);
    }

    /// <summary>Draws a part of a texture into an upright rectangle.</summary>
    public void Draw(Texture2D of, System.Drawing.Rectangle part, Vector2 place, Vector2 size, Tint tint)
    {
        var scale = new Vector2(1f / of.Width, 1f / of.Height);
        var from = new Vector2(part.X, part.Y) * scale;
        var to = new Vector2(part.Right, part.Bottom) * scale;
        Fill(Next(of), place, place + size, from, to, tint);
    }

    /// <summary>Fills an upright rectangle with a colour.</summary>
    public void Fill(Vector2 place, Vector2 size, Tint tint) =>
        Fill(Next(null), place, place + size, Corner.NoTexture, Corner.NoTexture, tint);

    static void Fill(Span<Corner> quad, Vector2 place, Vector2 end, Vector2 from, Vector2 to, Tint tint)
    {
        quad[0] = new(place, 0, from, tint, default);
        quad[1] = new(new(end.X, place.Y), 0, new(to.X, from.Y), tint, default);
        quad[2] = new(end, 0, to, tint, default);
        quad[3] = new(new(place.X, end.Y), 0, new(from.X, to.Y), tint, default);
    }

    /// <summary>Draws what has been collected. Whoever changes the device's state or target in between calls it before.</summary>
    public void Flush()
    {
        if (count == 0)
            return;
        device.Textures[0] = texture;
        device.DrawUserIndexedPrimitives(PrimitiveType.TriangleList, corners, 0, count * 4, indices, 0, count * 2);
        count = 0;
        texture = null;
    }

    public void Dispose() => shader.Dispose();
}
