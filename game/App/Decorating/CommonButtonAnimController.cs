using System.Collections;
using System.Numerics;
using Casolet.Engine;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>
/// Slides a page's buttons off the screen while the page loads or a popup is open. All buttons in a list, such as <see cref="left"/>, must have
/// the same position.
/// </summary>
public class CommonButtonAnimController : AbstractDataStagehandBehaviourController
{
    const double SlideSeconds = .4;

    public List<StageObject> left = [];
    public List<StageObject> right = [];
    public List<StageObject> top = [];
    public List<StageObject> leftTop = [];
    public List<StageObject> rightTop = [];
    public Vector3 leftTargetPos;
    public Vector3 rightTargetPos;
    public Vector3 topTargetPos;
    public Vector3 leftTopTargetPos;
    public Vector3 rightTopTargetPos;

    (List<StageObject> Members, Vector3 InitPos)[] groups = [];

    [DataIgnore]
    public BindableProperty<UIState> mShowPopupUIState { get; } = new(UIState.MoveOut);

    protected override IEnumerator? Start()
    {
        OnStart();
        return null;
    }

    protected virtual void OnStart()
    {
        MoveOffscreen();
        RegisterPopupEvents();
        this.RegisterEvent<FinishLoadingEvent>(_ => mShowPopupUIState.Value = UIState.MoveIn).DisposeWith(this);
    }

    protected override void Destroyed()
    {
        foreach (var member in left.Concat(right).Concat(top).Concat(leftTop).Concat(rightTop))
            Motions.Kill(GetMotionId(member));
    }

    /// <summary>Stores the normal positions of the buttons, and moves them off the screen.</summary>
    protected void MoveOffscreen() => groups =
    [
        Group(left, leftTargetPos), Group(right, rightTargetPos), Group(top, topTargetPos),
        Group(leftTop, leftTopTargetPos), Group(rightTop, rightTopTargetPos),
    ];

    protected void RegisterPopupEvents()
    {
        mShowPopupUIState.Register(Slide).DisposeWith(this);
        this.RegisterEvent<UIMoveOutPopupShowEvent>(_ => mShowPopupUIState.Value = UIState.MoveOut).DisposeWith(this);
        this.RegisterEvent<UIMoveInPopupCloseEvent>(_ => mShowPopupUIState.Value = UIState.MoveIn).DisposeWith(this);
    }

    static (List<StageObject>, Vector3) Group(List<StageObject> members, Vector3 target)
    {
        var rest = members.Count > 0 ? new Vector3(members[0].AnchoredPosition, 0) : default;
        foreach (var member in members)
        {
            member.AnchoredPosition = new(target.X, target.Y);
            member.SaveCurrentLocalPositionExtension(target);
        }
        return (members, rest);
    }

    void Slide(UIState state)
    {
        foreach (var (members, initPos) in groups)
            foreach (var member in members)
            {
                Motions.Kill(GetMotionId(member));
                member.MoveLocalTo(state == UIState.MoveIn ? initPos : member.GetSavedLocalPositionExtension(), SlideSeconds)
                    .With(Ease.OutBack).Named(GetMotionId(member));
            }
    }

    static string GetMotionId(StageObject member) => $"{member.GetHashCode()}[Move]";
}
