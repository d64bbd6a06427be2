using System.Numerics;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Ui;

/// <summary>Whoever has asked for help wants to know whether the player really leaves.</summary>
public sealed class PopupExitTask : BasePopup
{
    public StageObject? mNpcPos;
    public StageObject? YesButton;
    public string mStandIdleAnimation = GameConst.IdleAnimName;

    StageObject? mNpc;

    [NotWired]
    public Action? YesCallback { get; set; }

    protected override void OnBeginShow()
    {
        base.OnBeginShow();
        mNpc = ResourceUtil.InstantiateDump($"Blueprints/DialogueNpc/{this.GetSystem<GameSystem>().MatchGameCharacterName}.blueprint", mNpcPos);
        if (mNpc == null)
            return;
        mNpc.LocalPosition = Vector3.Zero;
        mNpc.GetBelow<SkeletonGraphic>()?.Skeleton?.Animations.Play(mStandIdleAnimation, loops: true);
    }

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
