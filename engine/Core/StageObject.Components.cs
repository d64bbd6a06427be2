using System.Diagnostics.CodeAnalysis;

namespace Casolet.Engine;

public sealed partial class StageObject
{
    public T Add<T>() where T : Component, new()
    {
        var component = new T();
        Adopt(component);
        return component;
    }

    /// <summary>The first component of that type, base class or interface; none when there is none.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found)
                return found;
        return null;
    }

    public bool TryGet<T>([NotNullWhen(true)] out T? found) where T : class => (found = Get<T>()) != null;

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>On this object, or on the nearest above that has one.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var thing = this; thing != null; thing = thing.Parent)
            if (thing.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>On this object, or on the first below it in the order of the tree, inactive ones included.</summary>
    public T? GetBelow<T>() where T : class
    {
        if (Get<T>() is { } own)
            return own;
        foreach (var child in children)
            if (child.GetBelow<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>All on this object and below it, in the order of the tree, inactive ones included.</summary>
    public List<T> GetAllBelow<T>() where T : class
    {
        var all = new List<T>();
        Collect(all);
        return all;
    }

    /// <summary>Adds to a list that the caller keeps, so that nothing is allocated.</summary>
    public void Collect<T>(List<T> into) where T : class
    {
        foreach (var component in components)
            if (component is T found)
                into.Add(found);
        foreach (var child in children)
            child.Collect(into);
    }

    /// <summary>A direct child by its name, or one further down by a path with "/".</summary>
    public StageObject? Find(string path)
    {
        var at = this;
        foreach (var part in path.Split('/'))
        {
            at = at.children.Find(child => child.Name == part);
            if (at == null)
                return null;
        }
        return at;
    }

    /// <summary>The first of that name at any depth, inactive ones included: what lies below a child comes before the next child.</summary>
    public StageObject? FindBelow(string name)
    {
        foreach (var child in children)
        {
            if (child.Name == name)
                return child;
            if (child.FindBelow(name) is { } found)
                return found;
        }
        return null;
    }

    internal void Adopt(Component component)
    {
        component.Object = this;
        components.Add(component);
        if (IsActiveInTree && !IsBeingBuilt)
            component.Create();
    }

    /// <summary>While a blueprint is being laid out, components wait for their fields before they come to life.</summary>
    internal bool IsBeingBuilt { get; set; }

    internal void Forget(Component component) => components.Remove(component);
}
