using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Graphics;

namespace Skirmora.Desktop;

/// <summary>A corner of a quad, as the graphics card reads it.</summary>
/// <param name="Place">Where it is drawn, in the units that were set when the batch began.</param>
/// <param name="Special">If positive, the share that has dissolved; if negative, the width of a ring's line as a share of its radius.</param>
/// <param name="Texture">The position in the texture, from 0 to 1; for a ring, the position relative to its middle, with a radius of 1.</param>
/// <param name="Tint">Multiplies the texture, or is the colour of a ring's line.</param>
/// <param name="Flash">A colour to tint the texture with, whose alpha is the strength of the tint; for a ring, the colour inside it.</param>
[StructLayout(LayoutKind.Sequential)]
readonly record struct Corner(Vector2 Place, float Special, Vector2 Texture, Tint Tint, Tint Flash) : IVertexType
{
    /// <summary>The texture position that marks a corner with only a tint.</summary>
    public static readonly Vector2 NoTexture = new(-1);

    static readonly VertexDeclaration Declaration = new(
        new VertexElement(0, VertexElementFormat.Vector3, VertexElementUsage.Position, 0),
        new VertexElement(12, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0),
        new VertexElement(20, VertexElementFormat.Color, VertexElementUsage.Color, 0),
        new VertexElement(24, VertexElementFormat.Color, VertexElementUsage.Color, 1));

    VertexDeclaration IVertexType.VertexDeclaration => Declaration;
}
