using Silk.NET.OpenGL;

namespace Casolet.Engine;

[Flags]
enum DrawFeatures
{
    None = 0,
    Glyphs = 1,
    Plain = 2,
    StraightAlpha = 4,
    Clips = 8,

    /// <summary>Multiplies textures by the vertex colors. Omitted if all vertices are white.</summary>
    Tints = 16,

    ColorMix = 32,

    /// <summary>Skips almost transparent pixels, so that they don't write to the stencil buffer.</summary>
    Shape = 64,

    /// <summary>The shader reads <see cref="ExtraVertexData"/>.</summary>
    Details = 128,
}

/// <summary>One compiled variant of a shader.</summary>
sealed class ShaderProgram
{
    // Defines which values the vertex shader passes to the fragment shader.
    const string Values = """
        #if defined(GLYPHS) || defined(PLAIN) || defined(STRAIGHTALPHA) || defined(COLORMIX) || defined(CLIPS) || defined(OWN)
        #define INFO
        #endif
        #if defined(GLYPHS) || defined(COLORMIX) || defined(OWN)
        #define SECOND
        #endif
        #if defined(CLIPS) || defined(OWN)
        #define AT
        #endif

        """;

    const string VertexCode = Values + """
        layout(location = 0) in vec2 position;
        layout(location = 1) in vec2 texturePosition;
        layout(location = 2) in vec4 firstColor;
        layout(location = 3) in vec4 secondColor;
        layout(location = 4) in uvec4 vertexInfo;
        #ifdef DETAILS
        layout(location = 5) in vec4 ownDetail0;
        layout(location = 6) in vec4 ownDetail1;
        layout(location = 7) in vec4 ownDetail2;
        out vec4 detail0;
        flat out vec4 detail1;
        flat out vec4 detail2;
        #endif
        uniform vec4 view;
        uniform float viewportScale;
        out vec2 uv;
        #ifdef TINTS
        out vec4 color;
        #endif
        #ifdef INFO
        flat out uvec4 info;
        #endif
        #ifdef SECOND
        out vec4 second;
        #endif
        #ifdef AT
        out vec2 at;
        #endif
        void main() {
        #ifdef DETAILS
            detail0 = ownDetail0;
            detail1 = ownDetail1;
            detail2 = ownDetail2;
        #endif
            uv = texturePosition;
        #ifdef TINTS
            color = vec4(firstColor.rgb * firstColor.a, firstColor.a);
            // Additive blending: with an alpha of 0, the color is added to those behind it.
            if (vertexInfo.x == 4u) color.a = 0.0;
        #endif
        #ifdef INFO
            info = vertexInfo;
        #endif
        #ifdef SECOND
            second = vec4(secondColor.rgb * secondColor.a, secondColor.a);
        #endif
        #ifdef AT
            at = position;
        #endif
            gl_Position = vec4(position * view.xy + view.zw, 0.0, viewportScale);
        }
        """;

    const string FragmentHead = Values + """
        // Without a bias, OpenGL would enlarge small mipmaps, which look blurred then. With -0.6, the first mipmap is only used at scales below 0.47.
        // Glyphs never use mipmaps, because these don't contain the exact outlines.
        #ifdef GLYPHS
        #define BIAS (info.x == 2u ? -8.0 : -0.6)
        #else
        #define BIAS -0.6
        #endif
        #ifdef INFO
        flat in uvec4 info;
        #endif
        #ifdef DETAILS
        in vec4 detail0;
        flat in vec4 detail1;
        flat in vec4 detail2;
        #endif
        in vec2 uv;
        uniform sampler2D image;
        #if defined(OWN) && defined(PLAIN)
        vec4 texel(vec2 uv) { return info.x == 3u ? vec4(1.0) : texture(image, uv, BIAS); }
        #else
        vec4 texel(vec2 uv) { return texture(image, uv, BIAS); }
        #endif
        #ifdef OWN
        uniform vec4 view;
        vec2 screen(vec2 at) { return (at * view.xy + view.zw) * 0.5 + 0.5; }
        #endif
        #ifdef TINTS
        in vec4 color;
        #else
        const vec4 color = vec4(1.0);
        #endif
        #ifdef SECOND
        in vec4 second;
        #else
        const vec4 second = vec4(0.0);
        #endif
        #ifdef AT
        in vec2 at;
        #else
        const vec2 at = vec2(0.0);
        #endif
        out vec4 result;
        #ifdef CLIPS
        uniform vec4 clips[8];
        #endif
        """;

