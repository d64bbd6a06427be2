using Casolet.Base;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>
/// A window with rewards that the player has received. When the player continues, diamonds, experience and tickets fly to their counters,
/// and the window closes. If the player has reached new levels, a window for each of them follows.
/// </summary>
public abstract class BasePopupMultipleCongratulationGet : BasePopup
{
    public Blueprint? mAwardItemPref;

    /// <summary>Rotating light rays behind this popup.</summary>
    public StageObject? light;
    public CoinCollectAnimator? animator;
    public ResourceLayer? resourceLayer;
    public StageObject? continueBtn;

    /// <summary>The area around the window. A tap on it has the same effect as <see cref="continueBtn"/>.</summary>
    public StageObject? mask;

    /// <summary>The cells that show diamonds, experience and tickets as rewards.</summary>
    readonly List<(string Type, PopupAwardItem Cell)> _coinItem = [];
    int _beforeLevel;
    bool isAni;

    /// <summary>Called when this window has closed, but only if the player has reached a new level.</summary>
    [DataIgnore]
    public Action? _selfOnHideCompleteAction { get; set; }

    protected List<GetItemData> _itemList { get; private set; } = [];

    protected IReadOnlyList<(string Type, PopupAwardItem Cell)> CoinItems => _coinItem;

    /// <summary>Path of the particle effect that plays when the window opens.</summary>
    protected abstract string OpeningEffectPath { get; }

    protected abstract void ShowItemList();

    public void SetItemList(List<GetItemData> itemDatas) => _itemList = itemDatas;

    /// <summary>Closes the popup when the player presses the back key. Returns false, so that the caller doesn't close it a second time.</summary>
    public override bool CanCloseByEscapeButton()
    {
        OnCloseClick();
        return false;
    }

    public void OnCloseClick()
    {
        if (isAni)
            return;
        isAni = true;
        if (ShowCoinCollectAnimation())
            return;
        this.LogInformation("OnCloseClick==>Close");
        Close(CloseSound);
    }

    protected override void Start()
    {
        EffectUtil.RotateLightRays(light);
        ShowItemList();
        PlayOpeningEffect(Object);
        continueBtn?.OnUpOnceClick((_, _) => OnCloseClick());
        if (mask.Exists())
            EventTriggerListener.Get(mask).OnClick = (_, _) => OnCloseClick();
    }

    protected override void OnShowComplete() { }

    protected override void OnHideComplete()
    {
        this.SendEvent<RefreshCoinNumEvent>();
        if (_beforeLevel == 0)
        {
            OnCloseCallBack?.Invoke();
            return;
        }
        _selfOnHideCompleteAction?.Invoke();
        _selfOnHideCompleteAction = null;
        this.SendCommand(new ShowLevelUpWindowsCommand(_beforeLevel, this.GetModel<GameModel>().Level, OnCloseCallBack, OnShowCompleteCallBack));
    }

    protected void PlayOpeningEffect(StageObject parent)
    {
        SoundManager.ExecuteEvent("SFX_Common_UI_GetReward");
        ParticleUtil.PlayParticle(OpeningEffectPath, parent, sortingLayerName: "PopupUI", sortingOrder: 3);
    }

    protected PopupAwardItem? CreateItem(GetItemData itemData, StageObject? parent)
    {
        var cell = RewardCellFactory.Create(mAwardItemPref, itemData, parent);
        if (cell != null && itemData.AssetType is "Diamond" or "Experience" or "Ticket")
            AddCoinItem(itemData.AssetType, cell!);
        return cell;
    }

    protected void AddCoinItem(string itemType, PopupAwardItem item) => _coinItem.Add((itemType, item));

    /// <summary>Makes diamonds, experience and tickets fly to their counters, and then closes the window. Returns false if there are none.</summary>
    bool ShowCoinCollectAnimation()
    {
        animator?.Object.SetActive(true);
        // A window can show diamonds in several cells. All of them fly to the same counter.
        var newDiamonds = _coinItem.Where(static item => item.Type == "Diamond").Sum(static item => item.Cell.GetItemCount);
        var oldDiamonds = this.GetModel<GameModel>().Diamond - newDiamonds;
        var isFlying = false;
        foreach (var (type, cell) in _coinItem)
        {
            var count = cell.GetItemCount;
            var isCounted = type != "Experience" || !this.GetSystem<UpgradeSystem>().IsMaxLevelBeforeAddExp(count);
            if (!isCounted || resourceLayer == null || animator == null)
                continue;
            var data = resourceLayer.GetCoinCollectAnimatorData(type, cell.GetAwardIcon, count, oldDiamonds, out var beforeLevel);
            if (beforeLevel != 0)
                _beforeLevel = beforeLevel;
            if (!isFlying)
                data.EndCallFun = () =>
                {
                    Close(CloseSound);
                    resourceLayer.HideAllLayer();
                };
            isFlying = true;
            animator.PlayAnimation(data);
        }
        return isFlying;
    }
}
