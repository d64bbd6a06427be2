namespace Casolet.Characters;

/// <summary>Controls the volunteer, who brings pets that the player can adopt.</summary>
public sealed class PetVolunteerCharacterController : CharacterController
{
    protected override CharacterFsmType FsmType => CharacterFsmType.RandomEvent;

    protected override void OnStart()
    {
        base.OnStart();
        this.SendCommand(new CharacterStartStateCommand(FsmType, CharacterName, CharacterState.Idle));
    }

    protected override void RegisterStates(Action<CharacterState, Action> onEnter)
    {
        onEnter(CharacterState.Idle, () => Play("ani_Stand_Idle", CharacterState.Show));
        onEnter(CharacterState.Show, () => Play("ani_Stand_Show", CharacterState.Idle));
    }

    void Play(string motion, CharacterState next) => Object.DelayAction(
        PlayAnimation(NpcState.Stand_F, motion, isLooping: false),
        () => this.SendCommand(new CharacterStartStateCommand(FsmType, CharacterName, next)));
}

/// <summary>A pet on the main page that the player can adopt. It disappears when it has been adopted.</summary>
public sealed class MainSceneRandomEventPetController : AbstractDataStagehandBehaviourController
{
    public StageObject? mPet;
    public GameCharacterName mPetName;
    public StageObject? mTalkIcon;
    public StageObject? mBubbleIcon;

    protected override void Created()
    {
        Show(true);
        mTalkIcon?.SetActive(false);
        this.RegisterEvent<MainSceneRandomEventPetUnlockEvent>(e => { if (e.CharacterName == mPetName) Show(false); }).DisposeWith(this);
    }

    void Show(bool isThere)
    {
        mPet?.SetActive(isThere);
        mBubbleIcon?.SetActive(isThere);
    }
}
