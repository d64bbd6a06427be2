using Casolet.Progression;

namespace Casolet.Characters;

/// <summary>Controls one of the player's two characters on the main page.</summary>
public sealed class MainCharacterController : ResidentController
{
    static readonly string[] sitAnimations = ["ani_Sit_Play", "ani_Sit_Idle", "ani_Sit_Book"];
    static readonly string[] poses = ["ani_Fashion001", "ani_Fashion002"];

    protected override bool ContinuesLoops => true;

    bool IsPlayer => CharacterName == GameCharacterName.Main;

    protected override string? DialogueKey => mCharacterState?.Fsm.Current switch
    {
        null or CharacterState.None or CharacterState.Dragged => null,
        CharacterState.Sleeping => IsPlayer ? "Main_Role_Bed_Sleep" : "Main_RoleB_Bed_Sleep",
        CharacterState.Bathing => IsPlayer ? "Main_Role_Shower" : "Main_RoleB_Shower",
        CharacterState.Sitting => IsPlayer ? $"Main_Role_{GetPlayingAnimationName().Replace("ani_", "")}" : "Main_RoleB_Sit",
        _ when !IsPlayer => "Main_RoleB_Stand",
        CharacterState.Singing => "Main_Role_Stand_Sing",
        CharacterState.Dancing => "Main_Role_Stand_Dance",
        CharacterState.Loading or CharacterState.Sigh => "Main_Role_Stand_Sign",
        CharacterState.Fashion => "Main_Role_Stand_Happy",
        { } state => $"Main_Role_Stand_{state}",
    };

    protected override void OnStart()
    {
        base.OnStart();
        if (!IsPlayer)
            return;
        if (mSkeletonPutItemController.GuidePosition is { } head)
            this.GetSystem<GuideSystem>().RegisterGuideTarget("MainGuidePosition", head);
        if (mSkeletonPutItemController.bubbleIconRenderer is { } bubble)
            this.GetSystem<GuideSystem>().RegisterGuideTarget("MainBubbleIcon", bubble.Object);
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        if (!IsPlayer)
            return;
        this.GetSystem<GuideSystem>().UnRegisterGuideTarget("MainGuidePosition");
        this.GetSystem<GuideSystem>().UnRegisterGuideTarget("MainBubbleIcon");
    }

    protected override void RegisterStates(Action<CharacterState, Action> onEnter)
    {
        foreach (var (state, motion) in ((CharacterState, string)[])[
            (CharacterState.Idle, "ani_Stand_Idle"), (CharacterState.Singing, "ani_Stand_Sing"), (CharacterState.Sweety, "ani_Stand_Sweety"),
            (CharacterState.Happy, "ani_Stand_Happy"), (CharacterState.Dancing, "ani_Stand_Dance"), (CharacterState.Task, "ani_Stand_Task"),
            (CharacterState.Dragged, "ani_Drag"), (CharacterState.Loading, "ani_Loading"), (CharacterState.Bathing, "ani_Shower")])
            onEnter(state, () => PlayAnimation(NpcState.Stand_F, motion));
        onEnter(CharacterState.Walk, StartWalk);
        onEnter(CharacterState.Sleeping, () => PlayAnimation(NpcState.Sleep, "ani_Bed_Sleep"));
        onEnter(CharacterState.Fashion, () => PlayAnimation(NpcState.Stand_F, poses[Random.Shared.Next(poses.Length)]));
        onEnter(CharacterState.Sitting, () => PlayAnimation(NpcState.Stand_F, sitAnimations[Random.Shared.Next(sitAnimations.Length)]));
    }

    // Until the decorating tutorial is finished, the character greets the player and doesn't walk.
    protected override void Begin()
    {
        if (this.GetSystem<GuideSystem>().IsFinishedMainSceneToCasoletGuide())
            base.Begin();
        else
            Do(IsPlayer ? CharacterState.Happy : CharacterState.Sweety);
    }

    protected override CharacterState GetSeatState(string? belongTab) => belongTab switch
    {
        "Bed" or "PetObj" => CharacterState.Sleeping,
        "Bath" => CharacterState.Bathing,
        _ => CharacterState.Sitting,
    };

    protected override void Talk(string groupKey)
    {
        if (!IsPlayer)
            this.SendCommand(new DailyTaskCommand(TaskType.ResidentDialogue));
        Report(CharacterAction.Interact, InteractType.Click);
        this.SendCommand(new DialogueShowCommand(groupKey, IsPlayer ? DialoguePositionType.Right : DialoguePositionType.Left));
    }

    protected override void OnClick()
    {
        this.SendCommand(new CharacterMainSceneAdvanceTimeResetCommand(CharacterName));
        SoundManager.ExecuteEvent("SFX_Common_UI_Bounce");
        base.OnClick();
    }

    protected override void OnBeginDrag()
    {
        mPathFollower?.Reset();
        base.OnBeginDrag();
    }

    protected override void OnPutDown()
    {
        this.SendCommand(new CharacterMainSceneAdvanceTimeResetCommand(CharacterName));
        base.OnPutDown();
    }

    // Stops the character and puts it back on a single cell. A walking character occupies two.
    protected override void StopWalk()
    {
        if (mCharacterState?.Fsm.Current == CharacterState.Walk && !Item.IsSeated)
        {
            Item.Lift();
            Item.ReturnToLastPlace();
        }
        base.StopWalk();
    }

    void StartWalk()
    {
        var way = this.GetSystem<FindPathSystem>().GetPath(CharacterName);
        if (way.Count < 2 || !Item.TryBeginWalkingStep(way[1].cellIndex))
        {
            EnterRandomState();
            return;
        }
        RecordStepForUndo(way[1]);
        ChangeWalkCharacterState(way[0].pos, way[1].pos);
        mPathFollower!.mOnGridChangedAction = TryContinueWalk;
        mPathFollower.mOnPathCompleteAction = OnPathCompleted;
        mPathFollower.SetPath(way[1..]);
    }

    bool TryContinueWalk(PathInfo current, PathInfo next)
    {
        Item.EndWalkingStep(current.cellIndex);
        if (!Item.TryBeginWalkingStep(next.cellIndex))
            return false;
        RecordStepForUndo(next);
        ChangeWalkCharacterState(current.pos, next.pos);
        return true;
    }

    void OnPathCompleted(PathInfo last)
    {
        this.GetSystem<UndoSystem>().UndoCommand($"{CharacterName}");
        Item.EndWalkingStep(last.cellIndex);
        Do(CharacterState.Idle);
    }

    void RecordStepForUndo(PathInfo next)
    {
        var (steps, name) = (this.GetSystem<UndoSystem>(), $"{CharacterName}");
        steps.UndoCommand(name);
        steps.PushCommand(name, new PutItemUndoCommand(next.cellIndex));
    }
}
