namespace Casolet.Rooms;

/// <summary>
/// The camera that shows the rooms. The player can pan and zoom it, and other classes can move it. It never shows anything beyond the edges
/// of the scene. After a pan to an edge, it moves back a little. With two fingers, the player zooms.
/// </summary>
public class CameraController : AbstractDataStagehandBehaviourController
{
    const double GlideSeconds = .5, BounceSeconds = .2;

    /// <summary>A notch of the mouse wheel zooms as much as two fingers that move apart by this number of pixels.</summary>
    const float PixelsPerNotch = 18;

    public Canvas? mReferenceCanvas;

    /// <summary>Size of the scene in world units. Its center is at the world's origin.</summary>
    public float mSceneWidth = 10;
    public float mSceneHeight = 20;

    /// <summary>How far the camera can move below the scene, in world units. The UI covers the empty space there.</summary>
    public float mExtraSpaceBelow;

    /// <summary>A second camera, which takes pictures of the scene. It has the same position and zoom as this camera.</summary>
    public Camera? mCaptureCamera;
    public Camera? mUICamera;

    /// <summary>How far the camera moves back after a pan to an edge, in world units.</summary>
    public float mBounceThresholdDistance = 1;

    /// <summary>Change of the camera's orthographic size for each pixel by which two fingers move apart.</summary>
    public float mZoomSpeed = .05f;

    readonly List<PointerHit> mRaycastResults = [];
    Camera mCamera = null!;
    Vector3 mDragOrigin;
    float mRefrenceCameraOrthographicSize;
    float canvasScale;
    bool mCanZoom, mCanMove, mCanBeginMove, mCanBeginZoom, mIsPointerOverUI, wasDragging;

    // Set by gestures with two fingers. When one finger is lifted, the other one starts a new drag, so that the view doesn't jump.
    bool shouldRestartDrag;

    // The minimum zoom has the larger orthographic size, because it shows more of the scene.
    float mMinOrthographicSize => MaxZoomOutFactor * mRefrenceCameraOrthographicSize;
    float mMaxOrthographicSize => .53f * mRefrenceCameraOrthographicSize;

    /// <summary>Orthographic size at the minimum zoom, relative to the initial size.</summary>
    protected virtual float MaxZoomOutFactor => 1.4f;

    /// <summary>Returns the id of the animations that move this camera. Use it to stop them.</summary>
    public string GetCameraMoveId() => $"{mCamera.GetHashCode()}[DoBounceAction]";

    public Vector3 GetWorldPoint(Vector2 screenPos) => mCamera.ScreenToWorld(screenPos);

    /// <summary>Returns the area in which the center of the view must stay. If the view is larger than the scene, the scene is centered.</summary>
    public Rect GetScreenRect()
    {
        var reach = Vector2.Max(new Vector2(mSceneWidth, mSceneHeight) / 2 - new Vector2(mCamera.Size * mCamera.Aspect, mCamera.Size), Vector2.Zero);
        return Rect.FromCorners(-reach - new Vector2(0, mExtraSpaceBelow), reach);
    }

    /// <summary>
    /// Returns the nearest point that is inside the area and at least the given distance from its edges. If the area is too small for that, returns
    /// its center.
    /// </summary>
    public static Vector2 Keep(Vector2 point, Rect area, float inside = 0)
    {
        var reach = Vector2.Max(area.Size / 2 - new Vector2(inside), Vector2.Zero);
        return Vector2.Clamp(point, area.Center - reach, area.Center + reach);
    }

    protected override void Created() => mCamera = Object.Get<Camera>() ?? throw new InvalidOperationException($"{Object.Path} has no camera");

    protected override void Enabled()
    {
        this.RegisterEvent<CameraMoveEvent>(OnCameraMoveEvent).DisposeWhenDisabled(this);
        this.RegisterEvent<CameraSizeEvent>(e => SetSize(e.Size)).DisposeWhenDisabled(this);
        this.RegisterEvent<SetCameraEnableEvent>(e => SetInputEnabled(e.Enable)).DisposeWhenDisabled(this);
    }

