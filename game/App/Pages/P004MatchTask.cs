using Casolet.Catalogue;
using Casolet.Config;
using Casolet.Friends;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>
/// The match-task page: the player furnishes a friend's room as the friend wishes. The room replaces the player's own rooms in memory, but not on
/// the disk.
/// </summary>
public sealed class P004MatchTask : NeedListenerScene
{
    const float DefaultCameraSize = 9;

    public static readonly PageDescription Description = new(PageNumber.P004MatchTask)
    {
        Interface = "UI/MarchTaskUI",
        MusicEvent = "BGM_P002Systems",
        Catalogue = PageCatalogue.Furniture,
        Tap = ItemTapAction.Select,
        MovableItems = MovableItems.Everything,
        IsForMatchTask = true,
    };

    StageObject? tabUI;

    public override PageDescription Page => Description;

    MatchTaskSystem Task => this.GetSystem<MatchTaskSystem>();

    protected override void Enabled()
    {
        base.Enabled();
        this.RegisterEvent<OpenTabUIEvent>(e => OnCreatTabUI(e.BelongTab)).DisposeWhenDisabled(this);
        this.RegisterEvent<CloseTabUIEvent>(_ => OnCloseTabUI()).DisposeWhenDisabled(this);
        this.RegisterEvent<LeaveFriendsRoomEvent>(_ => this.SendCommand(new GoBackCommand())).DisposeWhenDisabled(this);
        this.RegisterEvent<SetCameraSizeEvent>(e => SetCameraDistance(e.CameraSize / DefaultCameraSize)).DisposeWhenDisabled(this);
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

    // Despite its name, this method only handles the back key.
    protected override void OnClickHomeBtnEvent()
    {
        if (Task.IsFirstEnter || Task.IsCompletedTask)
            return;
        this.SendCommand(new AskToLeaveFriendsRoomCommand());
    }

    protected override string? Unsaved => Task.IsCompletedTask ? null : "Match_Back_Tips";

    protected override void SuperDestroy()
    {
        base.SuperDestroy();
        Task.DestroyTaskData();
        this.GetModel<DecorModel>().ReLoad();
    }

    // Shows speech bubbles with the furniture that the friend wants.
    void ShowWishes()
    {
        Task.CreatBubble(Task.GetTaskData()!.BubbleItemData);
        this.SendCommand(new SetTriggerStateCommand(false));
    }

    // Prevents the player from removing the furniture that the friend already has.
    void SetDefaultItemState()
    {
        Task.DefaultList.Clear();
        foreach (var item in Decor.GetAllRoomAllItem().OfType<SpriteRendererPutItemController>())
        {
            item.cannotDelete = true;
            item.RefreshFunBtnPos();
            Task.DefaultList.Add(item.GetConfigKey());
        }
    }

    void OnCreatTabUI(string belongTab)
    {
        if (PutItemSubTabTemplateByte.Instance?.Tem(belongTab) is not { } tab)
            return;
        var isNew = !tabUI.Exists();
        if (isNew)
            tabUI = CreateFurnitureCatalogue();
        if (tabUI?.Get<BaseTabMainController>() is not { } catalogue)
            return;
        catalogue.CreateBlueprints(catalogue.GetTabSystemItemsInfoData(), tab.id);
        catalogue.HideTab();
        if (!isNew)
            return;
        // Draw the catalogue behind the tutorial's hand.
        tabUI.SiblingIndex = 0;
        tabUI.LocalPosition += new Vector3(0, catalogue.localY, 0);
        this.SendEvent(new Tabs.ChangeRefreshViewportHeight(tabUI.LocalPosition.Y));
        catalogue.TabAnimPlay();
    }

    void OnCloseTabUI()
    {
        tabUI?.Destroy();
        tabUI = null;
    }
}
