using System.Text;
using Microsoft.Xna.Framework.Graphics;

namespace Skirmora.Desktop;

/// <summary>The one shader that draws everything. Its source is here, and is packed into the library's file format at run time.</summary>
static class Shader
{
    const string VertexCode = """
        uniform vec4 vs_uniforms_vec4[1];
        uniform vec4 posFixup;
        attribute vec4 place;
        attribute vec4 source;
        attribute vec4 tint;
        attribute vec4 flash;
        varying vec4 vTint;
        varying vec4 vFlash;
        varying vec3 vSource;
        varying float vHeight;

        void main()
        {
            // The uniform holds scale and origin. The library flips the picture when it is drawn into a target.
            vec2 at = place.xy * vs_uniforms_vec4[0].xy + vs_uniforms_vec4[0].zw;
            gl_Position = vec4(at.x, at.y * posFixup.y, 0.0, 1.0);
            gl_Position.xy += posFixup.zw;
            vTint = tint;
            vFlash = flash;
            vSource = vec3(source.xy, place.z);
            vHeight = place.y;
        }
        """;

    const string PixelCode = """
        uniform vec4 ps_uniforms_vec4[1];
        uniform sampler2D ps_s0;
        varying vec4 vTint;
        varying vec4 vFlash;
        varying vec3 vSource;
        varying float vHeight;

        vec4 ring(float radius, float line)
        {
            float pixel = fwidth(radius);
            vec4 color = mix(vFlash, vTint, clamp((radius - 1.0 + line) / pixel + 1.0, 0.0, 1.0));
            return color * clamp((1.0 - radius) / pixel, 0.0, 1.0);
        }

        float random(vec2 at)
        {
            return fract(sin(dot(at, vec2(12.9898, 78.233))) * 43758.5453);
        }

        float blobs(vec2 at)
        {
            vec2 cell = floor(at);
            vec2 way = smoothstep(0.0, 1.0, at - cell);
            return mix(mix(random(cell), random(cell + vec2(1.0, 0.0)), way.x),
                mix(random(cell + vec2(0.0, 1.0)), random(cell + 1.0), way.x), way.y);
        }

        // The picture burns away blob by blob. The blobs move with it, and are a few pixels wide whatever the size of the texture.
        vec4 dissolve(vec4 pixel, float share)
        {
            const float size = 10.0;
            vec2 at = vSource.xy * exp2(floor(-log2(size * fwidth(vSource.xy))));
            float left = 0.8 * blobs(at) + 0.2 * blobs(at * 3.1) - 0.1 - 0.85 * share;
            pixel.rgb = mix(vec3(1.0, 0.75, 0.3) * pixel.a, pixel.rgb, clamp(left * 8.0, 0.0, 1.0));
            return pixel * clamp(left * 30.0, 0.0, 1.0);
        }

        // The uniform holds where the picture ends at the top and the bottom, and how fast it fades in from there.
        float shown()
        {
            vec4 ends = ps_uniforms_vec4[0];
            return clamp((vHeight - ends.x) * ends.z, 0.0, 1.0) * clamp((ends.y - vHeight) * ends.w, 0.0, 1.0);
        }

        void main()
        {
            if (vSource.z < 0.0)
            {
                gl_FragColor = ring(length(vSource.xy), -vSource.z) * shown();
                return;
            }
            // Without a texture this is -1; at the left edge of a texture it can be slightly below 0.
            vec4 pixel = vSource.x < -0.5 ? vec4(1.0) : texture2D(ps_s0, vSource.xy);
            pixel.rgb = pixel.rgb * (1.0 - vFlash.a) + vFlash.rgb * pixel.a;
            #ifdef DISSOLVES
            if (vSource.z > 0.0)
                pixel = dissolve(pixel, vSource.z);
            #endif
            gl_FragColor = pixel * vTint * shown();
        }
        """;