    protected override void Start()
    {
        mRefrenceCameraOrthographicSize = mCamera.Size;
        FitZoomToCanvas();
    }

    protected override void Update()
    {
        FitZoomToCanvas();
        Follow();
        if (Input.WasPressedThisFrame)
        {
            if (mUICamera.Exists())
                this.SendCommand(new ScreenClickParticlePlayCommand(mUICamera, null));
            this.SendEvent<HasClickEvent>();
        }
        var isOverUI = IsPointerOverUI();
        if (Input.WasPressedThisFrame)
        {
            mCanBeginMove = mCanMove && !isOverUI;
            if (!isOverUI)
                this.SendEvent<BackgroundPressedEvent>();
        }
        if (Input.Wheel != 0 && mCanZoom && !IsOverInterface(Input.MousePosition))
            ZoomBy(Input.Wheel * PixelsPerNotch * mZoomSpeed);
        if (Input.TouchCount > 1)
            HandleFingers();
        else if (mCanMove && mCanBeginMove)
            HandleDrag();
        wasDragging = Pointer.Current is { IsDragging: true };
    }

    /// <summary>Whether the current press started on something that handles it, such as a button, a list or an item.</summary>
    protected virtual bool IsPointerOverUI()
    {
        // Use the object that received the press. In the same frame, another object may already be under the pointer.
        if (Input.WasPressedThisFrame)
            mIsPointerOverUI = !Pointer.IsOn || Pointer.Current?.Hit is { } hit && HandlesPress(hit);
        else if (Input.WasReleasedThisFrame)
            mIsPointerOverUI = false;
        return mIsPointerOverUI;
    }

    /// <summary>Whether the object handles presses itself, so that they don't move the camera.</summary>
    protected virtual bool HandlesPress(StageObject hit) => hit.Get<SelectRoomController>() == null;

    // Returns whether the point is on the UI, where the mouse wheel scrolls lists instead of zooming.
    bool IsOverInterface(Vector2 point)
    {
        mRaycastResults.Clear();
        Pointer.CollectHits(point, mRaycastResults);
        return !Pointer.IsOn || mRaycastResults.Exists(static hit => hit.IsUi);
    }

    /// <summary>When the window is resized, adapts the zoom so that the rooms keep their size relative to the UI.</summary>
    void FitZoomToCanvas()
    {
        if (!mReferenceCanvas.Exists() || mReferenceCanvas.Object.LocalScale.X is var scale && scale == canvasScale)
            return;
        var change = canvasScale == 0 ? 1 / scale / 100 : canvasScale / scale;
        canvasScale = scale;
        mRefrenceCameraOrthographicSize *= change;
        SetSize(mCamera.Size * change);
    }

    void Follow()
    {
        if (!mCaptureCamera.Exists())
            return;
        mCaptureCamera.Object.Position = Object.Position;
        mCaptureCamera.Size = mCamera.Size;
    }

    void HandleFingers()
    {
        shouldRestartDrag = true;
        if (Input.TouchCount > 2)
            return;
        var (one, other) = (Input.GetTouch(0), Input.GetTouch(1));
        if (one.Phase == TouchPhase.Began || other.Phase == TouchPhase.Began)
            BeginZoom(one.Position, other.Position);
        else if (mCanZoom && mCanBeginZoom && (one.Delta != default || other.Delta != default))
            Zoom(one, other);
    }

