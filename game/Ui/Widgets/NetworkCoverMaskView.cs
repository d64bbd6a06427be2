using Casolet.Engine;

namespace Casolet.Ui;

/// <summary>Something waits for the network: nothing can be pressed until <see cref="HideCoverMask"/> was sent as often.</summary>
/// <param name="ShowWaitingIcon">Show that one waits, if it takes long.</param>
public readonly record struct ShowCoverMask(bool ShowWaitingIcon);

public readonly record struct HideCoverMask;

/// <summary>Keeps all taps away while somebody waits for the network. Only a long wait is seen.</summary>
public sealed class NetworkCoverMaskView : BaseStagehandBehaviourController
{
    const float Patience = 2;

    /// <summary>Takes the taps.</summary>
    public StageObject? overMask;
    public StageObject? waitingAni;

    /// <summary>Dims the page while that is seen.</summary>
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
            Object.DelayAction(Patience, () => ShowWaiting(_isShow));
    }

    public void HideView()
    {
        _showTimes = Math.Max(_showTimes - 1, 0);
        if (_showTimes == 0)
            Hide();
    }

    protected override void Created()
    {
        this.RegisterEvent<ShowCoverMask>(e => ShowView(e.ShowWaitingIcon)).EndWith(this);
        this.RegisterEvent<HideCoverMask>(_ => HideView()).EndWith(this);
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
        ShowWaiting(false);
        overMask?.SetActive(false);
    }

    void ShowWaiting(bool isSeen)
    {
        overMaskBg?.SetActive(isSeen);
        waitingAni?.SetActive(isSeen);
    }
}
