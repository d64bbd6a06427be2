using System.Reflection;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;

namespace Casolet.Engine.Tests.Modules;

/// <summary>Compiles assemblies that store a text in AppContext when they are loaded.</summary>
static class SampleModule
{
    public static byte[] Compile(string name, string says, Microsoft.CodeAnalysis.Platform system = default)
    {
        var code = $$"""
            static class Start
            {
                [System.Runtime.CompilerServices.ModuleInitializer]
                internal static void Run() => System.AppContext.SetData("{{name}}", "{{says}}");
            }
            """;
        var file = new MemoryStream();
        var result = CSharpCompilation.Create(name, [CSharpSyntaxTree.ParseText(code)],
            [
                MetadataReference.CreateFromFile(typeof(object).Assembly.Location),
                MetadataReference.CreateFromFile(Assembly.Load("System.Runtime").Location),
            ],
            new(OutputKind.DynamicallyLinkedLibrary, platform: system)).Emit(file);
        Assert.True(result.Success, string.Join('\n', result.Diagnostics));
        return file.ToArray();
    }
}
