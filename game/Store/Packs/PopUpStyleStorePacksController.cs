using Casolet.Tabs;
using Casolet.Ui;

namespace Casolet.Store;

/// <summary>The style store. Contains a list of outfits and a list of furniture, and shows one of them at a time.</summary>
public sealed class PopUpStyleStorePacksController : BasePopup
{
    const float FirstButtonDelaySeconds = .1f;
    const float Pause = .1f;
    const float Entrance = 1;

    /// <summary>Offset that keeps a list out of view until its rows are laid out.</summary>
    static readonly Vector3 aside = new(5000, 0, 0);

    public StageObject? dressUpItemTransform;
    public StageObject? decorItemTransform;
    public ScrollContentAnimator? dressUpScrollContentAnimator;
    public ScrollContentAnimator? decorsScrollContentAnimator;
    public ScrollView? dressUpScrollView;
    public ScrollView? decorScrollView;
    public StageObject? testScrollRectMoveBtn;
    public StageObject? homeBtn;
    public StageObject? packUICloseBtn;
    public DressUpStyleStoreScrollAdaptor? DressUpStyleStoreScrollAdaptor;

    bool needAnim;

    /// <summary>Called after the store's opening animation. Selects whether the store shows furniture or outfits first.</summary>
    [DataIgnore]
    public Action? onBeginShowAction { get; set; }

    /// <summary>Whether the list is still sliding in after the store was opened.</summary>
    public static bool needBtnAnim { get; private set; }

    /// <summary>Delay before the next price button pops up, in seconds.</summary>
    public static float animDealValue { get; set; } = FirstButtonDelaySeconds;

    /// <summary>Opens the store and scrolls to the given pack of outfits or furniture.</summary>
    public static void Open(SelectionPack wanted)
    {
        var popup = PopupFactory.CreateAndPopup<PopUpStyleStorePacksController>();
        // Highlight the tab now. Its list appears when the store has opened.
        popup.Get<DressUpPackSelectionTabController>()?.Mark(wanted.isDressUp);
        popup.onBeginShowAction = () => popup.SendEvent(wanted);
    }

    protected override void Enabled()
    {
        this.RegisterEvent<StylePacks>(SetUIEvent).DisposeWhenDisabled(this);
        this.SendCommand(new StyleStoreChangeRedCommand());
        testScrollRectMoveBtn?.OnUpOnceExtensionClick((_, _) => DressUpStyleStoreScrollAdaptor?.InitDone());
        homeBtn?.OnUpOnceClick((_, _) => Close(CloseSound));
        packUICloseBtn?.OnUpOnceClick((_, _) => Close(CloseSound));
    }

    protected override void Disabled()
    {
        DressUpStyleStoreScrollAdaptor?.ClearScrollList();
        this.SendCommand(new ObjectPoolClearCommand<DressUpPackAdsItemController>(AssetShowController.VideoIconPoolKey));
        this.SendCommand(new ObjectPoolClearCommand<PackBuyItemController>(AssetShowController.DiamondIconPoolKey));
        this.SendEvent(new ResumeSceneMusicEvent());
        ResetEntranceAnimation();
        needAnim = false;
    }

    public override void Show(string soundEvent)
    {
        base.Show("BGM_P003Social");
        this.Report(new StyleStoreBvEvent(StyleStoreAction.OpenStore, 0));
    }

    public override void Close(string soundEvent) => base.Close("SFX_Common_UI_SetShopOff");

    protected override void OnShowComplete()
    {
        base.OnShowComplete();
        onBeginShowAction?.Invoke();
    }

    protected override IEnumerator HideWindowByAnimation() => NoAnimation();

    void SetUIEvent(StylePacks shown)
    {
        var (panel, animator, list, other) = shown.isDressUp
            ? (dressUpItemTransform, dressUpScrollContentAnimator, dressUpScrollView, decorItemTransform)
            : (decorItemTransform, decorsScrollContentAnimator, decorScrollView, dressUpItemTransform);
        if (needAnim)
            this.SendEvent(new ChangeStyleStore(list));
        Run(Anim(animator, panel, list));
        panel?.SetActive(true);
        list?.NormalizedPosition = Vector2.One;
        other?.SetActive(false);
        if (shown.moveAtPackId != 0)
            this.SendEvent(new MoveAtPack(shown.moveAtPackId));
    }

    /// <summary>Makes the list slide in after the store was opened. Lists that are selected later appear without an animation.</summary>
    IEnumerator Anim(ScrollContentAnimator? animator, StageObject? panel, ScrollView? list)
    {
        if (needAnim || panel == null)
            yield break;
        needAnim = needBtnAnim = true;
        panel.LocalPosition += aside;
        yield return Wait.Seconds(Pause);
        panel.LocalPosition -= aside;
        animator?.PlayAnimationImmediately(null);
        this.SendEvent(new DiamondAnimCheck());
        this.SendEvent(new ChangeStyleStore(list));
        yield return Wait.Seconds(Entrance);
        ResetEntranceAnimation();
    }

    static void ResetEntranceAnimation() => (needBtnAnim, animDealValue) = (false, FirstButtonDelaySeconds);
}
