namespace Casolet.Engine;

/// <summary>
/// A template for a tree of objects, written as text. Indentation shows which objects are children. A line that begins with "+" is a
/// component of the object above it:
/// <code>
/// Card size=400,200
///   + Image sprite="Kit/Card" type=Sliced
///   Title at=0,60
///     + Text value="Hello" size=40
///   Ok = Kit/Button label="OK" at=0,-60
/// </code>
/// "=" inserts another template, or a part that this file defines, and sets its parameters. The lines below it can change the inserted objects.
/// </summary>
public sealed class Blueprint : Asset
{
    readonly BlueprintNode[] roots;

    internal Blueprint(string name, BlueprintNode[] roots)
    {
        Name = name;
        this.roots = roots;
    }

    /// <param name="findPart">Returns the text of another template by its path, or null if there is none.</param>
    public static Blueprint Parse(string name, string text, Func<string, string?>? findPart = null) =>
        new(name, new BlueprintReader(name, findPart ?? (static _ => null)).Read(text));

    /// <summary>The assets that the template's components use, such as textures, materials and other templates. Loads them if needed.</summary>
    public IEnumerable<Asset> Assets => roots.SelectMany(static root => root.Assets);

    /// <summary>Creates the template's objects below the parent, or on the active page if the parent is null.</summary>
    /// <param name="active">Whether the root object is active. Null for the template's own setting.</param>
    /// <returns>The root object. If it is active, its components have already run their Created callbacks.</returns>
    public StageObject Instantiate(StageObject? parent = null, bool? active = null)
    {
        var root = Build(roots[0], parent);
        if (active ?? roots[0].IsActive)
            root.SetActive(true);
        return root;
    }

    /// <summary>Creates all objects of a page, and only then activates them.</summary>
    internal void InstantiateAll()
    {
        var made = Array.ConvertAll(roots, root => Build(root, null));
        for (var i = 0; i < made.Length; i++)
            if (roots[i].IsActive)
                made[i].SetActive(true);
    }

    /// <summary>Checks the template for errors by creating all its objects and destroying them immediately. Throws at the first error.</summary>
    public void Check()
    {
        foreach (var root in roots)
            Build(root, null).DestroyNow();
    }

    static StageObject Build(BlueprintNode node, StageObject? parent)
    {
        var root = new StageObject(node.Name, parent, isActive: false);
        var references = new List<PendingReference>();
        node.Build(root, references);
        foreach (var reference in references)
            reference.Resolve(root);
        return root;
    }
}

/// <summary>A component's reference to another object. It is set after all objects have been created.</summary>
readonly record struct PendingReference(StageObject From, object Target, KindField Field, object Value)
{
    public void Resolve(StageObject root) => Field.Set(Target, Find(root, Value));

    object? Find(StageObject root, object? value)
    {
        if (value is ListWithReferences list)
        {
            var items = Array.CreateInstance(list.Item, list.Items.Length);
            for (var i = 0; i < items.Length; i++)
                items.SetValue(Find(root, list.Items[i]), i);
            return DataValueConverter.Shape(list.Type, list.Item, items);
        }
        if (value is not ObjectReference reference)
            return value;
        var thing = FindObject(root, reference.Name.Text)
            ?? throw reference.Name.Error($"there is no object \"{reference.Name.Text}\" in this template");
        if (reference.Type == typeof(StageObject))
            return thing;
        return thing.Components.FirstOrDefault(reference.Type.IsInstanceOfType)
            ?? throw reference.Name.Error($"\"{thing.Path}\" has no component {reference.Type.Name}");
    }

    // If several objects have this path, returns the one closest to the component in the tree.
    StageObject? FindObject(StageObject root, string path)
    {
        if (path == ".")
            return From;
        var cut = path.IndexOf('/');
        var name = cut < 0 ? path : path[..cut];
        for (var above = From; above != null; above = above == root ? null : above.Parent)
        {
            var found = above.Name == name ? above : above.FindDescendant(name);
            if (found != null && (cut < 0 || (found = found.Find(path[(cut + 1)..])) != null))
                return found;
        }
        return null;
    }
}
