using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Store;

/// <summary>List cell of a furniture pack, with an image of the furnished room.</summary>
public sealed class DecorStoreScrollItem : StoreScrollItem
{
    public DynamicTextureHolder? roomObj;

    /// <summary>The button that opens a popup with the items of the pack.</summary>
    public StageObject? previewBtn;

    bool addClick;

    protected override bool ShouldMoveConfirmationListDown => false;

    public override void Refresh()
    {
        base.Refresh();
        if (ScrollData is not { } pack)
            return;
        roomObj?.spriteName = this.FindPack(pack.packId)?.iconName ?? "";
        if (!addClick)
            previewBtn?.OnUpOnceExtensionClick((_, _) => Preview(), buttonSound: "");
        addClick = true;
    }

    void Preview()
    {
        if (ScrollData is DecorStoreScrollItemDataInfo pack)
            PopupFactory.CreateAndPopup<PopUpDecorPackPreviewController>()
                .SetPopTypeAndPackId(pack.packId, pack.packName, pack.buyState == (int)BuyState.Buy || pack.getType == WayToObtain.Diamonds);
    }
}
