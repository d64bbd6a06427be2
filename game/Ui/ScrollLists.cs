using Casolet.Widgets;

namespace Casolet.Ui;

/// <summary>Base class of the game's scrollable lists.</summary>
public class ScrollAdaptorControllerBase : ScrollAdaptorBase
{
    public virtual void RefreshItems() => RefreshShowItems();

    public virtual int GetItemsCount() => Count;

    public void OnMarkDirty() => MarkDirty();
}

public class ScrollListItemControllerBase : ScrollListItem;

/// <summary>A row of a scrollable list that shows data of the type <typeparamref name="T"/>.</summary>
public abstract class ScrollItemControllerBaseGeneric<T> : ScrollListItemControllerBase where T : ScrollItemDataBase
{
    /// <summary>The data of the row. Null if the row is empty or has data of another type.</summary>
    public T? ScrollData => data as T;
}