    /// <summary>Starts zooming with two fingers, which can be on items but not on the UI. Does nothing while an item is being dragged.</summary>
    void BeginZoom(Vector2 one, Vector2 other)
    {
        // The player can start to zoom while dragging the camera, but not while dragging an item. A drag that has just started holds no item yet.
        var isHandFree = mCanBeginMove || !wasDragging;
        mCanBeginZoom = mCanZoom && isHandFree && !IsOverInterface(one) && !IsOverInterface(other);
        if (!mCanBeginZoom)
            return;
        mCanBeginMove = mCanMove;
        Motions.Kill(GetCameraMoveId());
        Pointer.Cancel();
        this.SendEvent<BackgroundPressedEvent>();
    }

    void Zoom(Touch one, Touch other)
    {
        var before = Vector2.Distance(one.Position - one.Delta, other.Position - other.Delta);
        ZoomBy((Vector2.Distance(one.Position, other.Position) - before) * mZoomSpeed);
    }

    void ZoomBy(float change) => SetSize(Math.Clamp(mCamera.Size - change, mMaxOrthographicSize, mMinOrthographicSize));

    void HandleDrag()
    {
        var finger = Input.TouchCount == 0 ? default(Touch?) : Input.GetTouch(0);
        if (finger is { Phase: TouchPhase.Began } || finger is { Phase: not TouchPhase.Ended } && shouldRestartDrag)
        {
            Motions.Kill(GetCameraMoveId());
            mDragOrigin = GetWorldPoint(Input.WasPressedThisFrame ? Input.PressPosition : finger.Value.Position);
            shouldRestartDrag = false;
        }
        else if (finger is { Phase: TouchPhase.Ended } || finger == null && shouldRestartDrag)
        {
            DoBounceAction();
            shouldRestartDrag = false;
        }
        else if (finger is { } held && mDragOrigin - GetWorldPoint(held.Position) is var way && way != Vector3.Zero)
        {
            // Keep the touched point of the scene under the finger.
            Object.Position += way with { Z = 0 };
            ClampCameraPosition();
        }
    }

    void ClampCameraPosition() => MoveTo(new(Object.Position.X, Object.Position.Y));

    void DoBounceAction()
    {
        var at = new Vector2(Object.Position.X, Object.Position.Y);
        var rest = Keep(at, GetScreenRect(), mBounceThresholdDistance);
        if (rest != at)
            Glide(rest, BounceSeconds);
    }

    Motion Glide(Vector2 target, double time)
    {
        Motions.Kill(GetCameraMoveId());
        // Keep the target inside the scene, so that the camera doesn't stop abruptly at the edge.
        return Tween.To(() => new Vector2(Object.Position.X, Object.Position.Y), MoveTo, Keep(target, GetScreenRect()), time)
            .Of(mCamera).Named(GetCameraMoveId());
    }

    void MoveTo(Vector2 position)
    {
        SetClampedPosition(position);
        this.SendCommand(new CameraMovingCommand(mCamera));
    }

    void SetClampedPosition(Vector2 position) => Object.Position = new(Keep(position, GetScreenRect()), Object.Position.Z);

    void SetSize(float size)
    {
        mCamera.Size = size;
        ClampCameraPosition();
        this.SendCommand(new CameraZoomingCommand(mCamera));
    }

    void OnCameraMoveEvent(CameraMoveEvent e)
    {
        SetInputEnabled(e.IsImmediately);
        if (e.IsImmediately)
        {
            SetClampedPosition(new(e.Position.X, e.Position.Y));
            this.SendCommand(new CameraMoveEndCommand(e.MoveType));
            this.SendCommand(new CameraMovingCommand(mCamera));
            return;
        }
        Glide(new(e.Position.X, e.Position.Y), GlideSeconds).OnComplete(() =>
        {
            this.SendCommand(new CameraMoveEndCommand(e.MoveType));
            mCanZoom = mCanMove = true;
        });
    }

    // Stops the camera, and sets whether the player can move and zoom it.
    void SetInputEnabled(bool isEnabled)
    {
        Motions.Kill(GetCameraMoveId());
        mCanMove = mCanZoom = isEnabled;
        mCanBeginMove = mCanBeginZoom = false;
    }
}
