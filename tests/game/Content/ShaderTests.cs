using System.Diagnostics;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Casolet.Engine;
using Casolet.Wearers;
using Xunit;

namespace Casolet.Game.Tests.Content;

/// <summary>Each driver forgives other mistakes. The reference compiler forgives none.</summary>
public sealed partial class ShaderTests : IDisposable
{
    const string Compiler = "/usr/bin/glslangValidator";

    readonly string folder = Directory.CreateTempSubdirectory("shaders").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Every_driver_can_read_all_shaders()
    {
        Assert.SkipUnless(File.Exists(Compiler), "glslangValidator isn't installed");
        var start = new ProcessStartInfo(Compiler, AllShaders().SelectMany(Write)) { WorkingDirectory = folder, RedirectStandardOutput = true };
        using var reading = Process.Start(start)!;
        var answer = reading.StandardOutput.ReadToEnd();
        reading.WaitForExit();
        Assert.True(reading.ExitCode == 0, string.Concat(Refusal().Matches(answer)));
    }

    static IEnumerable<Shader> AllShaders()
    {
        // Those in the game's code are made by the classes that hold them.
        const BindingFlags statics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        foreach (var type in typeof(SkinPaint).Assembly.GetTypes())
            if (type.GetFields(statics).Any(static field => field.FieldType == typeof(Shader) || field.FieldType == typeof(Material)))
                RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        return Resources.LoadAll<Shader>("").Union(Shader.Known);
    }

    /// <summary>What the engine may hand over for it, on a desktop and where there is only OpenGL ES.</summary>
    IEnumerable<string> Write(Shader shader)
    {
        var code = shader.Code ?? "";
        // Pages are only for the engine's own shader, which is tried with all that can come together.
        var least = DrawFeatures.Tints | (code.Contains("#pragma details") ? DrawFeatures.Details : 0);
        var uses = shader.Code == null ? Enumerable.Range(0, (int)DrawFeatures.Details).Select(static all => (DrawFeatures)all)
            : [least, least | ((DrawFeatures.Details - 1) & ~DrawFeatures.Pages)];
        string[] keywords = ["", "MASK", string.Join(' ', Keyword().Matches(code).Select(static found => found.Groups[1].Value))];
        var count = 0;
        foreach (var head in (string[])[Gpu.DesktopHead, Gpu.EmbeddedHead])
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

    // The compiler names all files, and its reasons after those that it refuses.
    [GeneratedRegex(@"^.+\.(vert|frag)\n(ERROR: .+\n)+", RegexOptions.Multiline)]
    private static partial Regex Refusal();
}
