using System.Numerics;

namespace Casolet.Engine;

/// <summary>A named place in a page's tree, with the components that make it something.</summary>
public sealed partial class StageObject : Destroyable
{
    readonly List<StageObject> children = [];
    readonly List<Component> components = [];
    /// <summary>Fades it and all below it.</summary>
    internal CanvasGroup? Group { get; set; }

    bool isActive;
    bool isTakenDown;
    int? viewLayer;

    /// <summary>A new, active object on the active page, or below a parent that is given.</summary>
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

    /// <summary>The page that the object's root belongs to.</summary>
    public Page Page { get => Parent == null ? field : Parent.Page; private set; } = null!;

    /// <summary>Whether it is itself switched on; it may still be below something that isn't.</summary>
    public bool IsActive => isActive;

    public bool IsActiveInTree { get; private set; }

    /// <summary>Which cameras draw it: those that name this layer. Its parent's, unless set here.</summary>
    public int ViewLayer
    {
        get => viewLayer ?? Parent?.ViewLayer ?? 0;
        set
        {
            viewLayer = value;
            Tree.Changed();
        }
    }

    /// <summary>The names from the root down, for messages.</summary>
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
                Layouts.ChildrenChanged(Parent);
        }
    }

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    List<StageObject> Siblings => Parent?.children ?? Page.Roots;

    /// <summary>Switches the object on or off; the callbacks of all below it run inside this call.</summary>
    public void SetActive(bool active)
    {
        if (IsGone || isActive == active)
            return;
        isActive = active;
        RefreshActive();
        if (Parent != null)
            Layouts.ChildrenChanged(Parent);
    }

    /// <summary>Moves it below another object, or to the top of its page for none. It stays where it is in the world unless told otherwise.</summary>
    public void SetParent(StageObject? parent, bool keepWorldPose = true)
    {
        if (parent == Parent || IsGone)
            return;
        for (var above = parent; above != null; above = above.Parent)
            if (above == this)
                throw new InvalidOperationException($"\"{Path}\" cannot stand below itself");

        var (position, turn, scale) = keepWorldPose ? (Position, Turn, LossyScale) : default;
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
            Layouts.ChildrenChanged(left);
        if (IsRect)
            Layouts.RectChanged(this);
    }

    /// <summary>Makes the object, with all below it, outlive the change of pages. Only roots can.</summary>
    public void KeepAcrossPages()
    {
        if (Parent != null)
            throw new InvalidOperationException($"\"{Path}\" is not a root: only roots outlive their page");
        Siblings.Remove(this);
        (Page = Pages.Kept).Attach(this);
    }

    /// <summary>Takes it away at the end of this frame, with all below it.</summary>
    public void Destroy() => PendingDestroys.Add(this);

    public void DestroyNow()
    {
        if (IsGone || isTakenDown)
            return;
        var parent = Parent;
        TakeDown();
        Siblings.Remove(this);
        Tree.Changed();
        if (parent is { IsGone: false })
            Layouts.ChildrenChanged(parent);
    }

    void TakeDown()
    {
        isTakenDown = true;
        for (var i = 0; i < components.Count; i++)
            components[i].SwitchOff();
        for (var i = 0; i < components.Count; i++)
            components[i].TakeDown();
        // Callbacks may have moved children away or added some: take what is there now, last to come first to go.
        while (children.Count > 0)
        {
            var child = children[^1];
            // One that takes its parent with it is on its way already.
            if (!child.isTakenDown)
                child.TakeDown();
            children.Remove(child);
        }
        IsGone = true;
        IsActiveInTree = false;
        Lifetime.End(this);
        TransformStore.Give(Slot);
        Slot = TransformStore.Nowhere;
    }

    void Attach(StageObject child, int at)
    {
        child.Parent = this;
        children.Insert(at, child);
        TransformStore.States[Slot] |= TransformStore.State.HasChildren;
        Tree.Changed();
        Layouts.ChildrenChanged(this);
    }

    void Place(Vector3 position, float turn, Vector3 scale)
    {
        LocalScale = Vector3.One;
        LocalEuler = LocalEuler with { Z = 0 };
        Turn = turn;
        var now = LossyScale;
        LocalScale = new Vector3(Part(scale.X, now.X), Part(scale.Y, now.Y), Part(scale.Z, now.Z));
        Position = position;

        static float Part(float wanted, float got) => got == 0 ? 0 : wanted / got;
    }

    // Parents first. A callback may switch things again: each object looks at its parent as it is by then.
    void RefreshActive()
    {
        var active = isActive && !IsGone && (Parent == null || Parent.IsActiveInTree);
        if (active == IsActiveInTree)
            return;
        IsActiveInTree = active;
        Tree.Changed();
        for (var i = 0; i < components.Count && IsActiveInTree == active; i++)
        {
            if (active)
                components[i].Create();
            components[i].RefreshLive();
        }
        if (!active)
            foreach (var component in components)
                Routines.StopAllOf(component);
        for (var i = 0; i < children.Count && IsActiveInTree == active; i++)
            children[i].RefreshActive();
    }
}
