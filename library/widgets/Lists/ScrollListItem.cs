using System.Numerics;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>What a row shows.</summary>
public abstract class ScrollItemDataBase;

/// <summary>What a list keeps of each row. At first it is as large as its template.</summary>
public readonly record struct ScrollListItemModel(ScrollItemDataBase data, float width, float height)
{
    public ScrollListItemModel(ScrollItemDataBase data, Vector2 size) : this(data, size.X, size.Y) { }

    public Vector2 Size => new(width, height);
}

/// <summary>A row of a list: it shows one thing after the other as the list is scrolled.</summary>
public class ScrollListItem : Stagehand, IArchitectureMember
{
    LoadingRequest? mLoadingRequest;
    ScrollAdaptorBase? list;
    Vector2 given, place;

    /// <summary>Its place in the list.</summary>
    [NotWired]
    public int index { get; internal set; }

    [NotWired]
    public ScrollItemDataBase? data { get; internal set; }

    public StageObject rectTransform => Object;

    public float width { get => Object.Size.X; set => UpdateRectSize(value, height); }

    public float height { get => Object.Size.Y; set => UpdateRectSize(width, value); }

    /// <summary>The row has come into view, or shows something else now.</summary>
    public virtual void Refresh() { }

    /// <summary>What it shows may have changed.</summary>
    public virtual void RefreshItem() { }

    /// <summary>In a list, the next rows make room. Cells of a grid stay alike.</summary>
    public virtual void UpdateRectSize(float w, float h)
    {
        var size = new Vector2(w, h);
        if (Object.Size == size || list is { scrollDir: ScrollDir.Grid })
            return;
        Object.Size = given = size;
        list?.Resize(this, size);
    }

    public virtual void OnRecycled() { }

    /// <summary>Its list is gone, and it waits for another one. What it still holds of the page stays in memory.</summary>
    public virtual void OnListGone() { }

    /// <summary>Puts off work until a later frame.</summary>
    public void Register(Action callback) => mLoadingRequest = LazyLoadingManager.Instance.RegisterRequest(callback);

    public void UnRegister()
    {
        OnRecycled();
        LazyLoadingManager.Instance.UnRegisterRequest(mLoadingRequest);
        mLoadingRequest = null;
    }

    internal void Join(ScrollAdaptorBase its) => (list, given, place) = (its, Object.Size, Object.AnchoredPosition);

    // Only what changes is set: that is dear, and most rows are alike.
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
