using Casolet.Catalogue;
using Casolet.Decor;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.App;

// The tutorials that explain how to decorate a room.
public sealed partial class P003Casolet
{
    const int MovingBoxId = 103002, ArmchairId = 103036, BenchId = 103573, PoufId = 104050;

    /// <summary>Seconds until a list that was just opened has its final layout.</summary>
    const float ListLayoutDelaySeconds = .1f;

    /// <summary>The two items of the tutorial: a cardboard box to remove, and an armchair to place.</summary>
    SpriteRendererPutItemController? guidOneItem, guidTwoItem;

    GuideSystem Guides => this.GetSystem<GuideSystem>();

    bool IsOpenedFromMainPage => this.GetSystem<GameSystem>().EnterSceneSource == EnterSceneSource.None;

    /// <summary>Starts the next tutorial about decorating, if there is one.</summary>
    void CheckGuide()
    {
        this.StartContestGuideIfNeeded();
        if (!IsOpenedFromMainPage)
            return;
        if (Guides.IsGuideFinished(GuideType.CasoletGuideOne))
        {
            if (!Guides.IsGuideFinished(GuideType.CasoletGuideTwo) && SecondRoomButton is { IsActiveInTree: true })
                this.SendCommand(new GuideStartCommand(GuideType.CasoletGuideTwo, 0));
            return;
        }
        guidOneItem = Find(MovingBoxId);
        // Skip the tutorial if the box that the player should remove is already gone.
        if (guidOneItem == null || !this.SendCommand(new GuideStartCommand(GuideType.CasoletGuideOne, 0)))
            this.SendCommand(new GuideFinishedCommand(GuideType.CasoletGuideOne));
    }

    StageObject? SecondRoomButton => Decor.GetRoom(GameConst.DefaultSelectRoomKey).nextRoomBtn;

    protected override void OnGuideStepUpdateEvent(GuideStepUpdateEvent e)
    {
        switch (e.Type, e.StepId)
        {
            case (GuideType.CasoletGuideTwo, 2):
                PointAt(e.Type, SecondRoomButton, 1.1f);
                break;
            case (GuideType.CasoletGuideOne, 2):
                PointAt(e.Type, 1.8f, () => guidOneItem.Exists()
                    ? WorldToUIPosition(new(guidOneItem.worldCentre, 0)) - new Vector3(0, .42f, 0) : null);
                break;
            case (GuideType.CasoletGuideOne, 3):
                PointAt(e.Type, guidOneItem?.Buttons.deleteBtn, .55f);
                break;
            case (GuideType.CasoletGuideOne, 5):
                PointAtCatalogueItem(e.Type, ArmchairId);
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
                PointAtCatalogueItem(e.Type, BenchId);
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
                Create(ArmchairId, 1);
                guidTwoItem = Find(ArmchairId);
                break;
            case (GuideType.CasoletGuideOne, 6) when guidTwoItem.Exists():
                this.SendCommand(new RotatePutItemCommand(guidTwoItem));
                break;
            case (GuideType.CasoletGuideOne, 9):
                Create(BenchId, 2);
                this.SendCommand(new ClearSelectItemCommand(playQ: true));
                StartItemMoveGuide();
                break;
        }
    }

    void StartItemMoveGuide()
    {
        if (Find(PoufId) is not { } pouf)
            return;
        this.SendCommand(new StartMoveGuideEvent(WorldToUIPosition(new(pouf.worldCentre, 0)), "Guide_House_F010"));
        this.SendCommand(new SendGuideBVCommand(GuideAction.Start, GuideType.CasoletMoveGuide));
    }

    // Highlights an item in the catalogue for a tutorial. Finds its cell again each time, because the list reuses its cells for other items.
    void PointAtCatalogueItem(GuideType guide, int itemKey) => Object.DelayAction(ListLayoutDelaySeconds, () => PointAt(guide, 1, () =>
    {
        this.SendCommand(new SetDecorTabItemPosCommand(null));
        this.SendEvent(new SetTabActivityItemPos(itemKey));
        return this.SendQuery(new DecorGetGuidPosQuery()) is { IsActiveInTree: true } cell ? cell.Position : null;
    }));

    void Create(int itemKey, int guidKey)
    {
        if (Decor.GetPutItemConfig(itemKey) is { } config)
            this.SendCommand(new CreatePutItemCommand(config, guidKey));
    }

    SpriteRendererPutItemController? Find(int itemKey) =>
        Decor.GetAllRoomAllItem().OfType<SpriteRendererPutItemController>().LastOrDefault(item => item.GetConfigKey() == itemKey);
}
