using Casolet.Engine;
using Casolet.Ui;

namespace Casolet.Store;

/// <summary>A pack's price, before and after what it is reduced by. It falls with every piece that is bought.</summary>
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
        }).EndWhenDisabled(this);
        this.RegisterEvent<DiamondAnimCheck>(_ => Pop()).EndWhenDisabled(this);
    }

    /// <summary>The prices are read each time: while the button was hidden, a piece may have been bought.</summary>
    /// <param name="click">Kept for ever, so it must find out for itself which pack is shown.</param>
    public void RefreshUI(int pack, Action? click)
    {
        packId = pack;
        RefreshUI();
        AddClickEvent(click);
        FollowList();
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

    /// <summary>One after another.</summary>
    void Pop()
    {
        if (!PopUpStyleStorePacksController.needBtnAnim || !elasticScaleAnimation.Exists())
            return;
        elasticScaleAnimation.PlayElasticScale(true, PopUpStyleStorePacksController.animDealValue, null);
        PopUpStyleStorePacksController.animDealValue += Step;
    }
}
