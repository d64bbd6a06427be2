using System.Collections;
using Casolet.Catalogue;
using Casolet.Config;
using Casolet.Engine;
using Casolet.Friends;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>A friend's room, which the player furnishes as she wishes. The player's own rooms rest in their files meanwhile.</summary>
public sealed class P004MatchTask : NeedListenerScene
{
    const float UsualSize = 9;

    public static readonly PageDescription Description = new(PageNumber.P004MatchTask)
    {
        Interface = "UI/MarchTaskUI",
        Tune = "BGM_P002Systems",
        Catalogue = PageCatalogue.Furniture,
        Tap = ThingTap.Selects,
        Movable = Movable.Everything,
        FollowsWishes = true,
    };

    StageObject? tabUI;

    public override PageDescription Page => Description;

    MatchTaskSystem Task => this.GetSystem<MatchTaskSystem>();

    protected override void Enabled()
    {
        base.Enabled();
        this.RegisterEvent<OpenTabUIEvent>(e => OnCreatTabUI(e.BelongTab)).EndWhenDisabled(this);
        this.RegisterEvent<CloseTabUIEvent>(_ => OnCloseTabUI()).EndWhenDisabled(this);
        this.RegisterEvent<LeaveFriendsRoomEvent>(_ => this.SendCommand(new GoBackCommand())).EndWhenDisabled(this);
        this.RegisterEvent<SetCameraSizeEvent>(e => SetDistance(e.CameraSize / UsualSize)).EndWhenDisabled(this);
    }

    protected override IEnumerator SuperStart()
    {
        var rooms = Task.GetMatchRoomSaveData();
        foreach (var (key, room) in rooms)
            room.HasUnlock = key == GameConst.DefaultSelectRoomKey;
        this.GetModel<DecorModel>().SaveRoom([.. rooms.Values]);
        Decor.RefreshNowPage(rooms);
        yield return base.SuperStart();
        SetDefaultItemState();
    }

    protected override void OnFinishLoading()
    {
        this.SendCommand(new SetTriggerStateCommand(false));
        var info = PopupFactory.CreateAndPopup<MatchTaskTaskInfoController>();
        info.MapOpen(false);
        info.onCloseCallBack = ShowWishes;
        this.SendCommand(new SetTriggerStateCommand(true));
    }

    protected override void OnClickHomeBtnEvent()
    {
        if (Task.IsFirstEnter || Task.IsCompletedTask)
            return;
        PopupFactory.CreateAndPopup<PopupExitTask>().YesCallback = () =>
        {
            this.SendCommand(new QuitMatchTaskCommand());
            this.SendCommand(new SendMatchTaskBvCommand(5));
            this.SendCommand(new GoBackCommand());
        };
        this.SendCommand(new SendMatchTaskBvCommand(1));
    }

    protected override void SuperDestroy()
    {
        base.SuperDestroy();
        Task.DestroyTaskData();
    }

    // Until they have hopped in, nothing can be touched.
    void ShowWishes()
    {
        Task.CreatBubble(Task.GetTaskData()!.BubbleItemData);
        this.SendCommand(new SetTriggerStateCommand(false));
    }

    // What the friend has stays, and the catalogue doesn't offer it again.
    void SetDefaultItemState()
    {
        var there = this.GetModel<FriendsCatalogueModel>().DefaultList;
        there.Clear();
        foreach (var item in Decor.GetAllRoomAllItem().OfType<SpriteRendererPutItemController>())
        {
            item.cannotDelete = true;
            item.RefreshFunBtnPos();
            there.Add(item.GetConfigKey());
        }
    }

    void OnCreatTabUI(string belongTab)
    {
        if (PutItemSubTabTemplateByte.Instance?.Tem(belongTab) is not { } tab)
            return;
        if (!tabUI.Exists())
        {
            tabUI = ResourceUtil.InstantiateDump("Blueprints/TabBlueprints/DecorsTabBlueprint/DecorsTab.blueprint", gameUINode);
            if (tabUI?.Get<BaseTabMainController>() is { } made)
                tabUI.LocalPosition += new System.Numerics.Vector3(0, made.localY, 0);
        }
        if (tabUI?.Get<BaseTabMainController>() is not { } catalogue)
            return;
        catalogue.CreateBlueprints(catalogue.GetTabSystemItemsInfoData(), tab.id);
        catalogue.HideTab();
        catalogue.TabAnimPlay();
    }

    void OnCloseTabUI()
    {
        tabUI?.Destroy();
        tabUI = null;
    }
}
