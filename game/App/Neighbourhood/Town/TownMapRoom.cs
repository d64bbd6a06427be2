using Casolet.Base;
using Casolet.Characters;
using Casolet.Community;
using Casolet.Friends;
using Casolet.Progression;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.App;

/// <summary>A home on the town map, which the player can tap to visit the owner or to furnish a room.</summary>
public sealed class TownMapRoom : BaseStagehandBehaviourController
{
    const string PortraitAtlasPath = "Atlas/TownMap/UITexture/TownMapAtlas.dyn", HomeAtlasPath = "Atlas/TownMap/MapTexture/TownMapHomeAtlas.dyn";

    public StageObject? headCollider;
    public StageObject? homeCollider;

    /// <summary>Red mark, shown until the player has furnished the neighbour's room.</summary>
    public StageObject? redPoint;
    public SpriteRenderer? roomSp;
    public SpriteRenderer? headFrame;
    public StageObject? taskComplete;
    public JellyButtonAnimation? roomAni;
    public JellyButtonAnimation? headAni;
    public ElasticScaleAnimation? headShowAni;
    public StageObject? guideFinger;
    public SpriteRenderer? taskNpcHead;

    /// <summary>Picture of a player, and the mask that makes it round.</summary>
    public SpriteRenderer? headSp;
    public StageObject? headSpMask;
    public StageObject? visitTips;
    public StageObject? questTips;

    /// <summary>Size of a player's picture, in world units.</summary>
    public Vector2 headSpSize;
    public float headScale = 1;

    /// <summary>Distance between the roof of the home and the picture of its owner above it, in world units.</summary>
    public float headGap;

    static readonly Vector3 offscreenPosition = new(-20, 0, 0);

    NpcSaveData _npcData = null!;
    Vector3 _headPosition;
    bool _isExecuteStart, _needShowHeadAni, _needShowFinger;

    bool HasTask => _npcData.npcType == TownMapSystem.TaskNpcType;

    bool IsTaskOpen => HasTask && !_npcData.isTaskComplete;

    /// <summary>Sets the owner of the home. Call this once, after the home was placed on the map.</summary>
    public void SetNpcData(NpcSaveData npcData)
    {
        _npcData = npcData;
        redPoint?.SetActive(IsTaskOpen);
        taskComplete?.SetActive(npcData.isTaskComplete);
        var facesRight = Object.GetInParents<TownPlot>() is { facesRight: true };
        Show(roomSp, HomeAtlasPath, npcData.roomId == 0 ? "Icon_TownMap_Bg002" : $"Icon_TownMap_Home{npcData.roomId:D3}{(facesRight ? "R" : "")}");
        Show(headFrame, PortraitAtlasPath, npcData.npcType switch
        {
            TownMapSystem.VisitableNpcType => "Img_TownMap_Bg003",
            TownMapSystem.TaskNpcType => "Img_TownMap_Bg004",
            _ => "Img_TownMap_Bg002",
        });
        if (headShowAni.Exists())
        {
            _headPosition = new(0, (Object.GetInParents<RoofHeights>()?.Of(npcData.roomId, facesRight) ?? 0) + headGap, 0);
            headShowAni.Object.Position = offscreenPosition;
        }
        taskNpcHead?.Object.SetActive(HasTask);
        headSpMask?.SetActive(npcData.npcType == TownMapSystem.VisitableNpcType);
        if (HasTask)
        {
            Show(taskNpcHead, PortraitAtlasPath, this.SendQuery(new NpcHeadIconNameQuery(npcData.npcId)));
            ShowHeadAni();
        }
        else
            headSp?.Get<ImageCacheController>()?.SetImageUrl(npcData.headUrl ?? "", OnPlayerPortraitLoaded);
    }

    /// <summary>Shows or hides the tutorial's hand next to this home. If the home isn't ready yet, the hand appears later.</summary>
    public void SetGuideFingerActive(bool active)
    {
        _needShowFinger = active;
        if (_isExecuteStart || !active)
            guideFinger?.SetActive(active);
    }

