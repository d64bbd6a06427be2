namespace Casolet.Launcher;

/// <summary>Shows tips one after another while the game is loading. The next launch continues with the next tip.</summary>
public sealed class LaunchLoadingTipController : UpdatableComponent, IModelAndSystemUser
{
    public Text? mLoadingTipText;
    /// <summary>How long each tip is shown, in seconds.</summary>
    public float mChangedNextTime = 5;

    float mTime;

    protected override void Start() => RefreshLoadingTip();

    protected override void Update()
    {
        if (!mLoadingTipText.Exists())
            return;
        mTime += Clock.Delta;
        if (mTime <= mChangedNextTime)
            return;
        mTime = 0;
        RefreshLoadingTip();
    }

    public void RefreshLoadingTip()
    {
        mLoadingTipText?.Value = this.GetSystem<LaunchLocaleSystem>().GetLocaleContent(LaunchLoadingTipIndexAddCommand.CurrentTipTextKey);
        this.SendCommand(new LaunchLoadingTipIndexAddCommand());
    }
}

/// <summary>Selects the next tip for the loading screen.</summary>
public sealed class LaunchLoadingTipIndexAddCommand(int sumCount = 31) : Command
{
    const string IndexSettingKey = "LoadingTipIndex";

    readonly int mSumCount = sumCount;

    public static string CurrentTipTextKey => $"Loading_Tips{KeyValueSettings.Get(IndexSettingKey, 0) + 1:D3}";

    protected override void OnExecute() => KeyValueSettings.Set(IndexSettingKey, (KeyValueSettings.Get(IndexSettingKey, 0) + 1) % mSumCount);
}
