namespace Casolet.Wearers;

/// <summary>
/// Applies colors to clothes and hair, in two ways that must give the same result: with shaders while the player dresses a character, and
/// on the CPU when a skin is baked.
/// </summary>
public static class SkinColoring
{
    public const string MainTextureProperty = "_MainTex", TintProperty = "_Color", Clamp = "_ClampValue", ColorClampProperty = "_ColorClamp",
        UvLimitProperty = "_UVLimit", ColorGroupProperty = "_ColorGroup", ColorGroupCountProperty = "_ColorGroupCount";

    // The clamp value is a minimum for dark colors. Without it, folds in black clothes would be invisible.
    const string CharacterShaderCode = """
        uniform float _ClampValue;
        uniform float _ColorClamp;
        vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
            return texel(uv) * vec4(max(color.rgb, vec3(max(_ClampValue, _ColorClamp) * color.a)), color.a);
        }
        """;

    // Hair has a color gradient: the first color is at the root, the last color at the tip.
    const string HairShaderCode = """
        uniform sampler2D _ColorGroup;
        uniform float _ColorGroupCount;
        uniform vec4 _UVLimit;
        vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
            float down = clamp((_UVLimit.w - uv.y) / max(_UVLimit.w - _UVLimit.y, 0.0001), 0.0, 1.0) * max(_ColorGroupCount - 1.0, 0.0);
            float share = smoothstep(0.0, 1.0, fract(down));
            int last = int(_ColorGroupCount) - 1;
            vec3 above = texelFetch(_ColorGroup, ivec2(min(int(down), last), 0), 0).rgb;
            vec3 below = texelFetch(_ColorGroup, ivec2(min(int(down) + 1, last), 0), 0).rgb;
            vec3 strand = mix(above, below, share);
            if (info.x == 4u) {
                float most = max(max(strand.r, strand.g), max(strand.b, 0.01));
                return texel(uv) * vec4((0.4 + 0.6 * min(most / 0.8, 1.0)) * (1.0 + strand / most) / 2.0, 0.0);
            }
            return texel(uv) * vec4(strand * color.a, color.a);
        }
        """;

    public static readonly Shader Character = Shader.Add("VINTU/Rendrix/Lit/2D/Sprite-Lit-Default-Charactor", CharacterShaderCode);
    public static readonly Shader Hair = Shader.Add("Hair", HairShaderCode);

    /// <summary>Merges the layers of an attachment, such as details and highlights, into one image in the given color.</summary>
    /// <returns>A function that creates the image. It can run on any thread.</returns>
    public static Func<Texture> BakeLayers(Attachment attachment, Material? material, Color color)
    {
        var (picture, trim, shine, _) = attachment.Layers;
        var (width, height) = ((int)picture!.TextureArea.Width, (int)picture.TextureArea.Height);
        var (below, over, light) = (new Source(picture), Source.Of(trim), Source.Of(shine));
        var dyes = GetRowColors(material, color, picture, height);
        return () =>
        {
            var baked = new Texture(width, height) { Name = picture.Texture.Name };
            var into = baked.Pixels;
            Parallel.For(0, height, y =>
            {
                var (dye, gleam) = (dyes[y], Skeleton.GetHighlightColor(dyes[y]));
                var tint = new Vector4(dye.R, dye.G, dye.B, 1) * color.A;
                var glow = new Vector4(gleam.R, gleam.G, gleam.B, 0) * color.A;
                var row = below.Row(y);
                var overRow = over.Row(y);
                var lightRow = light.Row(y);
                for (var x = 0; x < width; x++)
                {
                    var mixed = Read(row, x) * tint;
                    if (overRow.Length > 0)
                    {
                        var above = Read(overRow, x) * color.A;
                        mixed = above + mixed * (1 - above.W / 255);
                    }
                    if (lightRow.Length > 0)
                        mixed += Read(lightRow, x) * glow;
                    var at = (y * width + x) * 4;
                    mixed = Vector4.Min(mixed + new Vector4(.5f), new Vector4(255));
                    (into[at], into[at + 1], into[at + 2], into[at + 3]) = ((byte)mixed.X, (byte)mixed.Y, (byte)mixed.Z, (byte)mixed.W);
                }
            });
            return baked;
        };
    }

    /// <summary>Copies the area of a texture that a sprite shows to a new texture.</summary>
    /// <returns>A function that creates the new texture. It can run on any thread.</returns>
    public static Func<Texture> Cut(Sprite sprite)
    {
        var source = new Source(sprite);
        return () =>
        {
            var cut = new Texture((int)sprite.TextureArea.Width, (int)sprite.TextureArea.Height) { Name = sprite.Texture.Name };
            for (var y = 0; y < cut.Height; y++)
                source.Row(y).CopyTo(cut.Pixels.AsSpan(y * cut.Width * 4));
            return cut;
        };
    }

    // Returns one color for each row of pixels, because colors change only from top to bottom.
    static Color[] GetRowColors(Material? material, Color color, Sprite sprite, int height)
    {
        var dyes = new Color[height];
        if (material?.Shader != Hair || material.GetTexture(ColorGroupProperty) is not { } group)
        {
            var least = material == null ? 0 : Math.Max(material.GetFloat(Clamp), material.GetFloat(ColorClampProperty));
            Array.Fill(dyes, new Color(Math.Max(color.R, least), Math.Max(color.G, least), Math.Max(color.B, least)));
            return dyes;
        }
        var (limit, strip, last) = (material.GetVector(UvLimitProperty), group.Pixels, group.Width - 1);
        for (var y = 0; y < height; y++)
        {
            var uv = sprite.UvMin.Y + (y + .5f) / height * (sprite.UvMax.Y - sprite.UvMin.Y);
            var down = Math.Clamp((limit.W - uv) / Math.Max(limit.W - limit.Y, .0001f), 0, 1) * last;
            var share = down - MathF.Floor(down);
            var mixed = Vector4.Lerp(
                Read(strip, Math.Min((int)down, last)), Read(strip, Math.Min((int)down + 1, last)), share * share * (3 - 2 * share)) / 255;
            dyes[y] = new Color(mixed.X, mixed.Y, mixed.Z);
        }
        return dyes;
    }

    static Vector4 Read(ReadOnlySpan<byte> pixels, int x) => new(pixels[x * 4], pixels[x * 4 + 1], pixels[x * 4 + 2], pixels[x * 4 + 3]);

    /// <summary>The pixels of a sprite. Row 0 is the lowest one.</summary>
    readonly struct Source(Sprite sprite)
    {
        readonly byte[] pixels = sprite.Texture.Pixels;
        readonly int left = (int)sprite.TextureArea.X, bottom = (int)sprite.TextureArea.Y, width = (int)sprite.TextureArea.Width;
        readonly int stride = sprite.Texture.Width;

        public static Source Of(Sprite? sprite) => sprite == null ? default : new(sprite);

        public ReadOnlySpan<byte> Row(int y) => pixels == null ? default : pixels.AsSpan(((bottom + y) * stride + left) * 4, width * 4);
    }
}
