using System.Collections;
using System.Numerics;
using Casolet.Base;
using Casolet.Characters;
using Casolet.Community;
using Casolet.Engine;
using Casolet.Friends;
using Casolet.Progression;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.App;

/// <summary>A home on the town's map, and over its roof who lives there. A tap on either visits a player, or hears a neighbour's wish.</summary>
public sealed class TownMapRoom : BaseStagehandBehaviourController
{
    const string Signs = "Atlas/TownMap/UITexture/TownMapAtlas.dyn", Homes = "Atlas/TownMap/MapTexture/TownMapHomeAtlas.dyn";

    public StageObject? headCollider;
    public StageObject? homeCollider;

    /// <summary>The order is open.</summary>
    public StageObject? redPoint;
    public SpriteRenderer? roomSp;
    public SpriteRenderer? headFrame;
    public StageObject? taskComplete;
    public JellyButtonAnimation? roomAni;
    public JellyButtonAnimation? headAni;
    public ElasticScaleAnimation? headShowAni;
    public StageObject? guideFinger;
    public SpriteRenderer? taskNpcHead;

    /// <summary>The picture of a player, and what cuts it round.</summary>
    public SpriteRenderer? headSp;
    public StageObject? headSpMask;
    public StageObject? visitTips;
    public StageObject? questTips;

    /// <summary>What a player's picture fills, in units of the world.</summary>
    public Vector2 headSpSize;
    public float headScale = 1;

    /// <summary>How far over the roof the head floats.</summary>
    public float headGap;

    static readonly Vector3 outOfSight = new(-20, 0, 0);

    NpcSaveData _npcData = null!;
    Vector3 _headPosition;
    bool _isExecuteStart, _needShowHeadAni, _needShowFinger;

    bool HasOrder => _npcData.npcType == TownMapSystem.HasOrder;

    bool IsOrderOpen => HasOrder && !_npcData.isTaskComplete;

    /// <summary>Who lives here. Once, as soon as the home stands on its plot.</summary>
    public void SetNpcData(NpcSaveData npcData)
    {
        _npcData = npcData;
        redPoint?.SetActive(IsOrderOpen);
        taskComplete?.SetActive(npcData.isTaskComplete);
        var looksRight = Object.GetAbove<TownPlot>() is { looksRight: true };
        Show(roomSp, Homes, npcData.roomId == 0 ? "Icon_TownMap_Bg002" : $"Icon_TownMap_Home{npcData.roomId:D3}{(looksRight ? "R" : "")}");
        Show(headFrame, Signs, npcData.npcType switch
        {
            TownMapSystem.CanBeVisited => "Img_TownMap_Bg003",
            TownMapSystem.HasOrder => "Img_TownMap_Bg004",
            _ => "Img_TownMap_Bg002",
        });
        if (headShowAni.Exists())
        {
            _headPosition = new(0, (Object.GetAbove<TownRoofs>()?.Of(npcData.roomId, looksRight) ?? 0) + headGap, 0);
            headShowAni.Object.Position = outOfSight;
        }
        taskNpcHead?.Object.SetActive(HasOrder);
        headSpMask?.SetActive(npcData.npcType == TownMapSystem.CanBeVisited);
        if (HasOrder)
        {
            Show(taskNpcHead, Signs, this.SendQuery(new NpcHeadIconNameQuery(npcData.npcId)));
            ShowHeadAni();
        }
        else
            headSp?.Get<ImageCacheController>()?.SetImageUrl(npcData.headUrl ?? "", ShowPlayer);
    }

    /// <summary>A hand points at the home, once its head is there.</summary>
    public void SetGuideFingerActive(bool active)
    {
        _needShowFinger = active;
        if (_isExecuteStart || !active)
            guideFinger?.SetActive(active);
    }

    protected override IEnumerator? Start()
    {
        _isExecuteStart = true;
        guideFinger?.SetActive(false);
        PopIn();
        visitTips?.SetActive(_npcData.npcType == TownMapSystem.CanBeVisited);
        questTips?.SetActive(HasOrder);
        Bind(headCollider, headAni, isHead: true);
        Bind(homeCollider, roomAni, isHead: false);
        this.RegisterEvent<TownMapWeakGuideComplete>(e =>
        {
            if (e.GuideId == (int)GuideType.TownMapNpc)
                SetGuideFingerActive(false);
        }).EndWith(this);
        this.RegisterEvent<PhoneClosedEvent>(_ => headSp?.Get<ImageCacheController>()?.AskAgain()).EndWith(this);
        return null;
    }

