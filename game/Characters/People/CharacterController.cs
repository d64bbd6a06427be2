using Casolet.Config;
using Casolet.Ui;

namespace Casolet.Characters;

/// <summary>How a character is shown: standing, seen from the front or the back, or lying.</summary>
public enum NpcState { Stand_F, Stand_B, Sleep }

/// <summary>
/// Controls a character in the scene and plays the animation of its current state. Derived classes define
/// the animations and the reactions to taps and drags.
/// </summary>
public abstract class CharacterController : BaseController
{
    public GameCharacterName CharacterName;

    public SkeletonRenderer front = null!;
    public SkeletonRenderer? back;
    public SkeletonRenderer? lying;

    /// <summary>Icon above the head of a visitor who asks the player to furnish a room.</summary>
    public StageObject? mTalkIcon;

    /// <summary>Icon above the head of a visitor who has a gift for the player.</summary>
    public StageObject? mBubbleIcon;

    readonly Dictionary<string, DialogueSelector> mDialogueCongfigs = [];

    protected PathFollower? mPathFollower { get; private set; }

    protected abstract CharacterFsmType FsmType { get; }

    protected AbstractCharacterState? mCharacterState { get; private set; }

    protected NpcState mNpcState { get; private set; }

    /// <summary>Whether the character was mirrored at its last step.</summary>
    protected bool mIsXFlip { get; private set; }

    protected override void OnStart()
    {
        mPathFollower = Object.Get<PathFollower>();
        mTalkIcon?.SetActive(false);
        mBubbleIcon?.SetActive(false);
        mCharacterState = this.GetSystem<CharacterFsmSystem>().GetCharacterState(FsmType, CharacterName);
        if (mCharacterState == null)
            this.LogError($"CharacterState == null,CharacterName = {CharacterName}");
        else
        {
            mCharacterState.Fsm.OnEnter(CharacterState.None, () => this.LogInformation("进入None状态"));
            RegisterStates(mCharacterState.Fsm.OnEnter);
        }
        this.RegisterEvent<CharacterStopWalkEvent>(e => { if (e.CharacterName == CharacterName) StopWalk(); }).DisposeWith(this);
    }

    protected override void Destroyed() => this.SendCommand(new CharacterFsmStateClearCommand(FsmType, CharacterName));

    protected virtual void StopWalk()
    {
        mPathFollower?.Reset();
        Do(CharacterState.Idle);
    }

    /// <summary>Whether a looping animation that is already playing continues instead of starting again.</summary>
    protected virtual bool ContinuesLoops => false;

    /// <summary>Registers an action for each state that the character supports. Other states can't be entered.</summary>
    protected abstract void RegisterStates(Action<CharacterState, Action> onEnter);

    /// <summary>Shows the character from the given side and plays an animation from its start.</summary>
    /// <returns>Duration of the animation in seconds; 0 if the character doesn't have this view or animation.</returns>
    protected float PlayAnimation(NpcState side, string animationName, bool isLooping = true, bool isMirrored = false)
    {
        if (side switch { NpcState.Stand_B => back, NpcState.Sleep => lying, _ => front } is not { } shown)
            return 0;
        mNpcState = side;
        foreach (var figure in (ReadOnlySpan<SkeletonRenderer?>)[front, back, lying])
            figure?.Object.SetActive(figure == shown);
        SetMirrored(shown, isMirrored);
        if (shown.Skeleton is not { } skeleton || skeleton.Data.FindAnimation(animationName) == null)
            return 0;
        if (!isLooping || !ContinuesLoops || !skeleton.IsPlaying(animationName))
            skeleton.Animations.Play(animationName, isLooping);
        return skeleton.GetAnimationDuration(animationName);
    }

    protected string GetPlayingAnimationName() => front.Skeleton?.GetPlayingName() ?? "";

    /// <summary>Turns the character towards the next point of its path. It shows its back while walking up the screen.</summary>
    protected void ChangeWalkCharacterState(Vector3 current, Vector3 next)
    {
        var (x, y) = (next.X - current.X, next.Y - current.Y);
        mIsXFlip = x * y < 0;
        PlayAnimation(y > 0 || y == 0 && x > 0 ? NpcState.Stand_B : NpcState.Stand_F, "ani_Stand_Walk", isMirrored: mIsXFlip);
    }

    protected void Do(CharacterState state) => this.SendCommand(new CharacterChangeStateCommand(FsmType, CharacterName, state));

    protected void EnterRandomState() => this.SendCommand(new CharacterRandomStateOnGroundCommand(FsmType, CharacterName));

    /// <summary>Returns the id of the next dialogue for a situation such as "Main_Role_Shower" (taking a shower). Empty if there is none.</summary>
    protected string GetGroupId(string? key)
    {
        if (string.IsNullOrEmpty(key))
            return "";
        if (!mDialogueCongfigs.TryGetValue(key, out var talks))
        {
            if (DialogueConfigTemplateByte.Instance?.Tem(key) is not { } row)
                return "";
            mDialogueCongfigs[key] = talks = new(row.GroupId, row.IsRandom && !DeveloperPanel.ShowsDialoguesInTurn);
        }
        return talks.Next();
    }

    /// <summary>Reports to analytics that the player has tapped, dragged or talked to the character.</summary>
    protected void Report(CharacterAction behavior, InteractType? interaction = null, int itemKey = 0) => this.Report(new InteractBvEvent(
        Behavior: behavior,
        CharacterName: $"{CharacterName}",
        InteractId: interaction is { } kind ? $"{(int)kind}" : "",
        ItemId: itemKey == 0 ? "" : $"{itemKey}"));

    protected static void SetMirrored(SkeletonRenderer? figure, bool isMirrored)
    {
        if (figure == null)
            return;
        var scale = figure.Object.LocalScale;
        figure.Object.LocalScale = scale with { X = isMirrored ? -Math.Abs(scale.X) : Math.Abs(scale.X) };
    }
}
