using System.Collections;
using System.Numerics;
using Casolet.Characters;
using Casolet.Engine;
using Casolet.Platform;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>Asks the main page to show the rooms that have opened.</summary>
public readonly record struct MainSceneUnlockRoomCheckEvent;

/// <summary>The player's home: all rooms, as they were last saved.</summary>
public sealed class P001Main : NeedListenerScene
{
    const float TipDelay = .45f, NextRoomDelay = 3;

    // Of the first view's distance, and how the camera rises and turns to the others meanwhile.
    const float StepBack = .15f, Farthest = .4f, RiseWithDistance = 4.7f, SharedLook = .6f;

    // What plays along with the home's tune once somebody has tapped it.
    static readonly string[] instruments =
    [
        "SFX_P102Sea_Harp", "SFX_P102Sea_Conch", "SFX_P104Rose_Piano", "SFX_P104Rose_Phonograph",
        "SFX_P107Music_DrumSet", "SFX_P107Music_Electronic", "SFX_P104Rose_Piano_02",
    ];

    static readonly Vector3 firstLook = new(-3, 1.56f, 0);

    /// <summary>Where the camera stands to show that a room has opened, the first room's first.</summary>
    public List<StageObject> mUpgradeRoomPosition = [];

    /// <summary>Who lives here, who comes by, and what the sky does.</summary>
    public HomeFamily family = null!;
    public HomeVisitors visitors = null!;
    public HomeSky sky = null!;

    bool mOnFinishedLoaded;

    List<string> OpenedRooms => this.GetModel<GameModel>().WillShowUnlockRoomKey ?? [];

    public static readonly PageDescription Description = new(PageNumber.P001Main)
    {
        Interface = "UI/MainUI",
        Tune = "BGM_P001Home",
        Tap = ThingTap.Switches,
        Movable = Movable.People,
        SavesRooms = true,
        HasStore = true,
    };

    public override PageDescription Page => Description;

    protected override IEnumerator SuperStart()
    {
        InitSpecialMusicalSound();
        // What was changed and not saved is forgotten here.
        this.GetModel<DecorModel>().ReLoad();
        Decor.RefreshNowPage();
        yield return base.SuperStart();
        LookAtHome();
        this.SendCommand(new CharacterUnlockedCommand(GameCharacterName.Follower));
        this.RegisterEvent<MainSceneUnlockRoomCheckEvent>(_ => CheckUnlockRoom()).EndWith(this);
        this.RegisterEvent<CameraMoveEndEvent>(OnCameraMoveEndEvent).EndWith(this);
        sky.Begin();
        visitors.Begin();
        mOnFinishedLoaded = true;
    }

    protected override void OnFinishLoading()
    {
        base.OnFinishLoading();
        family.Begin();
        this.SendEvent<MainUiIconRefreshVisibleEvent>();
        visitors.Come();
        this.GetSystem<WeatherSystem>().RandomWeather();
        // From now on the game begins here, not on the dress-up page.
        if (this.GetModel<GameModel>().BackMainSceneCount == 0)
            this.SendCommand(new MainSceneBackCountAddCommand());
        CheckUnlockRoom();
    }

    protected override void SuperDestroy()
    {
        foreach (var instrument in instruments)
            SoundManager.ExecuteEvent($"{instrument}_Mute");
        base.SuperDestroy();
    }

    protected override void OnUpdate()
    {
        if (!mOnFinishedLoaded)
            return;
        base.OnUpdate();
        this.GetSystem<CharacterFsmSystem>().Update();
        visitors.OnUpdate();
    }

    // The more rooms are open, the farther back: one sees all of them, and always some sky.
    void LookAtHome()
    {
        var open = mRoomPosition.Where((_, number) => this.GetModel<DecorModel>().GetRoomData(GameConst.DecorModelFileName[number]).HasUnlock).ToArray();
        if (open.Length == 0)
            return;
        var back = Math.Min(StepBack * (open.Length - 1), Farthest);
        var aside = open.Average(static room => room.LocalPosition.X) - firstLook.X;
        LookAt(firstLook + new Vector3(aside * SharedLook, back * RiseWithDistance, 0), 1 + back);
    }

    /// <summary>Shows the room that has opened first, if any has: the camera goes there, then it comes to life.</summary>
    public bool CheckUnlockRoom()
    {
        foreach (var key in OpenedRooms.ToArray())
        {
            if (PositionOf(key) is { } number)
            {
                this.SendCommand(new SetTriggerStateCommand(false));
                this.SendCommand(new CameraMoveCommand(mUpgradeRoomPosition[number].Position, isImmediately: false, CameraMoveType.UnlockRoomGuide));
                return true;
            }
            this.SendCommand(new WillShowUnlockRoomKeyRemoveCommand(key));
        }
        return false;
    }

    protected override void OnClickHomeBtnEvent()
    {
        base.OnClickHomeBtnEvent();
        VTNative.Instance.CallAction_Void(VTNativeAction.ACTION_VOID_CONFIRM_QUIT);
    }

    void OnCameraMoveEndEvent(CameraMoveEndEvent e)
    {
        if (e.MoveType != CameraMoveType.UnlockRoomGuide)
            return;
        if (OpenedRooms.FirstOrDefault() is { } key && PositionOf(key) is { } number)
            Open(key, mRoomPosition[number]);
        else
            this.SendCommand(new SetTriggerStateCommand(true));
    }

    static void InitSpecialMusicalSound()
    {
        foreach (var instrument in instruments)
            SoundManager.ExecuteEvent(instrument);
    }

    void Open(string key, StageObject place)
    {
        SoundManager.ExecuteEvent("SFX_Common_UI_NewRoom");
        ParticleUtil.PlayParticle("Particles/NonUI/Main/Gfx_Main_RoomUnlock.blueprint", place.Parent!, false, place.Position);
        this.SendCommand(new WillShowUnlockRoomKeyRemoveCommand(key));
        this.SendCommand(new Decor.UnlockRoomCommand(key));
        Object.DelayAction(TipDelay, () => this.SendCommand(new CommonTipCommand("Common_Tips004", duration: 1.1f,
            startPosition: Common.WorldToUIWorldPosition(place.Position, mWorldCamera!, mUICamera!))));
        Object.DelayAction(NextRoomDelay, () =>
        {
            this.SendCommand(new SetTriggerStateCommand(true));
            CheckUnlockRoom();
        });
    }

    // The first room is open from the start.
    int? PositionOf(string roomKey) =>
        Array.IndexOf(GameConst.DecorModelFileName, roomKey) is var number && number > 0 && number < mRoomPosition.Count ? number : null;
}
