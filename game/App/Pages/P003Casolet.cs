using Casolet.Catalogue;
using Casolet.Community;
using Casolet.Decor;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>The decorating page, where the player furnishes the rooms.</summary>
public sealed partial class P003Casolet : NeedListenerScene
{
    const string ContestWallpaperPath = "Atlas/Casolet/BasicImage/Img_House_Wall_Esports_001_11x11";
    const string ContestFloorPath = "Atlas/Casolet/BasicImage/Img_House_Floor_Esports_11X11";

    public static readonly PageDescription Description = new(PageNumber.P003Casolet)
    {
        Interface = "UI/DecorsUI",
        MusicEvent = "BGM_P002Systems",
        Catalogue = PageCatalogue.Furniture,
        Tap = ItemTapAction.Select,
        MovableItems = MovableItems.Everything,
        SavesRooms = true,
        HasStore = true,
        Capture = new(CameraCaptureSource.CasoletBackGround, "CaptureBackGroundRect", Screenshots.Home),
    };

    public override PageDescription Page => Description;

    protected override IEnumerator SuperStart()
    {
        var contest = this.GetSystem<GameSystem>().EnterSceneSource == EnterSceneSource.Vote ? GetInitRoomData(unlockRoomCount: 1) : null;
        if (contest != null)
            this.GetModel<DecorModel>().SaveRoom([.. contest.Values]);
        Decor.RefreshNowPage(contest);
        yield return base.SuperStart();
        if (CreateFurnitureCatalogue()?.Get<BaseTabMainController>() is { } catalogue)
            catalogue.CreateBlueprints(catalogue.GetTabSystemItemsInfoData(), this.SendQuery(new GetDecorTabJumpTabIdQuery()));
    }

    protected override void OnFinishLoading()
    {
        Guides.RegisterGuideTarget("GameUI", gameUINode!);
        CheckGuide();
        this.SendEvent<FinishLoadingEvent>();
    }

    // The player can't leave during the first tutorial.
    protected override void OnClickHomeBtnEvent()
    {
        if (IsOpenedFromMainPage && !Guides.IsGuideFinished(GuideType.CasoletGuideOne))
            return;
        this.AddExitCompetitionBvEvent();
        if (Unsaved is { } question)
            PopupCommonSure.Ask(question, () =>
            {
                this.SendCommand(new SendDecorsBvCommand(DecorAction.LeaveWithoutSaving));
                Leave();
            });
        else
            Leave();
    }

    protected override string? Unsaved => Decor.NeedPopSureUI ? "House_Back_Tips" : null;

    protected override void SaveBeforeShutdown()
    {
        // The tutorial starts again next time, and needs the items that the player has just removed.
        if (Guides.IsInGuide)
            return;
        PutBackDraggedItem();
        this.SendCommand(new ClearSelectItemCommand(playQ: false));
        if (Decor.GetNeedSaveData)
            this.GetModel<DecorModel>().SaveChangedRooms();
    }

    protected override void SuperDestroy()
    {
        Decor.BvSource = 0;
        // Discard unsaved changes.
        this.GetModel<DecorModel>().ReLoad();
    }

    void Leave() => this.SendCommand(new GoBackCommand());

    /// <summary>Creates a home with empty rooms. The first <paramref name="unlockRoomCount"/> rooms are unlocked.</summary>
    internal static Dictionary<string, DecorRoomBinaryObject> GetInitRoomData(int unlockRoomCount)
    {
        var rooms = new Dictionary<string, DecorRoomBinaryObject>();
        foreach (var (number, key) in GameConst.DecorModelFileName.Index())
        {
            var room = rooms[key] = DecorModel.CreateEmptyRoom(key);
            room.HasUnlock = number < unlockRoomCount;
            (room.WallLeftBinaryObject!.WallpaperAssetPath, room.WallLeftBinaryObject.PaperUesKey) = (ContestWallpaperPath, 100502);
            (room.WallRightBinaryObject!.WallpaperAssetPath, room.WallRightBinaryObject.PaperUesKey) = (ContestWallpaperPath, 101002);
            (room.FloorBinaryObject!.FloorPaperAssetPath, room.FloorBinaryObject.PaperUesKey) = (ContestFloorPath, 100001);
        }
        return rooms;
    }
}
