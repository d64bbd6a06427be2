using Casolet.Assets;
using Casolet.Platform;

namespace Casolet.Launcher;

/// <summary>The launch screen, with its progress bar, texts and version number.</summary>
public sealed class LaunchBlueprintController : UpdatableComponent, IModelAndSystemUser
{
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

    protected override void Created()
    {
        WindowBackground.Pattern = mSurroundSprite?.Texture;
        mVersion?.Value = VTNative.Instance.GetThisAppVerName();
        mLaunchSystem = this.GetSystem<LaunchSystem>();
        mLoadingBottom?.SetActive(false);
    }

    protected override void Update()
    {
        if (Constants.Mode == EMode.Development || !mVersion.Exists() || mLaunchSystem.ResourceVersion == shownVersion)
            return;
        shownVersion = mLaunchSystem.ResourceVersion;
        mVersion.Value = $"{VTNative.Instance.GetThisAppVerName()}({shownVersion})";
    }

    /// <param name="progress">From 0 to 1.</param>
    public void ProgressTo(float progress)
    {
        mProgressBar?.FillAmount = progress;
        if (!mProgressBarText.Exists())
            return;
        mProgressBarText.Object.SetActive(true);
        var text = this.GetSystem<LaunchLocaleSystem>().GetLocaleContent("Loading_Content");
        mProgressBarText.Value = $"{text}({(int)(progress * 100)}%) {AddressableHelper.GetDownloadSpeed()}";
    }
}
