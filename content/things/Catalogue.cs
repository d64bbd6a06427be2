using System.Reflection;

namespace Casolet.Content.Things;

/// <summary>
/// Every thing that is described: each public method below this namespace that takes nothing and returns a
/// <see cref="Thing"/>. Its name is the thing's name, its folder the thing's style.
/// </summary>
public static class Catalogue
{
    public static IReadOnlyList<Thing> All { get; } = [.. Describe().OrderBy(t => t.Key)];

    static IEnumerable<Thing> Describe()
    {
        var home = typeof(Catalogue).Namespace + ".";
        var keys = new Dictionary<int, string>();
        var names = new HashSet<string>();
        foreach (var type in typeof(Catalogue).Assembly.GetTypes().Where(t => t.Namespace?.StartsWith(home) == true))
            foreach (var method in type.GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly))
            {
                if (method.ReturnType != typeof(Thing) || method.GetParameters().Length > 0)
                    continue;
                var thing = (Thing)method.Invoke(null, null)!;
                if (thing.Key == 0)
                    continue;
                (thing.Name, thing.Style) = (method.Name, type.Namespace![home.Length..]);
                if (!keys.TryAdd(thing.Key, thing.Name))
                    throw new InvalidOperationException($"{thing.Style}/{thing.Name}: key {thing.Key} is already taken by {keys[thing.Key]}.");
                if (!names.Add(thing.Name))
                    throw new InvalidOperationException($"{thing.Style}/{thing.Name}: another thing has the same name.");
                yield return thing;
            }
    }
}
