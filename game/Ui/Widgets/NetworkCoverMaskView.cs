namespace Casolet.Ui;

/// <summary>Raised when a network request starts. Blocks all input until a <see cref="HideCoverMask"/> is raised for each request.</summary>
/// <param name="ShowWaitingIcon">Whether to show a waiting icon if the request takes longer than two seconds.</param>
public readonly record struct ShowCoverMask(bool ShowWaitingIcon);

public readonly record struct HideCoverMask;

/// <summary>Blocks all input during network requests. Becomes visible only if a request takes longer than two seconds.</summary>
public sealed class NetworkCoverMaskView : BaseStagehandBehaviourController
{
    const float WaitingIconDelaySeconds = 2;

    /// <summary>An invisible object that covers the page and intercepts all input.</summary>
    public StageObject? overMask;
    public StageObject? waitingAni;

    /// <summary>Dims the page while the waiting icon is visible.</summary>
    public StageObject? overMaskBg;

    int _showTimes;
    bool _isShow;

    public static NetworkCoverMaskView? Init(StageObject? parent) =>
        parent.Exists() ? ResourceUtil.InstantiateDump("Blueprints/Common/NetworkCoverMask.blueprint", parent)?.Get<NetworkCoverMaskView>() : null;

    public void ShowView(bool showWaitingIcon)
    {
        _showTimes++;
        if (_isShow)
            return;
        _isShow = true;
        overMask?.SetActive(true);
        if (showWaitingIcon)
            Object.DelayAction(WaitingIconDelaySeconds, () => SetWaitingIconVisible(_isShow));
    }

    public void HideView()
    {
        _showTimes = Math.Max(_showTimes - 1, 0);
        if (_showTimes == 0)
            Hide();
    }

    protected override void Created()
    {
        this.RegisterEvent<ShowCoverMask>(e => ShowView(e.ShowWaitingIcon)).DisposeWith(this);
        this.RegisterEvent<HideCoverMask>(_ => HideView()).DisposeWith(this);
        if (Object.Get<Canvas>() == null)
        {
            var canvas = Object.Add<Canvas>();
            (canvas.OverridesSorting, canvas.SortingLayer) = (true, "Loading");
        }
        Hide();
    }

    void Hide()
    {
        _isShow = false;
        SetWaitingIconVisible(false);
        overMask?.SetActive(false);
    }

    void SetWaitingIconVisible(bool isSeen)
    {
        overMaskBg?.SetActive(isSeen);
        waitingAni?.SetActive(isSeen);
    }
}
