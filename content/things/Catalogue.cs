/*
 * Builds the game's lookup tables once, when the class is first used: CreateItemsByName runs the
 * content methods, names their items and stops at a duplicate. The public lists and the Find
 * methods then read these two dictionaries, so callers share one instance of an item. Rooms come
 * from embedded text resources instead. The order of the static members matters: home must come
 * before things and papers, and these before the lists made from them.
 */
using System.Reflection;

namespace Casolet.Content.Things;

/// <summary>
/// The game's furniture, wallpapers and floors, found by reflection: every public static method without parameters that returns a
/// <see cref="Model3D"/> or a <see cref="Paper"/>. An item has the name of its method, and its style is the method's namespace.
/// </summary>
public static class Catalogue
{
    /// <summary>
    /// The dot at the end limits the search to namespaces below this one, and lets GetStyle cut off
    /// the right length: Casolet.Content.Things.Cinema becomes Cinema.
    /// </summary>
    static readonly string home = typeof(Catalogue).Namespace + ".";
    static readonly Dictionary<string, Model3D> things = CreateItemsByName<Model3D>(
        (thing, method) => (thing.Name, thing.Style, thing.WayToObtain) = (method.Name, GetStyle(method), GetWayToObtain(method)),
        thing => [thing.Key]);
    static readonly Dictionary<string, Paper> papers = CreateItemsByName<Paper>(
        (paper, method) => paper.Name = method.Name,
        paper => [paper.IsFloorCovering ? paper.FloorKey : paper.LeftWallpaperKey]);

    public static IReadOnlyList<Model3D> Furniture { get; } = [.. things.Values.OrderBy(t => t.Key)];
    public static IReadOnlyList<Paper> Papers { get; } = [.. papers.Values.OrderBy(p => p.IsFloorCovering).ThenBy(p => p.Number)];
    public static IReadOnlyList<RoomPlan> Rooms { get; } = [.. typeof(Catalogue).Assembly.GetManifestResourceNames()
        .Where(static name => name.EndsWith(".room", StringComparison.Ordinal))
        .Select(ReadRoom)
        .OrderBy(static room => room.Name, StringComparer.Ordinal)];

    /// <summary>
    /// Pass the method itself, such as AuditoriumFurniture.VelvetRow, because its name is the
    /// lookup key. A lambda has a different name, which isn't in the dictionary.
    /// </summary>
    public static Model3D Find(Func<Model3D> description) => things[description.Method.Name];

    public static Model3D FindFurniture(string name) =>
        things.GetValueOrDefault(name) ?? throw new FormatException($"there is no furniture named {name}");

    public static Paper FindPaper(string name) =>
        papers.GetValueOrDefault(name) ?? throw new FormatException($"there is no wallpaper or floor named {name}");

    static RoomPlan ReadRoom(string path)
    {
        using var reader = new StreamReader(typeof(Catalogue).Assembly.GetManifestResourceStream(path)!);
        return new(path, reader.ReadToEnd());
    }

    static string GetStyle(MethodInfo method) => method.DeclaringType!.Namespace![home.Length..];

    /// <summary>
    /// An attribute on the method wins over one on its class. Without either, the item counts as
    /// Owned.
    /// </summary>
    static WayToObtain GetWayToObtain(MethodInfo method) =>
        (method.GetCustomAttribute<ObtainedByAttribute>() ?? method.DeclaringType!.GetCustomAttribute<ObtainedByAttribute>())
            ?.WayToObtain ?? WayToObtain.Owned;

    static Dictionary<string, T> CreateItemsByName<T>(Action<T, MethodInfo> name, Func<T, int[]> keysOf)
    {
        var found = new Dictionary<string, T>();
        // Holds both the numeric keys and the names. They can't collide with each other, because a
        // boxed int never equals a string. Each call has its own table, so a piece of furniture
        // and a paper may share a name.
        var taken = new Dictionary<object, string>();
        foreach (var type in typeof(Catalogue).Assembly.GetTypes().Where(t => t.Namespace?.StartsWith(home) == true))
            foreach (var method in type.GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly))
            {
                if (method.ReturnType != typeof(T) || method.GetParameters().Length > 0)
                    continue;
                var place = $"{GetStyle(method)}/{type.Name}.{method.Name}";
                var described = Create(method, place);
                var keys = keysOf(described);
                // Skip models that are only parts of other items. They have the key 0.
                if (keys is [0])
                    continue;
                foreach (var mark in (object[])[.. keys.Cast<object>(), method.Name])
                    if (!taken.TryAdd(mark, place))
                        throw new InvalidDataException($"content/things/{place}: {mark} is already taken by {taken[mark]}");
                name(described, method);
                found.Add(method.Name, described);
            }
        return found;

        static T Create(MethodInfo method, string place)
        {
            // An ArgumentException from an item's method becomes an error that tells the place of
            // the item. Other exceptions pass through as they are.
            try
            {
                return (T)method.Invoke(null, null)!;
            }
            catch (TargetInvocationException problem) when (problem.InnerException is ArgumentException error)
            {
                throw new InvalidDataException($"content/things/{place}: {error.Message}");
            }
        }
    }
}
