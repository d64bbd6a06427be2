using Casolet.Assets;
using Casolet.Engine;
using Casolet.Platform;

namespace Casolet.Launcher;

/// <summary>The launch screen: its bar, the words on it, and which version runs.</summary>
public sealed class LaunchBlueprintController : Stagehand, IArchitectureMember
{
    /// <summary>How far the bar gets in a second in which nothing is heard.</summary>
    const float Creep = .01f;
    const float CreepEnd = .98f;

    public Image? mProgressBar;
    public Text? mProgressBarText;
    /// <summary>Shown once the player's language is known.</summary>
    public StageObject? mLoadingBottom;
    public Text? mVersion;
    public StageObject? mProgressBg;
    /// <summary>Lies beside the game in wide windows, from now on.</summary>
    public Sprite? mSurround;

    LaunchSystem mLaunchSystem = null!;
    string shownVersion = "";
    float? shownProgress;

    protected override void Created()
    {
        Surround.Cloth = mSurround?.Texture;
        if (mVersion.Exists())
            mVersion.Value = VTNative.Instance.GetThisAppVerName();
        mLaunchSystem = this.GetSystem<LaunchSystem>();
        mLoadingBottom?.SetActive(false);
    }

    protected override void Update()
    {
        // While a server takes its time, nobody should think that all stands still.
        if (shownProgress is { } shown and < CreepEnd)
            ProgressTo(shown + Creep * Clock.Delta);
        if (Constants.Mode == EMode.Development || !mVersion.Exists() || mLaunchSystem.ResourceVersion == shownVersion)
            return;
        shownVersion = mLaunchSystem.ResourceVersion;
        mVersion.Value = $"{VTNative.Instance.GetThisAppVerName()}({shownVersion})";
    }

    /// <summary>The bar never goes back.</summary>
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
        var words = this.GetSystem<LaunchLocaleSystem>().GetLocaleContent("Loading_Content");
        mProgressBarText.Value = $"{words}({(int)(progress * 100)}%) {AddressableHelper.GetDownloadSpeed()}";
    }
}