    /// <summary>
    /// Creates the effect. Its parameter "View" maps positions to the range from −1 to 1; "Ends" holds the heights at which
    /// the picture ends at the top and the bottom, and how much it fades in per unit from there. The first pass draws everything but pictures that dissolve.
    /// The second also draws these, and takes up to twice as long without a graphics card.
    /// </summary>
    public static Effect Create(GraphicsDevice device)
    {
        var bytes = new MemoryStream();
        var to = new BinaryWriter(bytes);
        const byte version = 11, openGl = 0;
        to.Write("MGFX"u8);
        to.Write(version);
        to.Write(openGl);
        to.Write(CacheKey);

        to.Write(2);
        WriteConstants(to, "vs_uniforms_vec4", parameter: 0);
        WriteConstants(to, "ps_uniforms_vec4", parameter: 2);
        to.Write(3);
        WritePixelShader(to, PixelCode);
        WritePixelShader(to, "#define DISSOLVES\n" + PixelCode);
        WriteVertexShader(to);
        to.Write(3);
        WriteParameter(to, "View", isTexture: false);
        WriteParameter(to, "Texture", isTexture: true);
        WriteParameter(to, "Ends", isTexture: false);
        to.Write(1);
        WriteTechnique(to);
        to.Write("MGFX"u8);
        return new Effect(device, bytes.ToArray());
    }

    /// <summary>The library caches effects by this number, which can be any that its own effects don't have.</summary>
    const int CacheKey = 0x534B4952;

    static void WriteConstants(BinaryWriter to, string name, int parameter)
    {
        const short bytesOfOneVector = 16;
        const ushort offset = 0;
        to.Write(name);
        to.Write(bytesOfOneVector);
        to.Write(1);
        to.Write(parameter);
        to.Write(offset);
    }

    static void WritePixelShader(BinaryWriter to, string code)
    {
        WriteCode(to, isVertexShader: false, code);
        to.Write((byte)1);                          // samplers: 2D, texture 0, sampler 0, no state of its own
        to.Write([0, 0, 0, 0]);
        to.Write("ps_s0");
        to.Write((byte)1);                          // the parameter that holds its texture
        to.Write([1, 1]);                           // constants: the second block
        to.Write((byte)0);                          // attributes
    }

    static void WriteVertexShader(BinaryWriter to)
    {
        WriteCode(to, isVertexShader: true, VertexCode);
        to.Write((byte)0);                          // samplers
        to.Write([1, 0]);                           // constants: the first block
        to.Write((byte)4);
        WriteAttribute(to, "place", VertexElementUsage.Position, 0);
        WriteAttribute(to, "source", VertexElementUsage.TextureCoordinate, 0);
        WriteAttribute(to, "tint", VertexElementUsage.Color, 0);
        WriteAttribute(to, "flash", VertexElementUsage.Color, 1);
    }

    static void WriteCode(BinaryWriter to, bool isVertexShader, string code)
    {
        to.Write(isVertexShader);
        to.Write(nameof(Shader));
        to.Write("main");
        var bytes = Encoding.ASCII.GetBytes(code);
        to.Write(bytes.Length);
        to.Write(bytes);
    }

    static void WriteAttribute(BinaryWriter to, string name, VertexElementUsage usage, byte index)
    {
        const short foundByName = 0;
        to.Write(name);
        to.Write((byte)usage);
        to.Write(index);
        to.Write(foundByName);
    }

    static void WriteParameter(BinaryWriter to, string name, bool isTexture)
    {
        to.Write((byte)(isTexture ? EffectParameterClass.Object : EffectParameterClass.Vector));
        to.Write((byte)(isTexture ? EffectParameterType.Texture2D : EffectParameterType.Single));
        to.Write(name);
        to.Write("");                               // semantic
        to.Write(0);                                // annotations
        to.Write(isTexture ? [0, 0] : [1, 4]);      // rows, columns
        to.Write(0);                                // elements
        to.Write(0);                                // members
        if (!isTexture)
            to.Write(new byte[16]);
    }

    static void WriteTechnique(BinaryWriter to)
    {
        to.Write("Everything");
        to.Write(0);
        to.Write(2);                                // passes
        for (var pixelShader = 0; pixelShader < 2; pixelShader++)
        {
            const int vertexShader = 2;
            to.Write("");
            to.Write(0);
            to.Write(vertexShader);
            to.Write(pixelShader);
            to.Write([0, 0, 0]);                    // no states of its own
        }
    }
}
