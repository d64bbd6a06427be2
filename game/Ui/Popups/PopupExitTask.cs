namespace Casolet.Ui;

/// <summary>Asks whether the player really wants to leave a friend's room unfinished.</summary>
public sealed class PopupExitTask : BasePopup
{
    public StageObject? mNpcPos;
    public StageObject? YesButton;
    public string mStandIdleAnimation = GameConst.IdleAnimName;

    [DataIgnore]
    public Action? YesCallback { get; set; }

    protected override void OnBeginShow() => this.SendCommand(new ShowFriendCommand(mNpcPos, mStandIdleAnimation));

    protected override void OnShowComplete()
    {
        base.OnShowComplete();
        YesButton?.OnUpOnceClick((_, _) =>
        {
            Close(CloseSound);
            YesCallback?.Invoke();
        });
    }
}
