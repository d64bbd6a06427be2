using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Characters;

/// <summary>Base class for characters that live in the player's home. The player can drag them onto furniture.</summary>
public abstract class ResidentController : CharacterController
{
    protected SkeletonPutItemController mSkeletonPutItemController { get; private set; } = null!;

    protected sealed override CharacterFsmType FsmType => CharacterFsmType.Room;

    protected PutItem Item => mSkeletonPutItemController.Item;

    bool IsResting => mCharacterState?.Fsm.Current is CharacterState.Sitting or CharacterState.Sleeping or CharacterState.Bathing;

    protected override void OnStart()
    {
        mSkeletonPutItemController = Object.Get<SkeletonPutItemController>()!;
        CharacterName = mSkeletonPutItemController.CharacterName;
        base.OnStart();
        this.RegisterEvent<Collider2dClickEvent>(e =>
        {
            if (IsPartOfThisCharacter(e.stageObject) && !this.GetSystem<GameSystem>().Page.IsForDecorating)
                OnClick();
        }).DisposeWith(this);
        this.RegisterEvent<Collider2dBeginDragEvent>(e =>
        {
            if (IsPartOfThisCharacter(e.stageObject) && mSkeletonPutItemController.IsDragged)
                OnBeginDrag();
        }).DisposeWith(this);
        this.RegisterEvent<Collider2dEndDragEvent>(e =>
        {
            if (IsPartOfThisCharacter(e.stageObject) && mCharacterState?.Fsm.Current == CharacterState.Dragged)
                OnPutDown();
        }).DisposeWith(this);
        this.RegisterEvent<CharacterSitEvent>(e => StartResting(e.CharacterName, e.ItemKey, CharacterState.Sitting)).DisposeWith(this);
        this.RegisterEvent<CharacterSleepEvent>(e => StartResting(e.CharacterName, e.ItemKey, CharacterState.Sleeping)).DisposeWith(this);
        this.RegisterEvent<CharacterDegreeChangedEvent>(e =>
        {
            if (e.CharacterName == CharacterName)
                Turn(e.Degree);
        }).DisposeWith(this);
        Item.Changed += OnSeatChanged;
        this.SendCommand(new CharacterStartStateCommand(FsmType, CharacterName, CharacterState.None));
        // Pets start on a seat if there was no room on the floor.
        if (Item.Parent is { } seat)
        {
            Do(GetSeatState(seat.Record.BelongTab));
            RotateWithSeat();
        }
        else
            Begin();
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        if (mSkeletonPutItemController.Exists())
            Item.Changed -= OnSeatChanged;
    }

    /// <summary>Enters the first state after the character has appeared.</summary>
    protected virtual void Begin() => EnterRandomState();

    /// <summary>Key of the dialogues that fit the character's current state. Null if the character has nothing to say.</summary>
    protected abstract string? DialogueKey { get; }

    protected abstract void Talk(string groupKey);

    /// <summary>Returns the state that the character enters on a seat, for example sleeping on a bed.</summary>
    protected abstract CharacterState GetSeatState(string? belongTab);

    protected virtual void OnClick()
    {
        Report(CharacterAction.Tap);
        if (GetGroupId(DialogueKey) is { Length: > 0 } talk)
            Talk(talk);
    }

    protected virtual void OnBeginDrag()
    {
        Do(CharacterState.Dragged);
        this.GetSystem<UndoSystem>().UndoCommand($"{CharacterName}");
    }

    // Called after the page has put the dragged character down, or moved it back to its old place.
    protected virtual void OnPutDown()
    {
        if (Item.Parent is not { } seat)
        {
            Report(CharacterAction.Interact, InteractType.Drag);
            EnterRandomState();
            return;
        }
        var itemKey = seat.Record.ConfigKey;
        switch (GetSeatState(seat.Record.BelongTab))
        {
            case CharacterState.Sitting:
                this.SendCommand(new CharacterSitCommand(CharacterName, itemKey));
                break;
            case CharacterState.Sleeping:
                this.SendCommand(new CharacterSleepCommand(CharacterName, itemKey));
                break;
            case var state:
                StartResting(CharacterName, itemKey, state);
                break;
        }
    }

    void StartResting(GameCharacterName who, int itemKey, CharacterState state)
    {
        if (who != CharacterName)
            return;
        if (mCharacterState?.Fsm.Current == CharacterState.Walk)
            StopWalk();
        Report(CharacterAction.Interact, InteractType.Drag, itemKey);
        Do(state);
        RotateWithSeat();
    }

    void OnSeatChanged()
    {
        // Undo can move a character from or to a seat without a drag event.
        if (Item.IsPlaced && IsResting == (Item.Parent == null) && mCharacterState?.Fsm.Current != CharacterState.Dragged)
        {
            if (Item.Parent == null)
                EnterRandomState();
            else
                OnPutDown();
            mSkeletonPutItemController.RefreshPolygonCollider2D();
        }
        RotateWithSeat();
    }

    void RotateWithSeat()
    {
        if (Item.Parent is { } seat)
            this.SendCommand(new CharacterDegreeChangedCommand(CharacterName, Item.Place.Degree, seat.Asset.IsBackSpriteDiffWithFrontSprite,
                seat.Record.BelongTab == "Chair" ? CharacterOnSomethingType.Chair : CharacterOnSomethingType.Bed));
    }

    // The animations are drawn for seats that face the lower left. On seats that face the lower right, mirror the character.
    void Turn(Degree degree)
    {
        var isMirrored = degree is Degree.Ninety or Degree.TwoSeventy;
        SetMirrored(front, isMirrored);
        SetMirrored(lying, isMirrored);
    }

    bool IsPartOfThisCharacter(StageObject touched) => touched.GetInParents<SkeletonPutItemController>() == mSkeletonPutItemController;
}
