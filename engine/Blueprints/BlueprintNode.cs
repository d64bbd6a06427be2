using System.Collections;
using System.Numerics;

namespace Casolet.Engine;

/// <summary>An object in a template, with its properties, components and children.</summary>
sealed class BlueprintNode(string name)
{
    public string Name { get; set; } = name;
    public List<DataField> Properties { get; } = [];
    public List<BlueprintComponent> Parts { get; } = [];
    public List<BlueprintNode> Children { get; } = [];

    public bool IsActive { get; private set; } = true;

    public IEnumerable<Asset> Assets => [.. Parts.SelectMany(static part => part.Assets), .. Children.SelectMany(static child => child.Assets)];

    Action<StageObject>[]? placing;

    public void Build(StageObject thing, List<PendingReference> references)
    {
        placing ??= Properties.ConvertAll(Placing).ToArray();
        if (thing.Parent is { HasRect: true })
            thing.EnsureRect();
        foreach (var place in placing)
            place(thing);
        foreach (var part in Parts)
            part.Build(thing, references);
        foreach (var child in Children)
        {
            var made = new StageObject(child.Name, thing);
            child.Build(made, references);
            if (!child.IsActive)
                made.SetActive(false);
        }
    }

    // Returns an action that sets the property on an object. The property's text is parsed only once.
    Action<StageObject> Placing(DataField property)
    {
        var (name, value) = property;
        switch (name)
        {
            case "at":
                var at = To<Vector3>();
                return thing =>
                {
                    if (thing.HasRect)
                        thing.AnchoredPosition = new Vector2(at.X, at.Y);
                    else
                        thing.LocalPosition = at;
                };
            case "z":
                var z = To<float>();
                return thing => thing.LocalPosition = thing.LocalPosition with { Z = z };
            case "size":
                var size = To<Vector2>();
                return thing => thing.EnsureRect().SizeDelta = size;
            case "pivot":
                var pivot = To<Vector2>();
                return thing => thing.EnsureRect().Pivot = pivot;
            case "anchor":
                var (min, max) = ParseAnchors(value);
                return thing =>
                {
                    thing.EnsureRect().AnchorMin = min;
                    thing.AnchorMax = max;
                };
            case "fill":
                return thing => thing.Fill();
            case "inset":
                // Distances between the anchors and the edges of the rectangle: left, bottom, right, top.
                var inset = To<Vector4>();
                return thing =>
                {
                    thing.EnsureRect().OffsetMin = new Vector2(inset.X, inset.Y);
                    thing.OffsetMax = new Vector2(-inset.Z, -inset.W);
                };
            case "scale":
                var scale = To<Vector3>();
                return thing => thing.LocalScale = scale with { Z = scale.Z == 0 ? 1 : scale.Z };
            case "turn":
                var turn = To<float>();
                return thing => thing.LocalEuler = thing.LocalEuler with { Z = turn };
            case "view":
                var view = To<int>();
                return thing => thing.ViewLayer = view;
            case "active":
                IsActive = To<bool>();
                return static _ => { };
            case "rect":
                return static thing => thing.EnsureRect();
            default:
                throw value.Error(
                    $"an object has no property \"{name}\"; expected at, z, size, pivot, anchor, fill, inset, scale, turn, view, active or rect");
        }

        T To<T>() => (T)DataValueConverter.To(typeof(T), value)!;
    }

    (Vector2 Min, Vector2 Max) ParseAnchors(DataValue value)
    {
        if (value is DataWord { Text: var text } && text.Contains(','))
        {
            var both = (Vector4)DataValueConverter.To(typeof(Vector4), value)!;
            return (new(both.X, both.Y), new(both.Z, both.W));
        }
        return (value as DataWord)?.Text switch
        {
            "center" => (new(.5f, .5f), new(.5f, .5f)),
            "top" => (new(.5f, 1), new(.5f, 1)),
            "bottom" => (new(.5f, 0), new(.5f, 0)),
            "left" => (new(0, .5f), new(0, .5f)),
            "right" => (new(1, .5f), new(1, .5f)),
            "topleft" => (new(0, 1), new(0, 1)),
            "topright" => (new(1, 1), new(1, 1)),
            "bottomleft" => (new(0, 0), new(0, 0)),
            "bottomright" => (new(1, 0), new(1, 0)),
            "topwide" => (new(0, 1), new(1, 1)),
            "bottomwide" => (new(0, 0), new(1, 0)),
            "leftwide" => (new(0, 0), new(0, 1)),
            "rightwide" => (new(1, 0), new(1, 1)),
            "all" => (new(0, 0), new(1, 1)),
            _ => throw value.Error(
                "expected an anchor: center, top, bottom, left, right, topleft, topright, bottomleft, bottomright, "
                + "topwide, bottomwide, leftwide, rightwide, all, or four numbers"),
        };
    }
}

/// <summary>A component in a template. Its values are converted from text once, and then set on each component that is created from it.</summary>
sealed class BlueprintComponent(string file, string kindName, int line, List<DataField> fields)
{
    public string KindName { get; } = kindName;

    Kind? kind;
    (KindField Field, object? Value)[]? values;

    public IEnumerable<Asset> Assets => Values.SelectMany(static one => one.Value as IEnumerable<object?> ?? [one.Value]).OfType<Asset>();

    (KindField Field, object? Value)[] Values
    {
        get
        {
            if (values == null)
                ParseFieldValues();
            return values!;
        }
    }

    public void Build(StageObject thing, List<PendingReference> references)
    {
        var prepared = Values;
        var component = (Component)kind!.Make();
        foreach (var (field, value) in prepared)
            switch (value)
            {
                case ObjectReference or ListWithReferences:
                    references.Add(new PendingReference(thing, component, field, value));
                    break;
                case IList list:
                    field.Set(component, DataValueConverter.Copy(list));
                    break;
                default:
                    field.Set(component, value);
                    break;
            }
        thing.AttachComponent(component);
    }

    /// <summary>Returns a copy with some fields replaced or added.</summary>
    public BlueprintComponent With(List<DataField> changes) =>
        new(file, KindName, line, [.. fields.Where(field => !ContainsField(changes, field)), .. changes]);

    static bool ContainsField(List<DataField> changes, DataField field) =>
        changes.Exists(change => change.Name.Equals(field.Name, StringComparison.OrdinalIgnoreCase));

    void ParseFieldValues()
    {
        kind = Kinds.Find(KindName);
        if (kind == null || !typeof(Component).IsAssignableFrom(kind.Type))
            throw new DataTextException(file, line, $"there is no component {KindName}");
        values = fields.ConvertAll(written =>
        {
            var field = DataValueConverter.Field(kind, written);
            return (field, DataValueConverter.To(field.Type, written.Value));
        }).ToArray();
    }
}
