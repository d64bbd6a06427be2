using Casolet.Assets;
using Casolet.Engine;
using Casolet.Platform;

namespace Casolet.Launcher;

/// <summary>The launch screen, with its progress bar, texts and version number.</summary>
public sealed class LaunchBlueprintController : UpdatableComponent, IModelAndSystemUser
{
    /// <summary>How much the progress bar advances per second even if no progress is reported.</summary>
    const float AutoProgressPerSecond = .01f;
    const float MaxAutoProgress = .98f;

    public Image? mProgressBar;
    public Text? mProgressBarText;
    /// <summary>The lower part of the screen. Hidden until its texts are loaded.</summary>
    public StageObject? mLoadingBottom;
    public Text? mVersion;
    public StageObject? mProgressBg;
    /// <summary>Texture that fills the window around the game screen. Also used after the launch.</summary>
    public Sprite? mSurroundSprite;

    LaunchSystem mLaunchSystem = null!;
    string shownVersion = "";
    float? shownProgress;

    protected override void Created()
    {
        WindowBackground.Pattern = mSurroundSprite?.Texture;
        if (mVersion.Exists())
            mVersion.Value = VTNative.Instance.GetThisAppVerName();
        mLaunchSystem = this.GetSystem<LaunchSystem>();
        mLoadingBottom?.SetActive(false);
    }

    protected override void Update()
    {
        // Keep the bar moving while a server takes a long time to respond, so that the program doesn't seem to hang.
        if (shownProgress is { } shown and < MaxAutoProgress)
            ProgressTo(shown + AutoProgressPerSecond * Clock.Delta);
        if (Constants.Mode == EMode.Development || !mVersion.Exists() || mLaunchSystem.ResourceVersion == shownVersion)
            return;
        shownVersion = mLaunchSystem.ResourceVersion;
        mVersion.Value = $"{VTNative.Instance.GetThisAppVerName()}({shownVersion})";
    }

    /// <summary>Advances the bar. It never moves back.</summary>
    /// <param name="progress">From 0 to 1.</param>
    public void ProgressTo(float progress)
    {
        progress = Math.Max(progress, shownProgress ?? 0);
        shownProgress = progress;
        if (mProgressBar.Exists())
            mProgressBar.FillAmount = progress;
        if (!mProgressBarText.Exists())
            return;
        mProgressBarText.Object.SetActive(true);
        var texts = this.GetSystem<LaunchLocaleSystem>();
        mProgressBarText.Value =
            $"{texts.GetLocaleContent("Loading_Content")}({texts.FormatPercent((int)(progress * 100))}) {AddressableHelper.GetDownloadSpeed()}";
    }
}
