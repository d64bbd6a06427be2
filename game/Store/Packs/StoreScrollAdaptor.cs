using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Store;

/// <summary>The list of one store's packs. Starts at the pack of the last <see cref="MoveAtPack"/> event.</summary>
public abstract class StoreScrollAdaptor : ScrollAdaptorControllerBase
{
    MoveAtPack moveAtPack;

    protected abstract bool IsClothesStore { get; }

    protected abstract List<ScrollItemDataBase> Packs { get; }

    protected override void Enabled()
    {
        this.RegisterEvent<GetDonePack>(DonePackAndRefreshData).DisposeWhenDisabled(this);
        this.RegisterEvent<MoveAtPack>(MoveAtPackByID).DisposeWhenDisabled(this);
        if (mScrollView != null)
            this.SendCommand(new DressUpStyleStoreSetComponentCommand(mScrollView));
    }

    protected override void InitAllListItem() => mDataArray.AddRange(Packs);

    protected override void OnStart()
    {
        InitDone();
        this.SendCommand(new DressUpStyleStoreSetComponentCommand(mScrollView));
    }

    protected override void Destroyed()
    {
        this.SendCommand(new DressUpStyleStoreRemoveComponentCommand());
        base.Destroyed();
    }

    public void MoveAtPackByID(MoveAtPack wanted) => moveAtPack = wanted;

    public void InitDone()
    {
        if (moveAtPack.packId == 0 || Count == 0)
            return;
        ScrollTo(Math.Max(Array.FindIndex(GetDatasCopy(), row => row is StorePackCellData pack && pack.packId == moveAtPack.packId), 0));
        moveAtPack = default;
    }

    public void DonePackAndRefreshData(GetDonePack done)
    {
        if (this.SendQuery(new PackIsDressUpStylePackBoolQuery(done.packId)) == IsClothesStore)
            ResetListData(Packs);
    }
}

public sealed class DecorStyleStoreScrollAdaptor : StoreScrollAdaptor
{
    protected override bool IsClothesStore => false;

    protected override List<ScrollItemDataBase> Packs => this.SendQuery(new DecorStyleStorePackIdQuery());
}

public sealed class DressUpStyleStoreScrollAdaptor : StoreScrollAdaptor
{
    protected override bool IsClothesStore => true;

    protected override List<ScrollItemDataBase> Packs => this.SendQuery(new DressUpStyleStorePackIdQuery());

    /// <summary>Recycles all list cells. They return their icons to the pools.</summary>
    public void ClearScrollList()
    {
        Clear();
        // The list usually does this at the end of the frame, but then it may already be inactive.
        LateUpdate();
    }
}

/// <summary>The data that the list cell of a pack shows.</summary>
public abstract class StorePackCellData(int order, string packName, int packId, string bgName, int buyState) : ScrollItemDataBase
{
    public readonly int order = order;
    public readonly string packName = packName;
    public readonly int packId = packId;
    public readonly string bgName = bgName;

    /// <summary>
    /// What the pack's list cell shows: a price button, a video button, or a note that the player owns the pack. A value of <see cref="BuyState"/>.
    /// </summary>
    public readonly int buyState = buyState;
}

public sealed class DecorStoreScrollItemDataInfo(int order, string packName, int packId, string bgName, int getType, int buyState)
    : StorePackCellData(order, packName, packId, bgName, buyState)
{
    public readonly int getType = getType;
}

public sealed class DressUpStoreScrollItemDataInfo(int order, string packName, int packId, string bgName, string npcName, int buyState)
    : StorePackCellData(order, packName, packId, bgName, buyState)
{
    public readonly string npcName = npcName;
}
