using Casolet.Base;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>Displays the player's level and the progress to the next one.</summary>
public sealed class LevelInfoController : AbstractDataStagehandBehaviourController
{
    public Text? mLevelText;
    public Text? mExpText;
    public StageObject? mExpBg;

    /// <summary>The player can tap this area to see the rewards for the next level.</summary>
    public StageObject? mExpBgRoom;
    public Image? mExpProgressImage;

    UpgradeSystem Levels => this.GetSystem<UpgradeSystem>();

    protected override void Created()
    {
        var progress = this.GetModel<GameModel>();
        progress.Level.Register(_ => Show()).DisposeWith(this);
        progress.Experience.Register(_ => Show()).DisposeWith(this);
        this.GetModel<SettingModel>().Language.RegisterAndCallNow(_ => Show()).DisposeWith(this);
        foreach (var target in (StageObject?[])[mExpBg, mExpBgRoom])
            if (target.Exists())
                EventTriggerListener.Get(target).OnClick = (_, _) => ShowNextLevelRewards();
    }

    void Show()
    {
        var progress = this.GetModel<GameModel>();
        var texts = this.GetSystem<LocaleSystem>();
        mLevelText?.Value = texts.FormatLevel(progress.Level);
        var (isTop, whole) = (Levels.IsMaxLevel(), Levels.NextLevelRequiredExp());
        mExpText?.Value = isTop ? texts.GetLocaleContent("Level_Up001")
            : $"{texts.GetLocaleContent("Common_Exp001")}{progress.Experience}/{whole}";
        mExpProgressImage?.FillAmount = isTop ? 1 : (float)progress.Experience / whole;
    }

    void ShowNextLevelRewards()
    {
        if (Levels.IsMaxLevel())
            return;
        this.Report(new MainButtonBvEvent(ButtonId: MainButton.Level));
        this.SendCommand(new PopupNextLevelAwardCommand(this.GetModel<GameModel>().Level));
    }
}
