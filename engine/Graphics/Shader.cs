using System.Text.RegularExpressions;

namespace Casolet.Engine;

/// <summary>
/// A pixel shader. Its GLSL code defines the function <c>paint</c>, which returns the color of a pixel, premultiplied by alpha.
/// <code>
/// vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at)    two vertex colors, texture coordinates, world coordinates
/// texel(uv)             reads the texture
/// screen(at)            converts world coordinates to screen coordinates from 0 to 1
/// PASS                  number of the current pass
/// #pragma tag NAME      sets the property Tag
/// #pragma blend NAME    sets the property Blend
/// #pragma details       provides the ExtraVertexData
/// #include NAME         inserts a text asset
/// </code>
/// </summary>
public sealed partial class Shader : Asset
{
    /// <summary>
    /// Tag of shaders that read an image of what is behind the object, such as water. Particles also have this tag.
    /// <see cref="Camera.DrawWithMaterial"/> skips all of these objects.
    /// </summary>
    public const string Transparent = "Transparent";

    static readonly Dictionary<string, Shader> byName = [];

    readonly bool usesExtraVertexData;
    readonly Dictionary<(DrawFeatures Features, string Keywords, int Pass), ShaderProgram?> programs = [];
    int context;

    Shader(string name, string? code, string tag)
    {
        Name = name;
        Tag = tag;
        Code = code;
        usesExtraVertexData = code != null && DetailsPragmaPattern().IsMatch(code);
    }

    /// <summary>
    /// Objects with a tag are only drawn by effects that request this tag: see <see cref="Camera.DrawTagged"/>. The only exception is
    /// <see cref="Transparent"/>.
    /// </summary>
    public string Tag { get; }

    /// <summary>Default blend mode for materials with this shader.</summary>
    public Blend Blend { get; private init; }

    /// <summary>The engine's own shader for textures, glyphs and plain areas, tinted with the colors of their vertices.</summary>
    public static Shader Default { get; } = new("Default", null, "");

    /// <summary>All shaders that have been created so far.</summary>
    internal static IEnumerable<Shader> Known => byName.Values.Prepend(Default);

    /// <summary>The GLSL code. Null for the engine's own shader.</summary>
    internal string? Code { get; }

    /// <summary>Returns the shader with this name, and loads it from <see cref="Resources"/> if needed. Null if there is none.</summary>
    public static Shader? Find(string name) => byName.GetValueOrDefault(name) ?? Resources.Load<Shader>(name);

    public static Shader Add(string name, string code)
    {
        code = IncludePattern().Replace(code, line => Resources.Load<TextAsset>(line.Groups[1].Value)?.Text
            ?? throw new FileNotFoundException($"Shader \"{name}\" includes {line.Groups[1].Value}, which doesn't exist"));
        return byName[name] = new Shader(name, code, TagPattern().Match(code).Groups[1].Value)
        {
            Blend = BlendPattern().Match(code) is { Success: true } line ? Enum.Parse<Blend>(line.Groups[1].Value) : Blend.Normal,
        };
    }

    [GeneratedRegex(@"^#pragma tag (\w+)", RegexOptions.Multiline)]
    private static partial Regex TagPattern();

    [GeneratedRegex(@"^#pragma blend (\w+)", RegexOptions.Multiline)]
    private static partial Regex BlendPattern();

    [GeneratedRegex(@"^#pragma details", RegexOptions.Multiline)]
    private static partial Regex DetailsPragmaPattern();

    [GeneratedRegex(@"^#include (\S+)", RegexOptions.Multiline)]
    private static partial Regex IncludePattern();

    internal ShaderProgram? Use(DrawFeatures features, string keywords, int pass)
    {
        if (context != Gpu.ContextNumber)
            programs.Clear();
        context = Gpu.ContextNumber;
        if (Code != null)
            features |= DrawFeatures.Tints;
        if (usesExtraVertexData)
            features |= DrawFeatures.Details;
        var variant = (features, keywords, pass);
        if (!programs.TryGetValue(variant, out var program))
            programs[variant] = program = ShaderProgram.Make(Name, Code, features, keywords, pass);
        return program;
    }
}
