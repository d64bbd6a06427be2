namespace Casolet.Engine;

/// <summary>
/// A template of objects, written as they are nested. A line is an object or, after a "+", a component of the object above it:
/// <code>
/// Card size=400,200
///   + Image sprite="Kit/Card" type=Sliced
///   Title at=0,60
///     + Text value="Hello" size=40
///   Ok = Kit/Button label="OK" at=0,-60
/// </code>
/// "=" takes another template, or a part of this file, gives it its parameters, and lets the lines below change what it has.
/// </summary>
public sealed class Blueprint : Asset
{
    readonly BlueprintNode[] roots;

    internal Blueprint(string name, BlueprintNode[] roots)
    {
        Name = name;
        this.roots = roots;
    }

    /// <param name="findPart">Gives the text of another template by its path; null when there is none.</param>
    public static Blueprint Parse(string name, string text, Func<string, string?>? findPart = null) =>
        new(name, new BlueprintReader(name, findPart ?? (static _ => null)).Read(text));

    /// <summary>What its components name: pictures, materials, other templates. They are read now, if they weren't yet.</summary>
    public IEnumerable<Asset> Assets => roots.SelectMany(static root => root.Assets);

    /// <summary>A copy below the parent, or on the active page for none. It has come to life on return, unless the template is inactive.</summary>
    public StageObject Instantiate(StageObject? parent = null, bool? active = null)
    {
        var root = Build(roots[0], parent);
        if (active ?? roots[0].IsActive)
            root.SetActive(true);
        return root;
    }

    /// <summary>Copies all roots, as a page does: everything is there before the first of it comes to life.</summary>
    internal void InstantiateAll()
    {
        var made = Array.ConvertAll(roots, root => Build(root, null));
        for (var i = 0; i < made.Length; i++)
            if (roots[i].IsActive)
                made[i].SetActive(true);
    }

    /// <summary>Makes a copy that is thrown away at once, to find what is wrong in the text.</summary>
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

/// <summary>A member that waits until all objects of the copy are there.</summary>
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
            return DataConvert.Shape(list.Type, list.Item, items);
        }
        if (value is not ObjectReference reference)
            return value;
        var thing = FindObject(root, reference.Word.Text)
            ?? throw reference.Word.Error($"there is no object \"{reference.Word.Text}\" in this template");
        if (reference.Type == typeof(StageObject))
            return thing;
        foreach (var component in thing.Components)
            if (reference.Type.IsInstanceOfType(component))
                return component;
        throw reference.Word.Error($"\"{thing.Path}\" has no {reference.Type.Name}");
    }

    // Below the component's own object first, so that parts can be used several times; then anywhere.
    StageObject? FindObject(StageObject root, string path)
    {
        if (path == ".")
            return From;
        var cut = path.IndexOf('/');
        var name = cut < 0 ? path : path[..cut];
        for (var above = From; above != null; above = above == root ? null : above.Parent)
        {
            var found = above.Name == name ? above : above.FindBelow(name);
            if (found != null && (cut < 0 || (found = found.Find(path[(cut + 1)..])) != null))
                return found;
        }
        return null;
    }
}
