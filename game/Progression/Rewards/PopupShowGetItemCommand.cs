using Casolet.State;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>A window that shows a single reward.</summary>
public interface IPopupGet
{
    void RefreshIcon(GetItemData item, string imagePath, string imageName);
}

/// <summary>Gives the player one piece of furniture or clothing, and shows it in a window of its own.</summary>
public sealed class PopupShowGetItemCommand<T>(GetItemData item) : Command where T : BasePopup
{
    protected override void OnExecute()
    {
        if (item.AssetType is not ("Decor" or "Dress"))
            throw new ArgumentOutOfRangeException(nameof(item), item.AssetType, "Only furniture and clothes can be given one at a time");
        using (ArchiveManager.BeginCombinedSave())
            this.SendCommand(item.AssetType == "Decor"
                ? new UnlockDecorItemsCommand(item.AssetType, item.BelongTab, item.AssetId, true)
                : new UnlockDressItemCommand(item.AssetType, item.BelongTab, item.AssetId, true));
        var picture = RewardCellFactory.GetIcon(item);
        if (PopupFactory.CreateAndPopup<T>() is IPopupGet popup)
            popup.RefreshIcon(item, picture.imagePath, picture.imageName);
    }
}
