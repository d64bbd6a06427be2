namespace Casolet.Core;

/// <summary>Base class of components that use the models and systems of the game.</summary>
public class BaseStagehandBehaviourController : UpdatableComponent, IModelAndSystemUser;

/// <summary>
/// Stores the position and the scale of its object, so that they can be restored after an animation. The methods that end in "Extension" store a
/// second position and scale, for example those at the end of the animation.
/// </summary>
public class AbstractDataStagehandBehaviourController : BaseStagehandBehaviourController
{
    Vector3? localPosition, position, localScale;
    Vector3? targetLocalPosition, targetPosition, targetLocalScale;
    bool? isSavedAsVisible;

    public void SaveCurrentLocalPosition() => localPosition = Object.LocalPosition;
    public Vector3 GetSavedLocalPosition() => localPosition ?? Vector3.Zero;
    public void DeleteSavedLocalPosition() => localPosition = null;
    public bool ContainsSavedLocalPosition() => localPosition != null;

    public void SaveCurrentPosition() => position = Object.Position;
    public Vector3 GetSavedPosition() => position ?? Vector3.Zero;
    public void DeleteSavedPosition() => position = null;
    public bool ContainsSavedPosition() => position != null;

    public void SaveCurrentLocalScale() => localScale = Object.LocalScale;
    public Vector3 GetSavedLocalScale() => localScale ?? Vector3.One;
    public void DeleteSavedLocalScale() => localScale = null;
    public bool ContainsSavedLocalScale() => localScale != null;

    public void SaveCurrentLocalPositionExtension(Vector3 value) => targetLocalPosition = value;
    public Vector3 GetSavedLocalPositionExtension() => targetLocalPosition ?? Vector3.Zero;
    public void DeleteSavedLocalPositionExtension() => targetLocalPosition = null;
    public bool ContainsSavedLocalPositionExtension() => targetLocalPosition != null;

    public void SaveCurrentPositionExtension(Vector3 value) => targetPosition = value;
    public Vector3 GetSavedPositionExtension() => targetPosition ?? Vector3.Zero;
    public void DeleteSavedPositionExtension() => targetPosition = null;
    public bool ContainsSavedPositionExtension() => targetPosition != null;

    public void SaveCurrentLocalScaleExtension(Vector3 value) => targetLocalScale = value;
    public Vector3 GetSavedLocalScaleExtension() => targetLocalScale ?? Vector3.One;
    public void DeleteSavedLocalScaleExtension() => targetLocalScale = null;
    public bool ContainsSavedLocalScaleExtension() => targetLocalScale != null;

    public void SaveCurrentVisibleExtension(bool value) => isSavedAsVisible = value;
    public bool GetSavedVisibleExtension() => isSavedAsVisible ?? true;
    public void DeleteSavedVisibleExtension() => isSavedAsVisible = null;
    public bool ContainsSavedVisibleExtension() => isSavedAsVisible != null;
}

/// <summary>Methods that store the position, scale or visibility of an object, to restore it later, for example after an animation.</summary>
public static class DataExtension
{
    public static AbstractDataStagehandBehaviourController GetOrAddDataStagehandBehaviour(this StageObject thing) =>
        thing.GetOrAdd<AbstractDataStagehandBehaviourController>();

    public static void SaveCurrentLocalPosition(this StageObject thing) => thing.GetOrAddDataStagehandBehaviour().SaveCurrentLocalPosition();

    public static Vector3 GetSavedLocalPosition(this StageObject thing) => thing.GetOrAddDataStagehandBehaviour().GetSavedLocalPosition();

    public static void SaveCurrentLocalScale(this StageObject thing) => thing.GetOrAddDataStagehandBehaviour().SaveCurrentLocalScale();

    public static Vector3 GetSavedLocalScale(this StageObject thing) => thing.GetOrAddDataStagehandBehaviour().GetSavedLocalScale();

    public static bool ContainsSavedLocalScale(this StageObject thing) => thing.GetOrAddDataStagehandBehaviour().ContainsSavedLocalScale();

    public static void SaveCurrentLocalPositionExtension(this StageObject thing, Vector3 value) =>
        thing.GetOrAddDataStagehandBehaviour().SaveCurrentLocalPositionExtension(value);

    public static Vector3 GetSavedLocalPositionExtension(this StageObject thing) =>
        thing.GetOrAddDataStagehandBehaviour().GetSavedLocalPositionExtension();

    /// <summary>Stores whether the object is visible, so that this can be restored after the object was hidden.</summary>
    public static void SaveCurrentVisibleExtension(this StageObject thing) =>
        thing.GetOrAddDataStagehandBehaviour().SaveCurrentVisibleExtension(thing.IsActive);

    public static bool GetSavedVisibleExtension(this StageObject thing) => thing.GetOrAddDataStagehandBehaviour().GetSavedVisibleExtension();

    /// <summary>Hides all children of the given objects, and saves which of them were visible.</summary>
    /// <returns>All children, including those that were already hidden.</returns>
    public static List<StageObject> SaveChildrenVisibleExtension(this IEnumerable<StageObject> parents)
    {
        var hidden = GetAllChildren(parents);
        foreach (var child in hidden)
        {
            Log.Information(child.Name);
            child.SaveCurrentVisibleExtension();
            child.SetActive(false);
        }
        return hidden;
    }

    /// <summary>Restores the saved visibility of all children. Children without a saved value become visible.</summary>
    public static void ResetChildrenVisibleExtension(this IEnumerable<StageObject> parents)
    {
        foreach (var child in GetAllChildren(parents))
        {
            Log.Information(child.Name);
            child.SetActive(child.GetSavedVisibleExtension());
        }
    }

    static List<StageObject> GetAllChildren(IEnumerable<StageObject> parents) =>
        [.. parents.Where(static parent => parent.Exists()).SelectMany(static parent => parent.Children)];
}

/// <summary>Base class of components that are updated only after the game is ready, and that can react to camera movements.</summary>
public class BaseController : AbstractDataStagehandBehaviourController
{
    /// <summary>Parent of objects that cover the whole page, such as the message "no network".</summary>
    public StageObject? mNetworkUI;

    protected override void Created()
    {
        this.RegisterEvent<CameraMovingEvent>(OnCameraMoveEvent).DisposeWith(this);
        this.RegisterEvent<CameraZoomingEvent>(OnCameraScaleEvent).DisposeWith(this);
    }

    protected override void Start() => OnStart();

    protected sealed override void Update()
    {
        if (AppEnvironment.IsReady)
            OnUpdate();
    }

    protected virtual void OnStart() { }

    protected virtual void OnUpdate() { }

    protected virtual void OnCameraMoveEvent(CameraMovingEvent e) { }

    protected virtual void OnCameraScaleEvent(CameraZoomingEvent e) { }

    /// <summary>Whether the camera sees any part of the collider. Touching the edge of the view doesn't count.</summary>
    public bool IsVisibleBoneweaveOnScreen(Collider2D collider, Camera camera)
    {
        var middle = new Vector2(camera.Object.Position.X, camera.Object.Position.Y);
        var reach = new Vector2(camera.Size * camera.Aspect, camera.Size);
        return collider.WorldBounds.Overlaps(Rect.FromCorners(middle - reach, middle + reach));
    }
}
