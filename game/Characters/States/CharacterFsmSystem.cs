using Casolet.Progression;
using Casolet.State;

namespace Casolet.Characters;

/// <summary>The state machines of all characters, and the timers that make the characters in the player's home change their state.</summary>
public sealed class CharacterFsmSystem : AbstractSystem
{
    const float IdleSeconds = 3;

    readonly Dictionary<GameCharacterName, AbstractCharacterState> mCharacterStatesDic = [];
    readonly Dictionary<GameCharacterName, AbstractCharacterState> mRandomEventCharacterStatesDic = [];

    /// <summary>How long each character plays an animation before it returns to idle, in seconds.</summary>
    readonly Dictionary<GameCharacterName, float> mCharacterStatesTimeDic = [];

    // Whether the next animation of a pet is played. Every second one is skipped.
    bool mIsPlayPetAnimation;

    /// <summary>Time that each character has spent in its current state.</summary>
    public Dictionary<GameCharacterName, AdvanceTime> MainSceneCharacterTimeStampDic { get; } = [];

    protected override void OnInit() => ResetCharacter();

    public void ResetCharacter()
    {
        mIsPlayPetAnimation = true;
        mCharacterStatesDic.Clear();
        mCharacterStatesDic[GameCharacterName.Main] = new MainCharacterState();
        mCharacterStatesDic[GameCharacterName.Follower] = new MainCharacterState();
        foreach (var pet in GameConst.PetList)
            mCharacterStatesDic[pet] = new PetCharacterState();
        mCharacterStatesTimeDic.Clear();
        MainSceneCharacterTimeStampDic.Clear();
        foreach (var name in mCharacterStatesDic.Keys)
        {
            mCharacterStatesTimeDic[name] = GameSystem.IsPet(name) ? RandomBetween(5, 9) : RandomBetween(8, 11);
            MainSceneCharacterTimeStampDic[name] = new();
        }
        mRandomEventCharacterStatesDic.Clear();
        foreach (var name in GameConst.NpcList)
            mRandomEventCharacterStatesDic[name] = new RandomEventCharacterState();
        mRandomEventCharacterStatesDic[GameCharacterName.Npc_PetVolunteer] = new PetVolunteerCharacterState();
        foreach (var pet in this.GetModel<MainRunTimeModel>().MainSceneGetPetList)
            mRandomEventCharacterStatesDic[pet] = new RandomEventCharacterState();
    }

    public AbstractCharacterState? GetCharacterState(CharacterFsmType characterFsmType, GameCharacterName characterName) => characterFsmType switch
    {
        CharacterFsmType.Room => mCharacterStatesDic.GetValueOrDefault(characterName),
        CharacterFsmType.RandomEvent => mRandomEventCharacterStatesDic.GetValueOrDefault(characterName),
        _ => throw new ArgumentOutOfRangeException(nameof(characterFsmType), characterFsmType, null),
    };

    /// <summary>Lets the characters start and end activities over time. Called in every frame.</summary>
    public void Update() => OnMainSceneNotOperationTime(Clock.Delta);

    internal void OnMainSceneNotOperationTime(float seconds)
    {
        foreach (var (name, time) in MainSceneCharacterTimeStampDic)
        {
            var doing = mCharacterStatesDic[name].Fsm;
            if (doing.Current == CharacterState.Idle)
            {
                if (AdvanceTimer(time, seconds, IdleSeconds))
                    OnIdleTimeElapsed(name);
            }
            else if (IsShow(name, doing.Current) && AdvanceTimer(time, seconds, mCharacterStatesTimeDic[name]))
                doing.Change(CharacterState.Idle);
        }
    }

    void OnIdleTimeElapsed(GameCharacterName name)
    {
        if (!GameSystem.IsPet(name) || mIsPlayPetAnimation)
            this.SendEvent(new CharacterChangeStateEvent(name, CharacterFsmType.Room));
        if (GameSystem.IsPet(name))
            mIsPlayPetAnimation = !mIsPlayPetAnimation;
    }

    static bool AdvanceTimer(AdvanceTime time, float seconds, float limit)
    {
        time.AddSeconds(seconds);
        if (time.Time < limit)
            return false;
        time.Reset();
        return true;
    }

    // Whether the state ends automatically after some time. Not the case for walking, sitting and sleeping.
    static bool IsShow(GameCharacterName name, CharacterState state) => GameSystem.IsPet(name)
        ? state is CharacterState.Show001 or CharacterState.Show002 or CharacterState.Happy
        : state is CharacterState.Singing or CharacterState.Happy or CharacterState.Dancing or CharacterState.Sigh or CharacterState.Sweety
            or CharacterState.Task or CharacterState.Loading or CharacterState.Fashion;

    static float RandomBetween(float min, float max) => min + (max - min) * Random.Shared.NextSingle();
}
