using System.Collections;
using Casolet.Engine;

namespace Casolet.Launcher;

/// <summary>Tips while the player waits, one after the other. They go on where they stopped the last time.</summary>
public sealed class LaunchLoadingTipController : Stagehand, IArchitectureMember
{
    public Text? mLoadingTipText;
    /// <summary>Seconds that a tip stays.</summary>
    public float mChangedNextTime = 5;

    float mTime;

    protected override IEnumerator? Start()
    {
        RefreshLoadingTip();
        return null;
    }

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
        if (mLoadingTipText.Exists())
            mLoadingTipText.Value = this.GetSystem<LaunchLocaleSystem>().GetLocaleContent(LaunchLoadingTipIndexAddCommand.CurrentKey);
        this.SendCommand(new LaunchLoadingTipIndexAddCommand());
    }
}

/// <summary>Goes on to the next tip.</summary>
public sealed class LaunchLoadingTipIndexAddCommand(int sumCount = 31) : Command
{
    const string StoredIndex = "LoadingTipIndex";

    readonly int mSumCount = sumCount;

    /// <summary>The key of the text whose turn it is.</summary>
    public static string CurrentKey => $"Loading_Tips{KeyValueSettings.Get(StoredIndex, 0) + 1:D3}";

    protected override void OnExecute() => KeyValueSettings.Set(StoredIndex, (KeyValueSettings.Get(StoredIndex, 0) + 1) % mSumCount);
}
