using Casolet.Ui;

namespace Casolet.Store;

/// <summary>Button that buys a pack of furniture or clothes for diamonds.</summary>
public sealed class DiamondBuyController : StoreCellWidget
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

    /// <summary>Shows the current prices of a pack.</summary>
    /// <param name="click">
    /// Called when the button is tapped. Later calls of this method don't replace it, so it must look up the current pack itself.
    /// </param>
    public void RefreshUI(int pack, Action? click)
    {
        packId = pack;
        RefreshUI();
        AddClickEvent(click);
        ForwardDragsToList();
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
