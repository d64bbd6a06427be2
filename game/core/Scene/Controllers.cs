using System.Collections;
using System.Numerics;
using Casolet.Engine;

namespace Casolet.Core;

/// <summary>A part of the screen that reaches the container.</summary>
public class BaseStagehandBehaviourController : Stagehand, IArchitectureMember;

/// <summary>Remembers where its object rested and how large it was, so that whatever moves it can put it back.</summary>
public class AbstractDataStagehandBehaviourController : BaseStagehandBehaviourController
{
    internal Vector3? SavedLocalPosition { get; set; }
    internal Vector3? SavedLocalScale { get; set; }

    /// <summary>A second place, which the caller chooses.</summary>
    internal Vector3? SavedLocalPositionExtension { get; set; }

    internal bool SavedVisibility { get; set; } = true;
}

public static class DataExtension
{
    public static void SaveCurrentLocalPosition(this StageObject thing) => DataOf(thing).SavedLocalPosition = thing.LocalPosition;

    public static Vector3 GetSavedLocalPosition(this StageObject thing) => DataOf(thing).SavedLocalPosition ?? Vector3.Zero;

    public static void SaveCurrentLocalScale(this StageObject thing) => DataOf(thing).SavedLocalScale = thing.LocalScale;

    public static Vector3 GetSavedLocalScale(this StageObject thing) => DataOf(thing).SavedLocalScale ?? Vector3.One;

    public static bool ContainsSavedLocalScale(this StageObject thing) => DataOf(thing).SavedLocalScale != null;

    public static void SaveCurrentLocalPositionExtension(this StageObject thing, Vector3 value) => DataOf(thing).SavedLocalPositionExtension = value;

    public static Vector3 GetSavedLocalPositionExtension(this StageObject thing) => DataOf(thing).SavedLocalPositionExtension ?? Vector3.Zero;

    public static void SaveCurrentVisibility(this StageObject thing) => DataOf(thing).SavedVisibility = thing.IsActive;

    public static bool GetSavedVisibility(this StageObject thing) => DataOf(thing).SavedVisibility;

    static AbstractDataStagehandBehaviourController DataOf(StageObject thing) => thing.GetOrAdd<AbstractDataStagehandBehaviourController>();
}

/// <summary>Takes part in frames only once the game is ready, and follows the camera.</summary>
public class BaseController : AbstractDataStagehandBehaviourController
{
    /// <summary>What lies over all of the page is put below this.</summary>
    public StageObject? mNetworkUI;

    protected override void Created()
    {
        this.RegisterEvent<CameraMovingEvent>(OnCameraMoveEvent).EndWith(this);
        this.RegisterEvent<CameraZoomingEvent>(OnCameraScaleEvent).EndWith(this);
    }

    protected override IEnumerator? Start()
    {
        OnStart();
        return null;
    }

    protected sealed override void Update()
    {
        if (ProgramAround.IsReady)
            OnUpdate();
    }

    protected virtual void OnStart() { }

    protected virtual void OnUpdate() { }

    protected virtual void OnCameraMoveEvent(CameraMovingEvent e) { }

    protected virtual void OnCameraScaleEvent(CameraZoomingEvent e) { }
}
