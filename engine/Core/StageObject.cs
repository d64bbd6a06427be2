using System.Numerics;

namespace Casolet.Engine;

/// <summary>A node in the scene graph of a page. Its components give it behavior and appearance.</summary>
public sealed partial class StageObject : Destroyable
{
    readonly List<StageObject> children = [];
    readonly List<Component> components = [];
    /// <summary>The enabled canvas group on this object, which sets the opacity of the object and its descendants. Null for none.</summary>
    internal CanvasGroup? Group { get; set; }

    bool isActive;
    bool isBeingDestroyed;
    int? viewLayer;

    /// <summary>
    /// Creates an object as the last child of <paramref name="parent"/>. If the parent is null, adds it to the roots of the active page.
    /// </summary>
    public StageObject(string name = "", StageObject? parent = null, bool isActive = true)
    {
        Name = name;
        this.isActive = isActive;
        Slot = TransformStore.Take(this);
        if (parent != null)
            parent.Attach(this, parent.children.Count);
        else
            (Page = Pages.Building).Attach(this);
        IsActiveInTree = isActive && (parent == null || parent.IsActiveInTree);
    }

    public StageObject? Parent { get; private set; }

    public IReadOnlyList<StageObject> Children => children;

    internal List<StageObject> ChildList => children;

    public IReadOnlyList<Component> Components => components;

    public Page Page { get => Parent == null ? field : Parent.Page; private set; } = null!;

    /// <summary>Whether the object itself is active. Its ancestors may still be inactive: see <see cref="IsActiveInTree"/>.</summary>
    public bool IsActive => isActive;

    public bool IsActiveInTree { get; private set; }

    /// <summary>Layer from 0 to 31 that determines which cameras draw this object. Inherited from the parent if not set.</summary>
    public int ViewLayer
    {
        get => viewLayer ?? Parent?.ViewLayer ?? 0;
        set
        {
            viewLayer = value;
            Tree.Changed();
        }
    }

    /// <summary>The names from the root to this object, separated by slashes, for log messages.</summary>
    public string Path => Parent == null ? Name : $"{Parent.Path}/{Name}";

    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Tree.Changed();
            if (Parent != null)
                LayoutUpdater.OnChildrenChanged(Parent);
        }
    }

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    List<StageObject> Siblings => Parent?.children ?? Page.Roots;

    /// <summary>Activates or deactivates the object. The callbacks of its components and of all descendants run inside this call.</summary>
    public void SetActive(bool active)
    {
        if (IsDestroyed || isActive == active)
            return;
        isActive = active;
        RefreshActive();
        if (Parent != null)
            LayoutUpdater.OnChildrenChanged(Parent);
    }

    /// <summary>Moves the object to another parent, or to the roots of its page if <paramref name="parent"/> is null.</summary>
    /// <param name="keepWorldPose">Whether the object keeps its position, rotation and scale in world coordinates instead of the local ones.</param>
    public void SetParent(StageObject? parent, bool keepWorldPose = true)
    {
        if (parent == Parent || IsDestroyed)
            return;
        for (var above = parent; above != null; above = above.Parent)
            if (above == this)
                throw new InvalidOperationException($"\"{Path}\" can't be moved below itself or its own descendants");

        var (position, turn, scale) = keepWorldPose ? (Position, Turn, WorldScale) : default;
        var (left, page) = (Parent, Page);
        Siblings.Remove(this);
        if (parent != null)
            parent.Attach(this, parent.children.Count);
        else
        {
            Parent = null;
            (Page = page).Attach(this);
        }
        TransformStore.States[Slot] &= ~TransformStore.State.Stale;
        MarkMoved();
        if (keepWorldPose)
            Place(position, turn, scale);
        RefreshActive();
        if (left != null)
            LayoutUpdater.OnChildrenChanged(left);
        if (HasRect)
            LayoutUpdater.OnRectChanged(this);
    }

    /// <summary>Keeps the object and its descendants when its page is closed. Throws if the object isn't a root.</summary>
    public void KeepAcrossPages()
    {
        if (Parent != null)
            throw new InvalidOperationException($"\"{Path}\" is not a root object: only root objects can be kept when the page changes");
        Siblings.Remove(this);
        (Page = Pages.Persistent).Attach(this);
    }

    /// <summary>Destroys the object and its descendants at the end of this frame.</summary>
    public void Destroy() => DestroyQueue.Add(this);

    public void DestroyNow()
    {
        if (IsDestroyed || isBeingDestroyed)
            return;
        var parent = Parent;
        DestroyCore();
        Siblings.Remove(this);
        Tree.Changed();
        if (parent is { IsDestroyed: false })
            LayoutUpdater.OnChildrenChanged(parent);
    }

    void DestroyCore()
    {
        isBeingDestroyed = true;
        for (var i = 0; i < components.Count; i++)
            components[i].Deactivate();
        for (var i = 0; i < components.Count; i++)
            components[i].DestroyCore();
        // Callbacks may move or add children, so the current list is checked each time. The last child is destroyed first.
        while (children.Count > 0)
        {
            var child = children[^1];
            // If a callback of this child has destroyed the parent, the child is already being destroyed.
            if (!child.isBeingDestroyed)
                child.DestroyCore();
            children.Remove(child);
        }
        IsDestroyed = true;
        IsActiveInTree = false;
        AutomaticDisposal.End(this);
        TransformStore.Give(Slot);
        Slot = TransformStore.DestroyedSlot;
    }

    void Attach(StageObject child, int at)
    {
        child.Parent = this;
        children.Insert(at, child);
        TransformStore.States[Slot] |= TransformStore.State.HasChildren;
        Tree.Changed();
        LayoutUpdater.OnChildrenChanged(this);
    }

    void Place(Vector3 position, float turn, Vector3 scale)
    {
        LocalScale = Vector3.One;
        LocalEuler = LocalEuler with { Z = 0 };
        Turn = turn;
        var now = WorldScale;
        LocalScale = new Vector3(Part(scale.X, now.X), Part(scale.Y, now.Y), Part(scale.Z, now.Z));
        Position = position;

        static float Part(float wanted, float got) => got == 0 ? 0 : wanted / got;
    }

    // Updates IsActiveInTree of this object and its descendants. Stops if a callback changes it again in the meantime.
    void RefreshActive()
    {
        var active = isActive && !IsDestroyed && (Parent == null || Parent.IsActiveInTree);
        if (active == IsActiveInTree)
            return;
        IsActiveInTree = active;
        Tree.Changed();
        for (var i = 0; i < components.Count && IsActiveInTree == active; i++)
        {
            if (active)
                components[i].Create();
            components[i].RefreshIsActiveAndEnabled();
        }
        if (!active)
            foreach (var component in components)
                Coroutines.StopAllOf(component);
        for (var i = 0; i < children.Count && IsActiveInTree == active; i++)
            children[i].RefreshActive();
    }
}
