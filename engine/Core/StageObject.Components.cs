namespace Casolet.Engine;

public sealed partial class StageObject
{
    public T Add<T>() where T : Component, new()
    {
        var component = new T();
        AttachComponent(component);
        return component;
    }

    /// <summary>Returns the object's first component of this type, or null. The type can also be a base class or an interface.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found)
                return found;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>Returns the component of this type on this object or on the nearest ancestor that has one, or null.</summary>
    public T? GetInParents<T>() where T : class
    {
        for (var thing = this; thing != null; thing = thing.Parent)
            if (thing.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>Returns the enabled component of this type on this object or on the nearest ancestor that has one, or null.</summary>
    internal T? GetLiveInParents<T>() where T : Component
    {
        for (var thing = this; thing != null; thing = thing.Parent)
            if (thing.Get<T>() is { IsActiveAndEnabled: true } found)
                return found;
        return null;
    }

    /// <summary>Returns the first component of this type on this object or below it, depth-first, or null. Includes inactive objects.</summary>
    public T? GetInChildren<T>() where T : class
    {
        if (Get<T>() is { } own)
            return own;
        foreach (var child in children)
            if (child.GetInChildren<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>Returns all components of this type on this object and its descendants, depth-first. Includes inactive objects.</summary>
    public List<T> GetAllInChildren<T>() where T : class
    {
        var all = new List<T>();
        Collect(all);
        return all;
    }

    /// <summary>Like <see cref="GetAllInChildren{T}"/>, but adds the components to an existing list, to avoid an allocation.</summary>
    public void Collect<T>(List<T> into) where T : class
    {
        foreach (var component in components)
            if (component is T found)
                into.Add(found);
        foreach (var child in children)
            child.Collect(into);
    }

    /// <summary>Returns a direct child by name, or a deeper descendant by a path such as "Panel/Title". Null if there is none.</summary>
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

    /// <summary>Returns the first descendant with this name, depth-first, or null. Includes inactive objects.</summary>
    public StageObject? FindDescendant(string name)
    {
        foreach (var child in children)
        {
            if (child.Name == name)
                return child;
            if (child.FindDescendant(name) is { } found)
                return found;
        }
        return null;
    }

    internal void AttachComponent(Component component)
    {
        component.Object = this;
        components.Add(component);
        if (IsActiveInTree)
            component.Create();
    }

    internal void Forget(Component component) => components.Remove(component);
}
