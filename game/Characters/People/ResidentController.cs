using Casolet.Engine;
using Casolet.Rooms;
using Casolet.Ui;

namespace Casolet.Characters;

/// <summary>Steers somebody who lives here, and can be carried from the sofa to the bed.</summary>
public abstract class ResidentController : CharacterController
{
    protected const int Tapped = 1, Done = 2;

    protected SkeletonPutItemController mSkeletonPutItemController { get; private set; } = null!;

    protected sealed override CharacterFsmType FsmType => CharacterFsmType.Room;

    protected PutItem Item => mSkeletonPutItemController.Item;

    protected override void OnStart()
    {
        mSkeletonPutItemController = Object.Get<SkeletonPutItemController>()!;
        CharacterName = mSkeletonPutItemController.CharacterName;
        base.OnStart();
        this.RegisterEvent<Collider2dClickEvent>(e =>
        {
            if (IsMine(e.stageObject))
                OnClick();
        }).EndWith(this);
        this.RegisterEvent<Collider2dBeginDragEvent>(e =>
        {
            if (IsMine(e.stageObject) && mSkeletonPutItemController.IsDragged)
                OnBeginDrag();
        }).EndWith(this);
        this.RegisterEvent<Collider2dEndDragEvent>(e =>
        {
            if (IsMine(e.stageObject) && mCharacterState?.Fsm.Current == CharacterState.Dragged)
                OnEndDrag();
        }).EndWith(this);
        Item.Changed += TurnWithSeat;
        this.SendCommand(new CharacterStartStateCommand(FsmType, CharacterName, CharacterState.None));
        Begin();
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        if (mSkeletonPutItemController.Exists())
            Item.Changed -= TurnWithSeat;
    }

    /// <summary>What it does first.</summary>
    protected virtual void Begin() => DoAnything();

    /// <summary>What it talks about now; null for nothing.</summary>
    protected abstract string? TalkKey { get; }

    protected abstract void Talk(string groupKey);

    /// <summary>What it does on a seat, by what that is.</summary>
    protected abstract CharacterState StateOn(string? belongTab);

    protected virtual void OnClick()
    {
        Report(Tapped);
        if (GetGroupId(TalkKey) is not { Length: > 0 } talk)
            return;
        Report(Done, InteractType.Click);
        Talk(talk);
    }

    protected virtual void OnBeginDrag()
    {
        Do(CharacterState.Dragged);
        this.GetSystem<UndoSystem>().UndoCommand($"{CharacterName}");
    }

    // The page has put it down already, or let it glide home.
    protected virtual void OnEndDrag()
    {
        if (Item.Parent is { } seat)
        {
            Report(Done, InteractType.Drag, seat.Record.ConfigKey);
            Do(StateOn(seat.Record.BelongTab));
            TurnWithSeat();
            return;
        }
        Report(Done, InteractType.Drag);
        DoAnything();
    }

    // Sitting and lying figures are drawn for seats that look to the lower left.
    void TurnWithSeat()
    {
        if (Item.Parent == null)
            return;
        var isMirrored = Item.Place.Degree is Degree.Ninety or Degree.TwoSeventy;
        Mirror(front, isMirrored);
        Mirror(lying, isMirrored);
    }

    bool IsMine(StageObject touched) => touched.GetAbove<SkeletonPutItemController>() == mSkeletonPutItemController;
}