    static void Show(SpriteRenderer? renderer, string atlas, string name)
    {
        if (renderer.Exists())
            KilnEngineStageObjectExtension.SetDynImage(renderer.Object, atlas, name, isSetNativeSize: false, isNullSet: false);
    }

    // Without a picture a player's head stays away; the home can still be visited.
    void ShowPlayer(ImageCacheState state)
    {
        if (state != ImageCacheState.Success || headSp?.Sprite is not { } picture)
            return;
        headSp.Object.LocalScale = new(headSpSize / picture.Bounds.Size * headScale, 0);
        ShowHeadAni();
    }

    void ShowHeadAni()
    {
        _needShowHeadAni = true;
        PopIn();
    }

    void PopIn()
    {
        if (!_isExecuteStart || !_needShowHeadAni || !headShowAni.Exists())
            return;
        _needShowHeadAni = false;
        headShowAni.Object.LocalPosition = _headPosition with { Y = Math.Min(_headPosition.Y, HighestInSight(headShowAni)) };
        headShowAni.PlayElasticScale(IsOrderOpen, () => guideFinger?.SetActive(_needShowFinger), needResetScale: true);
    }

    // At the upper edge of the map a head hangs before the roof: one sees all of it, also a hat that breathes.
    float HighestInSight(ElasticScaleAnimation head)
    {
        if (Camera.Main?.Object.Get<TownMapCameraController>() is not { } camera)
            return float.MaxValue;
        var top = Math.Max(headCollider?.Get<Collider2D>()?.LocalBounds.Top ?? 0, taskNpcHead?.LocalBounds.Top ?? 0);
        return camera.Top - top * (1 + head._breathIntensity) - Object.Position.Y;
    }

    void Bind(StageObject? target, JellyButtonAnimation? wobble, bool isHead)
    {
        if (!target.Exists())
            return;
        target.Name = TownMapCameraController.LetsThrough;
        var listener = EventTriggerListener.Get(target);
        // Who drags the town by a home doesn't want to go in.
        listener.OnBeginDragging = static (_, _) => { };
        listener.OnClick = (_, _) =>
        {
            SoundManager.ExecuteEvent("SFX_Common_UI_Button");
            if (!wobble.Exists())
                return;
            listener.IsEnabled = false;
            wobble.PlayJellyAnimation(() =>
            {
                listener.IsEnabled = true;
                Open(isHead);
            });
        };
    }

    void Open(bool isHead)
    {
        if (!HasOrder)
        {
            this.Report(new TownMapBvEvent { Behavior = isHead ? 2 : 3, NpcId = _npcData.npcId });
            this.SendCommand(new VisitTownMapNpcCommand(_npcData));
            return;
        }
        if (this.GetModel<TownMapModel>().GetWeakGuideId() < (int)GuideType.TownMapNpc)
        {
            this.GetModel<TownMapModel>().SetWeakGuideComplete((int)GuideType.TownMapNpc);
            this.SendCommand(new SendGuideBVCommand(1, GuideType.TownMapNpc));
        }
        if (_npcData.isTaskComplete)
            this.SendCommand(new CommonTipCommand("Phone_Tips004"));
        else
            this.SendCommand(new OpenNpcTaskCommand(_npcData.taskId, (GameCharacterName)_npcData.npcId));
    }
}

/// <summary>A place for a home.</summary>
public sealed class TownPlot : Component
{
    /// <summary>The front of its home looks to the lower right, not to the lower left.</summary>
    public bool looksRight;
}

/// <summary>How high the roofs of all homes are over the middle of their ground, as they look to either side.</summary>
public sealed class TownRoofs : Component
{
    public List<float> left = [], right = [];

    /// <param name="home">From 1.</param>
    public float Of(int home, bool looksRight) => (looksRight ? right : left).ElementAtOrDefault(home - 1);
}
