using Silk.NET.OpenGL;

namespace Casolet.Engine;

/// <summary>
/// How pixels get their colours. The code is a function of its own in GLSL, put into the engine's frame:
/// <code>vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at)</code>
/// It gives colours multiplied by alpha; <c>texel(uv)</c> reads the picture being drawn, further textures and numbers are
/// uniforms that the material fills by name, keywords are defined where the material switches them on, and <c>PASS</c> is the number
/// of the pass.
/// </summary>
public sealed class Shader : Asset
{
    static readonly Dictionary<string, Shader> byName = [];

    readonly string? code;
    readonly Dictionary<(int Textures, DrawFeatures Features, string Keywords, int Pass), ShaderProgram?> programs = [];
    int context;

    Shader(string name, string? code, string tag)
    {
        Name = name;
        Tag = tag;
        this.code = code;
    }

    /// <summary>What wears a tagged shader is drawn only by passes that ask for the tag.</summary>
    public string Tag { get; }

    /// <summary>Pictures, glyphs and plain areas, tinted by their vertices.</summary>
    public static Shader Default { get; } = new("Default", null, "");

    /// <summary>The shader of that name; null when there is none.</summary>
    public static Shader? Find(string name) => byName.GetValueOrDefault(name);

    public static Shader Add(string name, string code, string tag = "") => byName[name] = new Shader(name, code, tag);

    internal ShaderProgram? Use(int textures, DrawFeatures features, string keywords, int pass)
    {
        if (context != Gpu.Context)
            programs.Clear();
        context = Gpu.Context;
        // One program serves every smaller number of textures too; two sizes are enough.
        var variant = (textures > 1 ? DrawList.MostTextures : 1, features, keywords, pass);
        if (!programs.TryGetValue(variant, out var program))
            programs[variant] = program = ShaderProgram.Make(Name, code, variant.Item1, features, keywords, pass);
        return program;
    }
}

[Flags]
enum DrawFeatures
{
    None = 0,
    Glyphs = 1,
    Plain = 2,
    Straight = 4,
    Clips = 8,
}

/// <summary>One compiled variant of a shader.</summary>
sealed class ShaderProgram
{
    const string VertexCode = """
        layout(location = 0) in vec2 position;
        layout(location = 1) in vec2 texturePosition;
        layout(location = 2) in vec4 firstColor;
        layout(location = 3) in vec4 secondColor;
        layout(location = 4) in uvec4 vertexInfo;
        uniform vec4 view;
        out vec2 uv;
        out vec2 at;
        out vec4 color;
        out vec4 second;
        flat out uvec4 info;
        void main() {
            uv = texturePosition;
            at = position;
            color = vec4(firstColor.rgb * firstColor.a, firstColor.a);
            second = vec4(secondColor.rgb * secondColor.a, secondColor.a);
            info = vertexInfo;
            // Glow: what has no alpha of its own hides nothing.
            if (vertexInfo.y == 4u) color.a = 0.0;
            gl_Position = vec4(position * view.xy + view.zw, 0.0, 1.0);
        }
        """;

    const string FragmentHead = """
        in vec2 uv;
        in vec2 at;
        in vec4 color;
        in vec4 second;
        flat in uvec4 info;
        out vec4 result;
        uniform sampler2D page0;
        #if TEXTURES > 1
        uniform sampler2D page1;
        uniform sampler2D page2;
        uniform sampler2D page3;
        uniform sampler2D page4;
        uniform sampler2D page5;
        uniform sampler2D page6;
        uniform sampler2D page7;
        #endif
        #ifdef CLIPS
        uniform vec4 clips[8];
        #endif
        vec4 texel(vec2 uv) {
        #if TEXTURES > 1
            if (info.x == 1u) return texture(page1, uv);
            if (info.x == 2u) return texture(page2, uv);
            if (info.x == 3u) return texture(page3, uv);
            if (info.x == 4u) return texture(page4, uv);
            if (info.x == 5u) return texture(page5, uv);
            if (info.x == 6u) return texture(page6, uv);
            if (info.x == 7u) return texture(page7, uv);
        #endif
            return texture(page0, uv);
        }

        """;