    const string DefaultPaintFunction = """
        vec4 paint() {
        #ifdef PLAIN
            if (info.x == 3u) return color;
        #endif
            vec4 own = texel(uv);
        #ifdef GLYPHS
            if (info.x == 2u) {
                float edge = 0.5 - float(info.w) / 255.0;
                // Edges are about one screen pixel wide. The distance changes by 1/16 per pixel of the texture (see GlyphAtlas.Spread).
                // Don't use fwidth(own.a): between two pixels on opposite sides of a thin stroke, it is almost 0.
                // With a maximum above "edge", tiny letters would be drawn as boxes.
                float soft = clamp(length(dFdx(uv) * vec2(textureSize(image, 0))) * 0.55 / 16.0, 0.004, edge);
                float face = smoothstep(0.5 - soft, 0.5 + soft, own.a);
                if (info.w == 0u) return color * face;
                float rim = smoothstep(edge - soft, edge + soft, own.a);
                // Leave out the inside of the letter, which is drawn later. Otherwise, the outline would show through it while the text fades in.
                rim *= (1.0 - face) / max(1.0 - second.a * face, 0.001);
                return color * face + second * rim * (1.0 - color.a * face);
            }
        #endif
        #ifdef STRAIGHTALPHA
            if (info.x == 1u) own.rgb *= own.a;
        #endif
        #ifdef COLORMIX
            if (info.x == 5u) own.rgb = own.rgb * (1.0 - second.a) + second.rgb * own.a;
        #endif
            return own * color;
        }

        """;

    const string FragmentMainFunction = """
        void main() {
        #ifdef OWN
            result = paint(color, second, uv, at);
        #else
            result = paint();
        #endif
            // Clip after painting: dFdx and mipmaps are undefined next to pixels that are already discarded.
        #ifdef CLIPS
            if (info.z > 0u) {
                vec4 clip = clips[info.z - 1u];
                if (at.x < clip.x || at.y < clip.y || at.x > clip.z || at.y > clip.w) discard;
            }
        #endif
        #ifdef MASK
            if (result.a < 0.5) discard;
        #endif
        #ifdef SHAPE
            if (max(max(result.r, result.g), max(result.b, result.a)) < 0.08) discard;
        #endif
        }
        """;

    readonly uint handle;
    readonly Dictionary<string, int> places = [];

    ShaderProgram(uint handle) => this.handle = handle;

    public void Use() => Gpu.Gl.UseProgram(handle);

    /// <summary>Returns the location of a uniform, or -1 if the shader doesn't use it.</summary>
    public int GetUniformLocation(string uniform)
    {
        if (!places.TryGetValue(uniform, out var place))
            places[uniform] = place = Gpu.Gl.GetUniformLocation(handle, uniform);
        return place;
    }

    /// <summary>Returns the complete GLSL code of the vertex shader and the fragment shader.</summary>
    public static (string Vertex, string Fragment) Write(string head, string? code, DrawFeatures features, string keywords, int pass)
    {
        head += $"#define PASS {pass}\n";
        foreach (var feature in Enum.GetValues<DrawFeatures>())
            if (feature != 0 && features.HasFlag(feature))
                head += $"#define {feature.ToString().ToUpperInvariant()}\n";
        foreach (var keyword in keywords.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            head += $"#define {keyword}\n";
        if (code != null)
            head += "#define OWN\n";
        return (head + VertexCode, $"{head}{FragmentHead}\n{(code == null ? DefaultPaintFunction : $"#line 1\n{code}\n")}\n{FragmentMainFunction}");
    }

    /// <summary>Compiles a variant of a shader. If the code has errors, logs them and returns null.</summary>
    public static ShaderProgram? Make(string name, string? code, DrawFeatures features, string keywords, int pass)
    {
        var (vertexSource, fragmentSource) = Write(Gpu.ShaderHeader, code, features, keywords, pass);
        var gl = Gpu.Gl;
        var program = gl.CreateProgram();
        if (!Attach(ShaderType.VertexShader, vertexSource) || !Attach(ShaderType.FragmentShader, fragmentSource))
            return null;
        gl.LinkProgram(program);
        if (Gpu.HasContext && gl.GetProgram(program, ProgramPropertyARB.LinkStatus) == 0)
        {
            Log.UnexpectedError($"Shader \"{name}\" {keywords}: {gl.GetProgramInfoLog(program)}");
            return null;
        }
        var made = new ShaderProgram(program);
        made.Use();
        gl.Uniform1(made.GetUniformLocation("image"), 0);
        return made;

        bool Attach(ShaderType type, string text)
        {
            var shader = gl.CreateShader(type);
            gl.ShaderSource(shader, text);
            gl.CompileShader(shader);
            if (Gpu.HasContext && gl.GetShader(shader, ShaderParameterName.CompileStatus) == 0)
            {
                Log.UnexpectedError($"Shader \"{name}\" {keywords}, {type}: {gl.GetShaderInfoLog(shader)}");
                return false;
            }
            gl.AttachShader(program, shader);
            return true;
        }
    }
}
