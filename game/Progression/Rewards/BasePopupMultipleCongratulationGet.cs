using System.Collections;
using System.Numerics;
using Casolet.Base;
using Casolet.Engine;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>
/// A window that shows what the player has been given. "Continue", a tap beside it and the back key let what is counted fly into its
/// counters; then it closes, and each level that the experience has lifted gets a window of its own, one after the other.
/// </summary>
public abstract class BasePopupMultipleCongratulationGet : BasePopup
{
    public Blueprint? mAwardItemPref;

    /// <summary>Rays that turn behind the window.</summary>
    public StageObject? light;
    public CoinCollectAnimator? animator;
    public ResourceLayer? resourceLayer;
    public StageObject? continueBtn;

    /// <summary>What lies beside the window.</summary>
    public StageObject? mask;

    /// <summary>The cells of what is counted, the last one of each kind.</summary>
    readonly Dictionary<string, PopupAwardItem> _coinItem = [];
    int cellCount;
    int _beforeLevel;
    int afterLevel;
    bool isAni;
    bool isThrough;

    /// <summary>Called once before the level-ups.</summary>
    [NotWired]
    public Action? _selfOnHideCompleteAction { get; set; }

    protected List<GetItemData> _itemList { get; private set; } = [];

    protected IReadOnlyDictionary<string, PopupAwardItem> CoinItems => _coinItem;

    /// <summary>The effect that bursts behind the window as it opens.</summary>
    protected abstract string Burst { get; }

    protected abstract void ShowItemList();

    public void SetItemList(List<GetItemData> itemDatas) => _itemList = itemDatas;

    /// <summary>The back key goes on, as the button does, also while the window still opens.</summary>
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
        Motions.KillOf(container!);
        container!.LocalScale = new Vector3(frameScale);
        if (ShowCoinCollectAnimation())
            return;
        this.LogInformation("OnCloseClick==>Close");
        Close(CloseSound);
    }

    protected override IEnumerator? Start()
    {
        EffectUtil.PlayLightAction(light);
        ShowItemList();
        SoundManager.ExecuteEvent("SFX_Common_UI_GetReward");
        ParticleUtil.PlayParticle(Burst, Object, sortingLayerName: "PopupUI", sortingOrder: 3);
        continueBtn?.OnUpOnceClick((_, _) => OnTap());
        if (mask.Exists())
            EventTriggerListener.Get(mask).OnClick = (_, _) => OnTap();
        return null;
    }

    // While the window grows, it is the second tap of a double click.
    void OnTap()
    {
        if (mPopupWindowState == PopupWindowState.Opened)
            OnCloseClick();
    }

    protected override void OnShowComplete() { }

    protected override void OnHideComplete()
    {
        isThrough = true;
        this.SendEvent<RefreshCoinNumEvent>();
        if (_beforeLevel == 0)
        {
            OnCloseCallBack?.Invoke();
            return;
        }
        _selfOnHideCompleteAction?.Invoke();
        _selfOnHideCompleteAction = null;
        this.SendCommand(new PopupLevelUpsCommand(_beforeLevel, afterLevel, OnCloseCallBack, OnShowCompleteCallBack));
    }

    // The page has gone with it: nothing of the rest will be shown.
    protected override void CleanOnDestroy()
    {
        if (!isThrough)
            this.GetSystem<UnshownRewards>().Clear();
    }

    protected PopupAwardItem? CreateItem(GetItemData itemData, StageObject? parent)
    {
        var cell = RewardCells.Create(mAwardItemPref, itemData, parent, cellCount++);
        if (cell != null && itemData.AssetType is "Diamond" or "Experience" or "Ticket")
            AddCoinItem(itemData.AssetType, cell!);
        return cell;
    }

    protected void AddCoinItem(string itemType, PopupAwardItem item) => _coinItem[itemType] = item;

    /// <summary>Whether anything flies. The window closes when the first kind has landed.</summary>
    bool ShowCoinCollectAnimation()
    {
        animator?.Object.SetActive(true);
        var unshown = this.GetSystem<UnshownRewards>();
        foreach (var type in _coinItem.Keys)
            unshown.Take(type, CountOf(type));
        var isFlying = false;
        foreach (var (type, cell) in _coinItem)
        {
            var count = CountOf(type);
            var isCounted = type != "Experience" || !this.GetSystem<UpgradeSystem>().IsMaxLevelBeforeAddExp(count);
            if (!isCounted || resourceLayer == null || animator == null)
                continue;
            var data = resourceLayer.GetCoinCollectAnimatorData(type, cell.GetAwardIcon, count, -1, out var beforeLevel);
            if (beforeLevel != 0)
                (_beforeLevel, afterLevel) = (beforeLevel, data.After.Level);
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

        // Two cells of a kind fly as one.
        int CountOf(string type) => _itemList.Where(item => item.AssetType == type).Sum(static item => item.ItemCount);
    }
}
