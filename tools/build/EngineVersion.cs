using System.Reflection;
using Casolet.Engine;

namespace Casolet.Build;

/// <summary>
/// Calculates a version for everything that updates can't replace: the engine, the libraries, the launcher and content/resources. Code only counts if
/// the game's code or templates can use it, so changes inside methods have no effect, except for strings.
/// </summary>
static class EngineVersion
{
    const string Program = "Casolet";

    const BindingFlags ownMembers =
        BindingFlags.DeclaredOnly | BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    public static string Get(Assembly game, IEnumerable<BuiltFile> files, IEnumerable<CodeLiteral> engineLiterals)
    {
        var members =
            from name in game.GetReferencedAssemblies().Select(static reference => reference.Name!).Append(Program)
            where name.StartsWith(Program, StringComparison.Ordinal)
            from type in Assembly.Load(name).GetTypes()
            where IsUsable(type)
            from line in Describe(type)
            select $"{name}, {type}: {line}";
        // The game's code also needs the same version of .NET, and the same packages.
        var packages =
            from reference in game.GetReferencedAssemblies()
            where reference.Name is "System.Runtime" || !reference.Name!.StartsWith("System.", StringComparison.Ordinal)
            select reference.FullName;
        // Rendered pictures have no source. They are left out, because they can differ slightly between computers.
        var resources =
            from file in files
            where file is { Bundle: "", Source: not null }
            select $"{file.Path}: {BuildCache.Digest(file.Bytes)}";
        // For example, the launcher contains the paths of the files that it loads, and the engine the keywords of file formats.
        var strings = engineLiterals.Where(static literal => !literal.IsNumber).Select(static literal => literal.Text);
        return BuildCache.Digest(string.Join('\n', members.Concat(packages).Concat(resources).Concat(strings).Order(StringComparer.Ordinal)))[..8];
    }

    static IEnumerable<string> Describe(Type type) =>
    [
        $"{type.Attributes} {type.BaseType}",
        .. type.GetInterfaces().Select(static one => $"{one}"),
        .. type.GetMembers(ownMembers).Where(IsUsable).Select(Describe),
    ];

    static string Describe(MemberInfo member) => member switch
    {
        // Compilers copy the values of constants into the code that uses them.
        FieldInfo { IsLiteral: true } constant => $"{constant} = {constant.GetRawConstantValue()}",
        FieldInfo field => $"{field.Attributes} {field}",
        // The attributes contain "static" and "virtual". The modifiers distinguish "init" from "set".
        MethodInfo method => $"{method.Attributes} {method} {string.Join<Type>(' ', method.ReturnParameter.GetRequiredCustomModifiers())}",
        _ => $"{member}",
    };

    static bool IsUsable(MemberInfo member) => member.IsDefined(typeof(DataIncludeAttribute)) || member switch
    {
        Type type => type.IsVisible || type.IsAssignableTo(typeof(Component)),
        MethodBase method => method.IsPublic || method.IsFamily || method.IsFamilyOrAssembly,
        FieldInfo field => field.IsPublic || field.IsFamily || field.IsFamilyOrAssembly,
        _ => false,
    };
}