    const string DefaultPaint = """
        vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
            vec4 own = texel(uv);
        #ifdef GLYPHS
            if (info.y == 2u) {
                float soft = max(fwidth(own.a) * 0.7, 0.004);
                float face = smoothstep(0.5 - soft, 0.5 + soft, own.a);
                if (info.w == 0u) return color * face;
                float edge = 0.5 - float(info.w) / 255.0;
                float rim = smoothstep(edge - soft, edge + soft, own.a);
                return color * face + second * rim * (1.0 - color.a * face);
            }
        #endif
        #ifdef STRAIGHT
            if (info.y == 1u) own.rgb *= own.a;
        #endif
        #ifdef PLAIN
            if (info.y == 3u) return color;
        #endif
            return own * color;
        }

        """;

    const string FragmentFoot = """
        void main() {
        #ifdef CLIPS
            if (info.z > 0u) {
                vec4 clip = clips[info.z - 1u];
                if (at.x < clip.x || at.y < clip.y || at.x > clip.z || at.y > clip.w) discard;
            }
        #endif
            result = paint(color, second, uv, at);
        #ifdef MASK
            if (result.a < 0.5) discard;
        #endif
        }
        """;

    readonly uint handle;
    readonly Dictionary<string, int> places = [];

    ShaderProgram(uint handle) => this.handle = handle;

    public void Use() => Gpu.Gl.UseProgram(handle);

    /// <summary>-1 where the shader doesn't use the name.</summary>
    public int PlaceOf(string uniform)
    {
        if (!places.TryGetValue(uniform, out var place))
            places[uniform] = place = Gpu.Gl.GetUniformLocation(handle, uniform);
        return place;
    }

    /// <summary>Null when the code has mistakes, which are told with the shader's name.</summary>
    public static ShaderProgram? Make(string name, string? code, int textures, DrawFeatures features, string keywords, int pass)
    {
        var head = $"#version 330 core\n#define TEXTURES {textures}\n#define PASS {pass}\n";
        foreach (var feature in Enum.GetValues<DrawFeatures>())
            if (feature != 0 && features.HasFlag(feature))
                head += $"#define {feature.ToString().ToUpperInvariant()}\n";
        foreach (var keyword in keywords.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            head += $"#define {keyword}\n";

        var gl = Gpu.Gl;
        var program = gl.CreateProgram();
        if (!Attach(ShaderType.VertexShader, VertexCode)
            || !Attach(ShaderType.FragmentShader, $"{FragmentHead}\n{(code == null ? DefaultPaint : $"#line 1\n{code}\n")}\n{FragmentFoot}"))
            return null;
        gl.LinkProgram(program);
        if (Gpu.IsReal && gl.GetProgram(program, ProgramPropertyARB.LinkStatus) == 0)
        {
            Log.Fault($"Shader \"{name}\" {keywords}: {gl.GetProgramInfoLog(program)}");
            return null;
        }
        var made = new ShaderProgram(program);
        made.Use();
        for (var i = 0; i < textures; i++)
            gl.Uniform1(made.PlaceOf($"page{i}"), i);
        return made;

        bool Attach(ShaderType type, string text)
        {
            var shader = gl.CreateShader(type);
            gl.ShaderSource(shader, head + text);
            gl.CompileShader(shader);
            if (Gpu.IsReal && gl.GetShader(shader, ShaderParameterName.CompileStatus) == 0)
            {
                Log.Fault($"Shader \"{name}\" {keywords}, {type}: {gl.GetShaderInfoLog(shader)}");
                return false;
            }
            gl.AttachShader(program, shader);
            return true;
        }
    }
}
