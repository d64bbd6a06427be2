using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Casolet.Engine;

/// <summary>Lets templates and data assets set a member that isn't public, or create instances of a type.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class DataIncludeAttribute : Attribute;

/// <summary>Hides a public member from templates and data assets.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class DataIgnoreAttribute : Attribute;

/// <summary>A field or property that templates and data assets can set.</summary>
public sealed record KindField(string Name, Type Type, Action<object, object?> Set);

/// <summary>A type that templates and data assets can create by its name: a component, a data asset, or a record inside a data asset.</summary>
public sealed class Kind(Type type, Func<object>? make, Func<KindField[]> ownFields)
{
    Dictionary<string, KindField>? fields;

    public Type Type { get; } = type;

    public string Name => Type.Name;

    public object Make() => make?.Invoke() ?? throw new InvalidOperationException($"{Name} is abstract: use one of its derived types");

    public IReadOnlyDictionary<string, KindField> Fields => fields ??= Collect();

    // Returns the fields by name. Ignores case, because templates write them with a lower-case first letter.
    Dictionary<string, KindField> Collect()
    {
        var all = new Dictionary<string, KindField>(StringComparer.OrdinalIgnoreCase);
        if (Type.BaseType is { } above && Kinds.Find(above) is { } kind)
            foreach (var (name, field) in kind.Fields)
                all[name] = field;
        foreach (var field in ownFields())
            all[field.Name] = field;
        return all;
    }
}

/// <summary>All types that templates and data assets can create. Generated code in each assembly adds them when the assembly is loaded.</summary>
public static class Kinds
{
    static readonly Dictionary<string, Kind> byName = [];
    // Concurrent, because the content build reads data on several threads while assemblies are still being loaded.
    static readonly ConcurrentDictionary<Type, Kind> byType = [];
    static readonly HashSet<Assembly> searched = [];

    public static void Add(Type type, Func<object>? make, Func<KindField[]> fields)
    {
        var kind = new Kind(type, make, fields);
        byType[type] = kind;
        if (!byName.TryAdd(type.Name, kind))
            Log.UnexpectedError($"Templates can't distinguish two types called {type.Name}: {byName[type.Name].Type.FullName} and {type.FullName}");
    }

    public static Kind? Find(string name)
    {
        if (!byName.ContainsKey(name))
            LoadReferencedAssemblies();
        return byName.GetValueOrDefault(name);
    }

    public static Kind? Find(Type type) => byType.GetValueOrDefault(type);

    // Loads all assemblies of the game, so that their types can be found by name.
    static void LoadReferencedAssemblies()
    {
        var own = typeof(Kinds).Assembly.GetName().Name![..^".Engine".Length];
        var open = new Stack<Assembly>(AppDomain.CurrentDomain.GetAssemblies().Where(IsOwn));
        while (open.TryPop(out var assembly))
        {
            if (!searched.Add(assembly))
                continue;
            RuntimeHelpers.RunModuleConstructor(assembly.ManifestModule.ModuleHandle);
            foreach (var reference in assembly.GetReferencedAssemblies())
                if (reference.Name!.StartsWith(own, StringComparison.Ordinal))
                    open.Push(Assembly.Load(reference));
        }

        bool IsOwn(Assembly assembly) => assembly.GetName().Name?.StartsWith(own, StringComparison.Ordinal) == true;
    }
}
