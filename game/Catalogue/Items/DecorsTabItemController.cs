using Casolet.Decor;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>A cell that shows a piece of furniture.</summary>
public sealed class DecorsTabItemController : BaseItemController
{
    /// <summary>Shows the selection frame if this item was selected. The frame remains until <see cref="UnSelectAllAssetId"/> is raised.</summary>
    public override void SetSelectImage(SelectAssetId selected)
    {
        if (selected.assetId == GetItemInfoAssId())
            SetSelectBgImage(true);
    }

    public override void NormalClick(int belongTab, int assetId) => this.SendCommand(new ClickDecorsUICommand(assetId));

    public override void VipClick(int belongTab, int assetId) => this.SendCommand(new ClickDecorsUICommand(assetId));
}
