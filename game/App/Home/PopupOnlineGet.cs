using Casolet.Catalogue;
using Casolet.Characters;
using Casolet.Decor;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.App;

/// <summary>Shows the gift from the gift box. The player can use it right away, or watch a video to get a second one.</summary>
public sealed class PopupOnlineGet : BasePopup, IPopupGet
{
    const int GiftAnalyticsSource = 5;
    const string Second = "2";

    public DynamicTextureHolder mIcon = null!;
    public StageObject GetFreeButton = null!;
    public StageObject PutButton = null!;
    public Text mPutMeshText = null!;

    GetItemData mItemData;

    public void RefreshIcon(GetItemData item, string imagePath, string imageName)
    {
        if (imagePath.Length == 0 || imageName.Length == 0)
        {
            this.LogWarning("Invalid icon path or name");
            return;
        }
        mItemData = item;
        mIcon.LoadDynamicTexture(imagePath, imageName, autoSetNativeSize: false);
        mPutMeshText.Value = this.GetSystem<LocaleSystem>().GetLocaleContent(item.AssetType == "Decor" ? "Main_Put_Btn" : "Main_Online_Dress_Btn");
        if (Bonus().Count > 0 && !this.GetSystem<ClAdSystem>().IsReachPerDayLimit($"{(int)RewardedVideoSource.MainOnline}"))
            EffectUtil.PlayBreathAction(GetFreeButton);
        else
        {
            GetFreeButton.SetActive(false);
            PutButton.LocalPosition = PutButton.LocalPosition with { X = 0 };
        }
    }

    protected override void OnBeginShow()
    {
        SoundManager.ExecuteEvent("SFX_Common_UI_GetReward");
        ParticleUtil.PlayParticle("Particles/UI/Common/Gfx_Common_GetReward02.blueprint", Object, true, default, 1, "PopupUI", 3);
        this.RegisterEvent<RewardedVideoCloseEvent>(OnVideoClosed).DisposeWhenDisabled(this);
    }

    protected override void OnShowComplete()
    {
        base.OnShowComplete();
        GetFreeButton.OnUpOnceClick((_, _) => this.SendCommand(new RewardedVideoPlayCommand(RewardedVideoSource.MainOnline)));
        PutButton.OnUpOnceClick((_, _) => Use());
    }

    void Use()
    {
        if (mItemData.AssetType == "Decor")
        {
            this.SendCommand(new DecorSetJumpTabIdCommand(mItemData.BelongTab));
            LoadingScene.GotoScene(nameof(PageNumber.P003Casolet));
            this.GetSystem<DecorSystem>().BvSource = GiftAnalyticsSource;
        }
        else
        {
            this.SendCommand(new DressUpSetJumpTabIdCommand(mItemData.BelongTab));
            LoadingScene.GotoScene(nameof(PageNumber.P002DressUp), enterSceneSource: EnterSceneSource.OnlineReward);
        }
    }

    void OnVideoClosed(RewardedVideoCloseEvent e)
    {
        if (!e.IsFor(RewardedVideoSource.MainOnline))
            return;
        if (!e.IsFullyPlayed)
        {
            EffectUtil.PlayBreathAction(GetFreeButton);
            return;
        }
        if (Bonus() is [var bonus, ..])
        {
            this.SendCommand(new MainSceneOnlineGetCountCurrentDayAddCommand());
            var run = this.GetSystem<GameSystem>();
            this.Report(new OnlineRewardBvEvent(
                Behavior: Second,
                GetCount: run.GetOnlineRewardCount(TimeUtil.GetYearMonthDay()),
                LoginGetCount: run.LoginOnlineRewardCount));
            this.Report(GetResourceBvEvent.Of(bonus, RewardResourceSource.AdOnlineReward));
            this.SendCommand(new PopupShowGetItemListCommand([bonus]));
        }
        Close(CloseSound);
    }

    List<GetItemData> Bonus() => mItemData.AssetType == "Decor"
        ? this.SendQuery(new MainOnlineHomeDecorGetGetFreeItemQuery())
        : this.SendQuery(new MainOnlineDressUpGetGetFreeItemQuery());
}
