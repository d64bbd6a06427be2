namespace Casolet.Engine;

/// <summary>The named layers of drawing, from the back to the front: a setting of the game.</summary>
public static class SortingLayers
{
    static string[] names = ["Default"];

    public static IReadOnlyList<string> Names
    {
        get => names;
        set
        {
            names = [.. value];
            Scene.Reordered();
        }
    }

    public static string Default => names[0];

    /// <summary>Unknown names lie on the default layer, and are told once.</summary>
    public static int IndexOf(string name)
    {
        var index = Array.IndexOf(names, name);
        if (index >= 0)
            return index;
        if (unknown.Add(name))
            Log.Fault($"There is no sorting layer \"{name}\"; there are {string.Join(", ", names)}");
        return Math.Max(Array.IndexOf(names, "Default"), 0);
    }

    static readonly HashSet<string> unknown = [];
}
