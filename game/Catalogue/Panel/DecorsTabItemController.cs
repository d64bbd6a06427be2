using Casolet.Decor;
using Casolet.Engine;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>A cell with a piece of furniture.</summary>
public sealed class DecorsTabItemController : BaseItemController
{
    /// <summary>Shows the frame when this item is selected. Only the event <see cref="UnSelectAllAssetId"/> hides the frame again.</summary>
    public override void SetSelectImage(SelectAssetId selected)
    {
        if (selected.assetId == GetItemInfoAssId())
            SetSelectBgImage(true);
    }

    public override void NormalClick(int belongTab, int assetId) => this.SendCommand(new ClickDecorsUICommand(assetId));

    public override void VipClick(int belongTab, int assetId) => this.SendCommand(new ClickDecorsUICommand(assetId));
}
