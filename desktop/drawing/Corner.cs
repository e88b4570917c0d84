using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Graphics;

namespace Skirmora.Desktop;

/// <summary>A corner of a quad, as the graphics card reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
struct Corner : IVertexType
{
    /// <summary>Pixels from the upper left corner of the picture.</summary>
    public Vector2 Place;

    /// <summary>How much of the picture has dissolved, from 0 to 1.</summary>
    public float Dissolved;

    /// <summary>The place in the texture, from 0 to 1; <see cref="NoTexture"/> for a plain colour.</summary>
    public Vector2 Texture;

    /// <summary>Multiplies the texture.</summary>
    public Tint Tint;

    /// <summary>Covers the texture as strongly as its alpha says.</summary>
    public Tint Flash;

    public static readonly Vector2 NoTexture = new(-1);

    static readonly VertexDeclaration Declaration = new(
        new VertexElement(0, VertexElementFormat.Vector3, VertexElementUsage.Position, 0),
        new VertexElement(12, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0),
        new VertexElement(20, VertexElementFormat.Color, VertexElementUsage.Color, 0),
        new VertexElement(24, VertexElementFormat.Color, VertexElementUsage.Color, 1));

    readonly VertexDeclaration IVertexType.VertexDeclaration => Declaration;
}
