using System.Diagnostics;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Casolet.Wearers;

namespace Casolet.Game.Tests.Content;

/// <summary>Compiles all shaders with the reference compiler, because graphics drivers accept some invalid code.</summary>
public sealed partial class ShaderTests : IDisposable
{
    const string CompilerPath = "/usr/bin/glslangValidator";

    readonly string folder = Directory.CreateTempSubdirectory("shaders").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void All_shaders_compile_with_the_reference_compiler()
    {
        Assert.SkipUnless(File.Exists(CompilerPath), "glslangValidator isn't installed");
        var start = new ProcessStartInfo(CompilerPath, GetAllShaders().SelectMany(Write))
        {
            WorkingDirectory = folder,
            RedirectStandardOutput = true,
        };
        using var reading = Process.Start(start)!;
        var answer = reading.StandardOutput.ReadToEnd();
        reading.WaitForExit();
        Assert.True(reading.ExitCode == 0, string.Concat(CompileErrors().Matches(answer)));
    }

    static IEnumerable<Shader> GetAllShaders()
    {
        // Some shaders are in static fields. Run the static constructors to create them.
        const BindingFlags statics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        foreach (var type in typeof(SkinColoring).Assembly.GetTypes())
            if (type.GetFields(statics).Any(static field => field.FieldType == typeof(Shader) || field.FieldType == typeof(Material)))
                RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        return Resources.LoadAll<Shader>("").Union(Shader.Known);
    }

    /// <summary>Writes all variants of a shader to files, and returns the file names.</summary>
    IEnumerable<string> Write(Shader shader)
    {
        var code = shader.Code ?? "";
        // Only the default shader, whose Code is null, is tested with all combinations of features.
        var least = DrawFeatures.Tints | (code.Contains("#pragma details") ? DrawFeatures.Details : 0);
        var uses = shader.Code == null ? Enumerable.Range(0, (int)DrawFeatures.Details).Select(static all => (DrawFeatures)all)
            : [least, least | (DrawFeatures.Details - 1)];
        string[] keywords = ["", "MASK", string.Join(' ', Keyword().Matches(code).Select(static found => found.Groups[1].Value))];
        var count = 0;
        foreach (var head in (string[])[Gpu.DesktopShaderHeader, Gpu.EmbeddedShaderHeader])
            foreach (var features in uses)
                foreach (var on in keywords.Distinct())
                    for (var pass = 0; pass < (code.Contains("PASS") ? 3 : 1); pass++)
                    {
                        var name = $"{Path.GetFileName(shader.Name)} {++count}";
                        var (vertex, fragment) = ShaderProgram.Write(head, shader.Code, features, on, pass);
                        File.WriteAllText(Path.Combine(folder, name + ".vert"), vertex);
                        File.WriteAllText(Path.Combine(folder, name + ".frag"), fragment);
                        yield return name + ".vert";
                        yield return name + ".frag";
                    }
    }

    [GeneratedRegex(@"#ifdef (\w+)")]
    private static partial Regex Keyword();

    // The compiler prints the name of each file, followed by its errors.
    [GeneratedRegex(@"^.+\.(vert|frag)\n(ERROR: .+\n)+", RegexOptions.Multiline)]
    private static partial Regex CompileErrors();
}
