using System.Reflection;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Xunit;

namespace Casolet.Engine.Tests.Modules;

public sealed class ModuleTests : IDisposable
{
    readonly string before = Application.CachePath;
    readonly string folder = Directory.CreateTempSubdirectory("modules").FullName;

    public ModuleTests() => Application.CachePath = folder;

    public void Dispose()
    {
        Application.CachePath = before;
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Other_code_takes_a_modules_place_only_when_it_is_what_it_says()
    {
        var (packaged, replacement) = (Compile("Sample", "old"), Compile("Sample", "new"));
        var (oldIdentity, newIdentity) = (ModuleIdentity.Of(packaged, "1.0"), ModuleIdentity.Of(replacement, "1.0"));
        var changed = (byte[])replacement.Clone();
        changed[^100] ^= 1;
        Assert.Equal(GameModules.NotAsTold, GameModules.LoadReplacement(changed, oldIdentity.ToBytes(), newIdentity.ToBytes()));
        Assert.Equal(GameModules.NotAsTold, GameModules.LoadReplacement(replacement, oldIdentity.ToBytes(), "rubbish"u8.ToArray()));
        Assert.Equal(GameModules.OtherEngine, GameModules.LoadReplacement(replacement, oldIdentity.ToBytes(), (newIdentity with { EngineVersion = "2.0" }).ToBytes()));
        var other = Compile("Other", "new");
        Assert.Equal(GameModules.OtherModule, GameModules.LoadReplacement(other, oldIdentity.ToBytes(), ModuleIdentity.Of(other, "1.0").ToBytes()));

        Assert.Equal(GameModules.Loaded, GameModules.LoadReplacement(replacement, oldIdentity.ToBytes(), newIdentity.ToBytes()));
        Assert.Equal("new", AppContext.GetData("sample module"));
        Assert.NotEqual("", GameModules.All[^1].Location);
    }

    static byte[] Compile(string name, string says)
    {
        var code = $$"""
            static class Start
            {
                [System.Runtime.CompilerServices.ModuleInitializer]
                internal static void Run() => System.AppContext.SetData("sample module", "{{says}}");
            }
            """;
        var file = new MemoryStream();
        var result = CSharpCompilation.Create(name, [CSharpSyntaxTree.ParseText(code)],
            [MetadataReference.CreateFromFile(typeof(object).Assembly.Location), MetadataReference.CreateFromFile(Assembly.Load("System.Runtime").Location)],
            new(OutputKind.DynamicallyLinkedLibrary)).Emit(file);
        Assert.True(result.Success, string.Join('\n', result.Diagnostics));
        return file.ToArray();
    }
}
