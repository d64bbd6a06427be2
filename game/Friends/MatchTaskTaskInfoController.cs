using Casolet.Progression;
using Casolet.Ui;

namespace Casolet.Friends;

/// <summary>The window in which a friend asks the player to furnish a room. It shows the rewards and, on the town map, a start button.</summary>
public sealed class MatchTaskTaskInfoController : BasePopup
{
    public Text? content;
    public AwardLayoutController? awardLayoutController;
    public StageObject? close;
    public StageObject? allClose;
    public StageObject? npcPos;
    public StageObject? enterSceneBtn;
    public StageObject? awardRoot;
    public StageObject? hintTextOne;
    public StageObject? hintTextTwo;

    /// <summary>Local y position of the rewards if the start button is hidden.</summary>
    public float moveYValue;

    bool _mapOpen;

    [DataIgnore]
    public Action? onCloseCallBack { get; set; }

    /// <summary>Adapts the window to the page on which it opens.</summary>
    /// <param name="isMapOpen">True for the town map, false for the friend's room.</param>
    public void MapOpen(bool isMapOpen)
    {
        _mapOpen = isMapOpen;
        enterSceneBtn?.SetActive(isMapOpen);
        close?.SetActive(isMapOpen);
        hintTextOne?.SetActive(isMapOpen);
        hintTextTwo?.SetActive(!isMapOpen);
        if (isMapOpen)
            return;
        awardRoot?.LocalPosition = new(awardRoot.LocalPosition.X, moveYValue, 0);
        // A tap anywhere closes the window, even a tap on the window itself.
        container?.OnUpOnceClick((_, _) => Close(CloseSound), doScale: false, buttonSound: "");
    }

    public override void Close(string soundEvent)
    {
        base.Close(soundEvent);
        EffectUtil.StopBreathAction(enterSceneBtn);
        if (_mapOpen)
            return;
        onCloseCallBack?.Invoke();
        onCloseCallBack = null;
    }

    protected override void Start()
    {
        this.SendCommand(new ShowFriendCommand(npcPos, "ani_Stand_Show"));
        close?.OnUpOnceClick((_, _) => Close(CloseSound));
        // This button covers the whole page. Don't shrink it when it is tapped, because it would no longer cover the edges.
        allClose?.OnUpOnceClick((_, _) => Close(CloseSound), doScale: false);
        enterSceneBtn?.OnUpOnceClick((_, _) => EnterFriendsRoom());
        EffectUtil.PlayBreathAction(enterSceneBtn, 1.1f, 1, "Animations/Curves/Huxi.asset");
    }

    protected override void OnBeginShow()
    {
        if (this.SendQuery(new GetMatchTaskDataQuery()) is not { } task)
            return;
        content?.Value = this.GetSystem<LocaleSystem>().GetLocaleContent(task.TaskDes);
        awardLayoutController?.CreatAwardItem(task.AwardData);
    }

    void EnterFriendsRoom()
    {
        this.Report(new MatchTaskStartBvEvent(Key: this.GetSystem<MatchTaskSystem>().GetTaskKey(), Source: 1));
        this.SendEvent<EnterFriendsRoomEvent>();
    }
}

/// <summary>Raised to open the page on which the player furnishes a friend's room.</summary>
public readonly record struct EnterFriendsRoomEvent;

/// <summary>Raised to leave the friend's room and return to the previous page.</summary>
public readonly record struct LeaveFriendsRoomEvent;