    protected override void Start()
    {
        _isExecuteStart = true;
        guideFinger?.SetActive(false);
        PlayHeadAnimationIfReady();
        visitTips?.SetActive(_npcData.npcType == TownMapSystem.VisitableNpcType);
        questTips?.SetActive(HasTask);
        Bind(headCollider, headAni, isHead: true);
        Bind(homeCollider, roomAni, isHead: false);
        this.RegisterEvent<TownMapWeakGuideComplete>(e =>
        {
            if (e.GuideId == (int)GuideType.TownMapNpc)
                SetGuideFingerActive(false);
        }).DisposeWith(this);
        this.RegisterEvent<PhoneClosedEvent>(_ => headSp?.Get<ImageCacheController>()?.RequestAgain()).DisposeWith(this);
    }

    static void Show(SpriteRenderer? renderer, string atlas, string name)
    {
        if (renderer.Exists())
            KilnEngineStageObjectExtension.SetDynImage(renderer.Object, atlas, name, isSetNativeSize: false, isNullSet: false);
    }

    void OnPlayerPortraitLoaded(ImageCacheState state)
    {
        if (state != ImageCacheState.Success || headSp?.Sprite is not { } picture)
            return;
        headSp.Object.LocalScale = new(headSpSize / picture.Bounds.Size * headScale, 0);
        ShowHeadAni();
    }

    void ShowHeadAni()
    {
        _needShowHeadAni = true;
        PlayHeadAnimationIfReady();
    }

    void PlayHeadAnimationIfReady()
    {
        if (!_isExecuteStart || !_needShowHeadAni || !headShowAni.Exists())
            return;
        _needShowHeadAni = false;
        headShowAni.Object.LocalPosition = _headPosition with { Y = Math.Min(_headPosition.Y, GetMaxVisiblePortraitY(headShowAni)) };
        headShowAni.PlayElasticScale(IsTaskOpen, () => guideFinger?.SetActive(_needShowFinger), needResetScale: true);
    }

    // Returns the highest position at which the picture of the home's owner is fully visible, even when its animation enlarges it.
    float GetMaxVisiblePortraitY(ElasticScaleAnimation head)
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
        target.Name = TownMapCameraController.DragThroughObjectName;
        var listener = EventTriggerListener.Get(target);
        // Without this empty handler, a drag would count as a tap.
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
        if (!HasTask)
        {
            this.Report(new TownMapBvEvent(Behavior: isHead ? TownMapAction.TapHead : TownMapAction.TapHome, NpcId: _npcData.npcId));
            this.SendCommand(new VisitTownMapNpcCommand(_npcData));
            return;
        }
        if (this.GetModel<TownMapModel>().GetWeakGuideId() < (int)GuideType.TownMapNpc)
        {
            this.GetModel<TownMapModel>().SetWeakGuideComplete((int)GuideType.TownMapNpc);
            this.SendCommand(new SendGuideBVCommand(GuideAction.End, GuideType.TownMapNpc));
        }
        if (_npcData.isTaskComplete)
            this.SendCommand(new CommonTipCommand("Phone_Tips004"));
        else
            this.SendCommand(new OpenNpcTaskCommand(_npcData.taskId, (GameCharacterName)_npcData.npcId));
    }
}

/// <summary>Marks a place for a home on the town map.</summary>
public sealed class TownPlot : Component
{
    /// <summary>Whether the front of the home faces the lower right. Otherwise, it faces the lower left.</summary>
    public bool facesRight;
}

/// <summary>
/// The height of each home's roof above the center of its plot, in world units. There is one list for homes that face left, and one for homes that
/// face right.
/// </summary>
public sealed class RoofHeights : Component
{
    public List<float> left = [], right = [];

    /// <summary>Returns the height of a home's roof. Homes are numbered from 1.</summary>
    public float Of(int home, bool facesRight) => (facesRight ? right : left).ElementAtOrDefault(home - 1);
}
