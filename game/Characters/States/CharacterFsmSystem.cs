using Casolet.Engine;
using Casolet.Progression;
using Casolet.State;

namespace Casolet.Characters;

/// <summary>What all characters are doing, and when those at home begin something else. The page's figures join in when they appear.</summary>
public sealed class CharacterFsmSystem : AbstractSystem
{
    const float IdleSeconds = 3;

    readonly Dictionary<GameCharacterName, AbstractCharacterState> mCharacterStatesDic = [];
    readonly Dictionary<GameCharacterName, AbstractCharacterState> mRandomEventCharacterStatesDic = [];

    /// <summary>For how many seconds each one shows what it has begun.</summary>
    readonly Dictionary<GameCharacterName, float> mCharacterStatesTimeDic = [];

    // Of all pets only every second one that has waited long enough begins something: else they would never rest.
    bool mIsPlayPetAnimation;

    /// <summary>How long each one has been doing what it does.</summary>
    public Dictionary<GameCharacterName, AdvanceTime> MainSceneCharacterTimeStampDic { get; } = [];

    protected override void OnInit() => ResetCharacter();

    /// <summary>A new page has begun: nobody does anything until its figure is there.</summary>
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
            mCharacterStatesTimeDic[name] = GameSystem.IsPet(name) ? Between(5, 9) : Between(8, 11);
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

    /// <summary>One frame of the main page.</summary>
    public void Update() => OnMainSceneNotOperationTime(Clock.Delta);

    internal void OnMainSceneNotOperationTime(float seconds)
    {
        foreach (var (name, time) in MainSceneCharacterTimeStampDic)
        {
            var doing = mCharacterStatesDic[name].Fsm;
            if (doing.Current == CharacterState.Idle)
            {
                if (IsOver(time, seconds, IdleSeconds))
                    EndIdle(name);
            }
            else if (IsShow(name, doing.Current) && IsOver(time, seconds, mCharacterStatesTimeDic[name]))
                doing.Change(CharacterState.Idle);
        }
    }

    void EndIdle(GameCharacterName name)
    {
        if (!GameSystem.IsPet(name) || mIsPlayPetAnimation)
            this.SendEvent(new CharacterChangeStateEvent(name, CharacterFsmType.Room));
        if (GameSystem.IsPet(name))
            mIsPlayPetAnimation = !mIsPlayPetAnimation;
    }

    static bool IsOver(AdvanceTime time, float seconds, float limit)
    {
        time.AddSeconds(seconds);
        if (time.Time < limit)
            return false;
        time.Reset();
        return true;
    }

    // What ends by itself. Walking, sitting or sleeping doesn't.
    static bool IsShow(GameCharacterName name, CharacterState state) => GameSystem.IsPet(name)
        ? state is CharacterState.Show001 or CharacterState.Show002 or CharacterState.Happy
        : state is CharacterState.Singing or CharacterState.Happy or CharacterState.Dancing or CharacterState.Sigh or CharacterState.Sweety
            or CharacterState.Task or CharacterState.Loading or CharacterState.Fashion;

    static float Between(float least, float most) => least + (most - least) * Random.Shared.NextSingle();
}
