using Casolet.Widgets;

namespace Casolet.Ui;

/// <summary>The game's long lists.</summary>
public class ScrollAdaptorControllerBase : ScrollAdaptorBase
{
    public virtual void RefreshItems() => RefreshShowItems();

    public virtual int GetItemsCount() => Count;

    public void OnMarkDirty() => MarkDirty();
}

public class ScrollListItemControllerBase : ScrollListItem;

/// <summary>A row that knows what kind of thing it shows.</summary>
public abstract class ScrollItemControllerBaseGeneric<T> : ScrollListItemControllerBase where T : ScrollItemDataBase
{
    /// <summary>None while it shows nothing, or something of another kind.</summary>
    public T? ScrollData => data as T;
}
