namespace Casolet.Engine;

/// <summary>The names of all sorting layers, from back to front. The game sets them.</summary>
public static class SortingLayers
{
    static string[] names = ["Default"];

    public static IReadOnlyList<string> Names
    {
        get => names;
        set
        {
            names = [.. value];
            Scene.OnOrderChanged();
        }
    }

    public static string Default => names[0];

    /// <summary>Returns the index of a layer. For an unknown name, logs an error once and returns the default layer.</summary>
    public static int IndexOf(string name)
    {
        var index = Array.IndexOf(names, name);
        if (index >= 0)
            return index;
        if (unknown.Add(name))
            Log.UnexpectedError($"There is no sorting layer \"{name}\"; there are {string.Join(", ", names)}");
        return Math.Max(Array.IndexOf(names, "Default"), 0);
    }

    static readonly HashSet<string> unknown = [];
}
