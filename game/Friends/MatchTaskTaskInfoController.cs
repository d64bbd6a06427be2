using System.Collections;
using Casolet.Engine;
using Casolet.Progression;
using Casolet.Ui;

namespace Casolet.Friends;

/// <summary>Who asks, for what, and what it pays. In the town it has a button to begin; in the friend's room one only reads it.</summary>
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

    /// <summary>How high the awards stand without the button.</summary>
    public float moveYValue;

    bool _mapOpen;

    [NotWired]
    public Action? onCloseCallBack { get; set; }

    /// <param name="isMapOpen">The friend's room is still to be entered.</param>
    public void MapOpen(bool isMapOpen)
    {
        _mapOpen = isMapOpen;
        enterSceneBtn?.SetActive(isMapOpen);
        hintTextOne?.SetActive(isMapOpen);
        hintTextTwo?.SetActive(!isMapOpen);
        if (isMapOpen)
            return;
        awardRoot?.LocalPosition = new(awardRoot.LocalPosition.X, moveYValue, 0);
        // A tap anywhere goes on, also one on the paper.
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

    protected override IEnumerator? Start()
    {
        this.SendCommand(new ShowFriendCommand(npcPos, "ani_Stand_Show"));
        close?.OnUpOnceClick((_, _) => Close(CloseSound));
        // It covers the whole page: shrinking, it would bare the edges.
        allClose?.OnUpOnceClick((_, _) => Close(CloseSound), doScale: false);
        enterSceneBtn?.OnUpOnceClick((_, _) => Enter());
        EffectUtil.PlayBreathAction(enterSceneBtn, 1.1f, 1, "Animations/Curves/Huxi.asset");
        return null;
    }

    protected override void OnBeginShow()
    {
        base.OnBeginShow();
        if (this.SendQuery(new GetMatchTaskDataQuery()) is not { } task)
            return;
        content?.Value = this.GetSystem<LocaleSystem>().GetLocaleContent(task.TaskDes);
        awardLayoutController?.CreatAwardItem(task.AwardData);
    }

    void Enter()
    {
        this.Report(new MatchTaskStartBvEvent { Key = this.GetSystem<MatchTaskSystem>().GetTaskKey(), Source = 1 });
        this.SendEvent<EnterFriendsRoomEvent>();
    }
}

/// <summary>The page of the friend's room shall open.</summary>
public readonly record struct EnterFriendsRoomEvent;

/// <summary>All has been said and given: the player goes back.</summary>
public readonly record struct LeaveFriendsRoomEvent;
