namespace Casolet.Progression;

/// <summary>The window that shows a new level and its rewards.</summary>
public sealed class PopupUpgradeCongratulationGet : BasePopupMultipleCongratulationGet
{
    public Text? mLevelLabel;
    public LevelRewards? rewards;

    protected override string OpeningEffectPath => "Particles/UI/Main/Gfx_Level_Get.blueprint";

    public void RefreshLevel(int level) => LevelRewards.ShowLevel(mLevelLabel, level);

    protected override void ShowItemList() => rewards?.Show(_itemList, container!, CreateItem);

    protected override void OnShowComplete() => OnShowCompleteCallBack?.Invoke();

    protected override void OnHideComplete()
    {
        this.SendCommand(new InterstitialPlayCommand(InterstitialSource.LevelUpCloseUI));
        base.OnHideComplete();
    }
}
