using Casolet.Catalogue;
using Casolet.Decor;
using Casolet.Engine;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.App;

// The two guides that show how a room is furnished.
public sealed partial class P003Casolet
{
    const int MovingBox = 103002, Armchair = 103036, Bench = 103573, Pouf = 104050;

    /// <summary>Until a list that has just been opened stands.</summary>
    const float ListDelay = .1f;

    /// <summary>The last moving box, and the armchair that comes instead.</summary>
    SpriteRendererPutItemController? guidOneItem, guidTwoItem;

    GuideSystem Guides => this.GetSystem<GuideSystem>();

    bool IsPlainVisit => this.GetSystem<GameSystem>().EnterSceneSource == EnterSceneSource.None;

    /// <summary>Only on a plain visit: whoever furnishes for others knows how.</summary>
    void CheckGuide()
    {
        this.CheckContestGuide();
        if (!IsPlainVisit)
            return;
        if (Guides.IsGuideFinished(GuideType.CasoletGuideOne))
        {
            if (!Guides.IsGuideFinished(GuideType.CasoletGuideTwo) && WayToSecondRoom is { IsActiveInTree: true })
                this.SendCommand(new GuideStartCommand(GuideType.CasoletGuideTwo, 0));
            return;
        }
        this.RegisterEvent<GuideDropEvent>(_ =>
        {
            if (Guides.IsGuideFinished(GuideType.CasoletGuideOne))
                KeepRoom();
        }).EndWith(this);
        guidOneItem = Find(MovingBox);
        // Whoever has cleared it away before knows the way.
        if (guidOneItem == null || !this.SendCommand(new GuideStartCommand(GuideType.CasoletGuideOne, 0)))
            this.SendCommand(new GuideFinishedCommand(GuideType.CasoletGuideOne));
    }

    StageObject? WayToSecondRoom => Decor.GetRoom(GameConst.DefaultSelectRoomKey).nextRoomBtn;

    protected override void OnGuideStepUpdateEvent(GuideStepUpdateEvent e)
    {
        switch (e.Type, e.StepId)
        {
            case (GuideType.CasoletGuideTwo, 2):
                PointAt(e.Type, WayToSecondRoom, 1.1f);
                break;
            case (GuideType.CasoletGuideOne, 2):
                PointAt(e.Type, 1.3f, () => guidOneItem.Exists() ? OnInterface(new((guidOneItem.worldTop + guidOneItem.worldBottom) / 2, 0)) : null);
                break;
            case (GuideType.CasoletGuideOne, 3):
                PointAt(e.Type, guidOneItem?.Buttons.deleteBtn, .55f);
                break;
            case (GuideType.CasoletGuideOne, 5):
                PointAtCell(e.Type, Armchair);
                break;
            case (GuideType.CasoletGuideOne, 6):
                PointAt(e.Type, guidTwoItem?.Buttons.rotateBtn, .55f);
                break;
            case (GuideType.CasoletGuideOne, 8):
                this.SendEvent(new SetTabAtActivity(DecorTabs.Chairs));
                PointAt(e.Type, this.SendQuery(new DecorGetTabGuidPosQuery()), .55f);
                break;
            case (GuideType.CasoletGuideOne, 9):
                this.SendCommand(new TabUIChangeCommand(DecorTabs.Chairs));
                PointAtCell(e.Type, Bench);
                break;
            case (GuideType.CasoletGuideOne or GuideType.CasoletGuideTwo or GuideType.FirstEnterContest, _):
                this.SendCommand(new GuideUpdateMaskTargetCommand(e.Type));
                break;
        }
    }

    protected override void OnGuideClickEvent(GuideClickEvent e)
    {
        switch (e.Type, e.StepId)
        {
            case (GuideType.CasoletGuideTwo, 2):
                this.SendCommand(new ChangeRoomCommand("Room2", canMove: true));
                break;
            case (GuideType.CasoletGuideOne, 2) when guidOneItem.Exists():
                this.SendCommand(new SetNowSelectItemCommand(guidOneItem));
                break;
            case (GuideType.CasoletGuideOne, 3) when guidOneItem.Exists():
                this.SendCommand(new DeletePutItemCommand(guidOneItem.Item));
                break;
            case (GuideType.CasoletGuideOne, 5):
                Create(Armchair, 1);
                guidTwoItem = Find(Armchair);
                break;
            case (GuideType.CasoletGuideOne, 6) when guidTwoItem.Exists():
                this.SendCommand(new RotatePutItemCommand(guidTwoItem));
                break;
            case (GuideType.CasoletGuideOne, 9):
                Create(Bench, 2);
                this.SendCommand(new ClearSelectItemCommand(playQ: true));
                KeepRoom();
                ShowMoving();
                break;
        }
    }

    // Nobody explains the moving box twice: it mustn't be back when the player leaves without saving.
    void KeepRoom()
    {
        this.GetModel<DecorModel>().SaveChanged();
        Decor.NeedPopSureUI = false;
    }

    void ShowMoving()
    {
        if (Find(Pouf) is not { } pouf)
            return;
        this.SendCommand(new StartMoveGuideEvent(OnInterface(new((pouf.worldTop + pouf.worldBottom) / 2, 0)), "Guide_House_F010"));
        this.SendCommand(new SendGuideBVCommand(0, GuideType.CasoletMoveGuide));
    }

    // Lists use their cells again for other things: the right one is looked for each time.
    void PointAtCell(GuideType guide, int thing) => Object.DelayAction(ListDelay, () => PointAt(guide, 1, () =>
    {
        this.SendCommand(new SetDecorTabItemPosCommand(null));
        this.SendEvent(new SetTabActivityItemPos(thing));
        return this.SendQuery(new DecorGetGuidPosQuery()) is { IsActiveInTree: true } cell ? cell.Position : null;
    }));

    void Create(int thing, int guidKey)
    {
        if (Decor.GetPutItemConfig(thing) is { } config)
            this.SendCommand(new CreatePutItemCommand(config, guidKey));
    }

    SpriteRendererPutItemController? Find(int thing) =>
        Decor.GetAllRoomAllItem().OfType<SpriteRendererPutItemController>().LastOrDefault(item => item.GetConfigKey() == thing);
}
