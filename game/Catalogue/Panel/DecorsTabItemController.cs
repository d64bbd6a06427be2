using Casolet.Decor;
using Casolet.Engine;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>A piece of furniture in a grid.</summary>
public sealed class DecorsTabItemController : BaseItemController
{
    /// <summary>Its frame goes only when all go.</summary>
    public override void SetSelectImage(SelectAssetId selected)
    {
        if (selected.assetId == GetItemInfoAssId())
            SetSelectBgImage(true);
    }

    public override void NormalClick(int belongTab, int assetId) => this.SendCommand(new ClickDecorsUICommand(assetId));

    public override void VipClick(int belongTab, int assetId) => this.SendCommand(new ClickDecorsUICommand(assetId));
}
