using Casolet.State;

namespace Casolet.Ui;

/// <summary>
/// Slides a page's buttons off the screen while the page loads or a popup is open. All buttons in a list, such as <see cref="left"/>, must have
/// the same position.
/// </summary>
public class CommonButtonAnimController : AbstractDataStagehandBehaviourController
{
    public const double SlideSeconds = .4;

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

    readonly List<(StageObject Button, Vector3 InitPos)> buttons = [];

    [DataIgnore]
    public BindableProperty<UIState> mShowPopupUIState { get; } = new(UIState.MoveOut);

    protected override void Start() => OnStart();

    protected virtual void OnStart()
    {
        MoveOffscreen();
        RegisterPopupEvents();
        this.RegisterEvent<FinishLoadingEvent>(_ => mShowPopupUIState.Value = UIState.MoveIn).DisposeWith(this);
    }

    protected override void Destroyed() => buttons.ForEach(static moved => Motions.KillAllOf(moved.Button));

    /// <summary>Moves a button to a new position, even if it is still moving to another one.</summary>
    public static Motion Slide(StageObject button, Vector3 position, double seconds = SlideSeconds, Ease ease = Ease.OutBack)
    {
        var id = $"{button.GetHashCode()}[Move]";
        Motions.Kill(id);
        return button.MoveLocalTo(position, seconds).With(ease).Named(id);
    }

    /// <summary>Stores the normal positions of the buttons, and moves them off the screen.</summary>
    protected void MoveOffscreen()
    {
        foreach (var (group, target) in ((List<StageObject>, Vector3)[])
            [(left, leftTargetPos), (right, rightTargetPos), (top, topTargetPos), (leftTop, leftTopTargetPos), (rightTop, rightTopTargetPos)])
        {
            buttons.AddRange(group.Select(button => (button, new Vector3(group[0].AnchoredPosition, 0))).ToArray());
            foreach (var button in group)
            {
                button.AnchoredPosition = new(target.X, target.Y);
                button.SaveCurrentLocalPositionExtension(target);
            }
        }
    }

    protected void RegisterPopupEvents()
    {
        mShowPopupUIState.Register(Slide).DisposeWith(this);
        this.RegisterEvent<UIMoveOutPopupShowEvent>(_ => mShowPopupUIState.Value = UIState.MoveOut).DisposeWith(this);
        this.RegisterEvent<UIMoveInPopupCloseEvent>(_ => mShowPopupUIState.Value = UIState.MoveIn).DisposeWith(this);
    }

    void Slide(UIState state)
    {
        foreach (var (button, initPos) in buttons)
            Slide(button, state == UIState.MoveIn ? initPos : button.GetSavedLocalPositionExtension());
    }
}
