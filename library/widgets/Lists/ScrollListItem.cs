using System.Numerics;

namespace Casolet.Widgets;

/// <summary>Base class of the data that a list row shows.</summary>
public abstract class ScrollItemDataBase;

/// <summary>Data and size of a list row. The initial size is that of the template.</summary>
public readonly record struct ScrollListItemModel(ScrollItemDataBase data, float width, float height)
{
    public ScrollListItemModel(ScrollItemDataBase data, Vector2 size) : this(data, size.X, size.Y) { }

    public Vector2 Size => new(width, height);
}

/// <summary>A row of a list. It is reused for other data when the list is scrolled.</summary>
public class ScrollListItem : UpdatableComponent, IModelAndSystemUser
{
    LoadingRequest? mLoadingRequest;
    ScrollAdaptorBase? list;
    Vector2 given, place;

    /// <summary>Index of the list entry that this row shows.</summary>
    [DataIgnore]
    public int index { get; internal set; }

    [DataIgnore]
    public ScrollItemDataBase? data { get; internal set; }

    public StageObject rectTransform => Object;

    public float width { get => Object.Size.X; set => UpdateRectSize(value, height); }

    public float height { get => Object.Size.Y; set => UpdateRectSize(width, value); }

    /// <summary>Called when the row gets new data to show.</summary>
    public virtual void Refresh() { }

    /// <summary>Called when the data that the row shows may have changed.</summary>
    public virtual void RefreshItem() { }

    /// <summary>Changes the size of the row and moves the following ones. In a grid, the other cells don't move.</summary>
    public virtual void UpdateRectSize(float w, float h)
    {
        var size = new Vector2(w, h);
        if (Object.Size == size)
            return;
        Object.Size = given = size;
        list?.Resize(this, size);
    }

    public virtual void OnRecycled() { }

    /// <summary>Called when the list is destroyed and the row returns to its pool. Release references to the page here to free its memory.</summary>
    public virtual void OnListDestroyed() { }

    /// <summary>Defers work, such as loading an image, to a later frame.</summary>
    public void Register(Action callback) => mLoadingRequest = LazyLoadingManager.Instance.RegisterRequest(callback);

    public void UnRegister()
    {
        OnRecycled();
        LazyLoadingManager.Instance.UnRegisterRequest(mLoadingRequest);
        mLoadingRequest = null;
    }

    internal void Join(ScrollAdaptorBase owner) => (list, given, place) = (owner, Object.Size, Object.AnchoredPosition);

    /// <summary>Forgets the list and its data. Otherwise, an unused row would keep the list's whole page in memory.</summary>
    internal void Leave() => (list, data) = (null, null);

    // Setting the size is expensive and most rows have the same one, so set it only if it differs.
    internal void Take(Vector2 size)
    {
        if (given != size)
            Object.Size = given = size;
    }

    internal void MoveTo(Vector2 point)
    {
        if (place != point)
            Object.AnchoredPosition = place = point;
    }
}
