using Casolet.Engine;
using Casolet.Ui;

namespace Casolet.Store;

/// <summary>Shows the price of a pack with and without its discount, and buys the pack. Each item that the player buys lowers both prices.</summary>
public sealed class DiamondBuyController : PackWidget
{
    const float Step = .1f;

    public Text? diamondText;
    public Text? currentCostText;
    public Text? discountText;
    public StageObject? buyButton;
    public ElasticScaleAnimation? elasticScaleAnimation;

    int packId;
    bool addClick;

    protected override void Enabled()
    {
        this.RegisterEvent<PackBuyBtnPrice>(e =>
        {
            if (e.pack == packId)
                RefreshUI();
        }).DisposeWhenDisabled(this);
        this.RegisterEvent<DiamondAnimCheck>(_ => Pop()).DisposeWhenDisabled(this);
    }

    /// <summary>Shows the pack. The prices are queried each time, because the player may have bought an item while the button was hidden.</summary>
    /// <param name="click">
    /// Called when the button is tapped. Only the action of the first call is registered, so it must query which pack is shown now.
    /// </param>
    public void RefreshUI(int pack, Action? click)
    {
        packId = pack;
        RefreshUI();
        AddClickEvent(click);
        ConnectToOpenList();
    }

    public void RefreshUI()
    {
        var price = this.SendQuery(new StyleStorePackGetDiamondAndDiscountQuery(packId));
        diamondText?.Value = price.diamondText ?? "";
        currentCostText?.Value = price.currentDiamondText ?? "";
        discountText?.Value = price.discountText ?? "";
    }

    public void AddClickEvent(Action? click)
    {
        if (addClick || !buyButton.Exists())
            return;
        addClick = true;
        buyButton.OnUpOnceExtensionClick((_, _) => click?.Invoke(), buttonSound: "");
    }

    /// <summary>Makes the button pop up while the list slides in. Each button starts a little later than the previous one.</summary>
    void Pop()
    {
        if (!PopUpStyleStorePacksController.needBtnAnim || !elasticScaleAnimation.Exists())
            return;
        elasticScaleAnimation.PlayElasticScale(true, PopUpStyleStorePacksController.animDealValue, null);
        PopUpStyleStorePacksController.animDealValue += Step;
    }
}
