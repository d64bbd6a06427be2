using System.Collections;
using System.Numerics;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>
/// The camera before the rooms. The player pans and zooms it; other parts send it somewhere. Whoever moves it, it never shows what
/// lies beyond the scene. While a finger is down it may go a little too far, and glides back afterwards. Two fingers hold two places
/// of the world, and so zoom and move it.
/// </summary>
public class CameraController : AbstractDataStagehandBehaviourController
{
    const double GlideTime = .5, BounceTime = .2, ZoomTime = .15;

    public Canvas? mReferenceCanvas;

    /// <summary>What may be seen, about the middle of the world.</summary>
    public float mSceneWidth = 10;
    public float mSceneHeight = 20;

    /// <summary>How much farther down one may look: the interface lies over what isn't there.</summary>
    public float mSceneBelow;

    /// <summary>Goes wherever this one goes.</summary>
    public Camera? mCaptureCamera;
    public Camera? mUICamera;

    /// <summary>How far a pan may go beyond where the camera rests.</summary>
    public float mBounceThresholdDistance = 1;

    /// <summary>For each notch of the wheel.</summary>
    public float mZoomSpeed = .05f;

    readonly List<PointerHit> mRaycastResults = [];
    Camera mCamera = null!;
    Vector3 mDragOrigin;
    float mRefrenceCameraOrthographicSize;
    float canvasScale;
    float zoomTarget;
    bool mCanZoom, mCanMove, mCanBeginMove, mCanBeginZoom, mIsPointerOverUI, wasDragging;

    // After two fingers the one that is left takes hold anew: else the view would leap to it.
    bool mustHoldAnew;

    // The farthest and the nearest view.
    float mMinOrthographicSize => Farthest * mRefrenceCameraOrthographicSize;
    float mMaxOrthographicSize => .53f * mRefrenceCameraOrthographicSize;

    /// <summary>How much more the farthest view shows than the first one.</summary>
    protected virtual float Farthest => 1.4f;

    string ZoomId => $"{mCamera.GetHashCode()}[zoom]";

    /// <summary>All glides of the camera have this name.</summary>
    public string GetCameraMoveId() => $"{mCamera.GetHashCode()}[DoBounceAction]";

    public Vector3 GetWorldPoint(Vector2 screenPos) => mCamera.ScreenToWorld(screenPos);

    /// <summary>Where the middle of the view may be. Of a scene that is smaller than the view one sees the middle.</summary>
    public Rect GetScreenRect()
    {
        var reach = Vector2.Max(new Vector2(mSceneWidth, mSceneHeight) / 2 - new Vector2(mCamera.Size * mCamera.Aspect, mCamera.Size), Vector2.Zero);
        return Rect.Between(-reach - new Vector2(0, mSceneBelow), reach);
    }

    /// <summary>The nearest place to the point that is so far inside the rectangle, or its middle where it is too narrow.</summary>
    public static Vector2 Keep(Vector2 point, Rect area, float inside = 0)
    {
        var reach = Vector2.Max(area.Size / 2 - new Vector2(inside), Vector2.Zero);
        return Vector2.Clamp(point, area.Center - reach, area.Center + reach);
    }

    protected override void Created() => mCamera = Object.Get<Camera>() ?? throw new InvalidOperationException($"{Object.Path} has no camera");

    protected override void Enabled()
    {
        this.RegisterEvent<CameraMoveEvent>(OnCameraMoveEvent).EndWhenDisabled(this);
        this.RegisterEvent<CameraGlideEvent>(OnCameraGlideEvent).EndWhenDisabled(this);
        this.RegisterEvent<CameraSizeEvent>(e => SetSize(e.Size)).EndWhenDisabled(this);
        this.RegisterEvent<SetCameraEnableEvent>(e => Allow(e.Enable)).EndWhenDisabled(this);
    }

    protected override IEnumerator? Start()
    {
        mRefrenceCameraOrthographicSize = mCamera.Size;
        FitCanvas();
        return null;
    }

    protected override void Update()
    {
        FitCanvas();
        Follow();
        if (Input.WentDown)
        {
            if (mUICamera.Exists())
                this.SendCommand(new ScreenClickParticlePlayCommand(mUICamera, null));
            this.SendEvent<HasClickEvent>();
        }
        var isOverUI = IsPointerOverUI();
        if (Input.WentDown)
        {
            mCanBeginMove = mCanMove && !isOverUI;
            if (!isOverUI)
                this.SendEvent<PressedBesideEvent>();
        }
        if (Input.Wheel != 0 && mCanZoom && !IsOverInterface(Input.MousePosition))
            ApplyZoom(Input.Wheel * mZoomSpeed);
        if (Input.TouchCount > 1)
            HandleFingers();
        else if (mCanMove && mCanBeginMove)
            HandleDrag();
        wasDragging = Pointer.Current is { IsDragging: true };
    }

    /// <summary>Whether the press that goes on began on something that answers presses itself: a button, a list, a thing.</summary>
    protected virtual bool IsPointerOverUI()
    {
        // What took the press, not what lies under the pointer now: that may have gone on in the same frame.
        if (Input.WentDown)
            mIsPointerOverUI = !Pointer.IsOn || Pointer.Current?.Hit is { } hit && Holds(hit);
        else if (Input.WentUp)
            mIsPointerOverUI = false;
        return mIsPointerOverUI;
    }

    /// <summary>Whether a press on it doesn't move the camera.</summary>
    protected virtual bool Holds(StageObject hit) => hit.Get<SelectRoomController>() == null;

    // The wheel scrolls a list that lies under the pointer, and zooms everywhere else.
    bool IsOverInterface(Vector2 point)
    {
        mRaycastResults.Clear();
        Pointer.HitAll(point, mRaycastResults);
        return !Pointer.IsOn || mRaycastResults.Exists(static hit => hit.IsUi);
    }

    /// <summary>A room is as wide as the interface on every screen, also when the window changes.</summary>
    void FitCanvas()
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

    public void ApplyZoom(float increment) => ZoomTo(Math.Clamp(zoomTarget - increment, mMaxOrthographicSize, mMinOrthographicSize), ZoomTime);

    void ZoomTo(float target, double time)
    {
        zoomTarget = target;
        Motions.Kill(ZoomId);
        Tween.To(() => mCamera.Size, Zoom, target, time).Of(mCamera).Named(ZoomId);

        void Zoom(float size)
        {
            mCamera.Size = size;
            ClampCameraPosition();
            this.SendCommand(new CameraZoomingCommand(mCamera));
        }
    }

    void HandleFingers()
    {
        mustHoldAnew = true;
        if (Input.TouchCount > 2)
            return;
        var (one, other) = (Input.GetTouch(0), Input.GetTouch(1));
        if (one.Phase == TouchPhase.Began || other.Phase == TouchPhase.Began)
            BeginZoom(one.Position, other.Position);
        else if (mCanZoom && mCanBeginZoom && (one.Delta != default || other.Delta != default))
            Zoom(one, other);
    }

    /// <summary>A thing in the hand stays there. Else two fingers beside the interface belong to the camera, whatever lies below them.</summary>
    void BeginZoom(Vector2 one, Vector2 other)
    {
        // A drag that begins together with the second finger has lifted nothing yet.
        var isHandFree = mCanBeginMove || !wasDragging;
        mCanBeginZoom = mCanZoom && isHandFree && !IsOverInterface(one) && !IsOverInterface(other);
        if (!mCanBeginZoom)
            return;
        mCanBeginMove = mCanMove;
        Motions.Kill(GetCameraMoveId());
        Pointer.Cancel();
        this.SendEvent<PressedBesideEvent>();
    }

    void Zoom(Touch one, Touch other)
    {
        var before = Vector2.Distance(one.Position - one.Delta, other.Position - other.Delta);
        var now = Math.Max(Vector2.Distance(one.Position, other.Position), 1);
        var middle = (one.Position + other.Position) / 2;
        var held = GetWorldPoint(middle - (one.Delta + other.Delta) / 2);
        SetSize(Math.Clamp(mCamera.Size * before / now, mMaxOrthographicSize, mMinOrthographicSize));
        Object.Position += (held - GetWorldPoint(middle)) with { Z = 0 };
        ClampCameraPosition();
    }

    void HandleDrag()
    {
        var finger = Input.TouchCount == 0 ? default(Touch?) : Input.GetTouch(0);
        if (finger is { Phase: TouchPhase.Began } || finger is { Phase: not TouchPhase.Ended } && mustHoldAnew)
        {
            Motions.Kill(GetCameraMoveId());
            mDragOrigin = GetWorldPoint(Input.WentDown ? Input.PressPosition : finger.Value.Position);
            mustHoldAnew = false;
        }
        else if (finger is { Phase: TouchPhase.Ended } || finger == null && mustHoldAnew)
        {
            DoBounceAction();
            mustHoldAnew = false;
        }
        else if (finger is { } held && mDragOrigin - GetWorldPoint(held.Position) is var way && way != Vector3.Zero)
        {
            // What was touched first stays under the finger.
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
            Glide(rest, BounceTime);
    }

    Motion Glide(Vector2 target, double time)
    {
        Motions.Kill(GetCameraMoveId());
        // Kept inside from the start: it would stop short at the edge.
        return Tween.To(() => new Vector2(Object.Position.X, Object.Position.Y), MoveTo, Keep(target, GetScreenRect()), time)
            .Of(mCamera).Named(GetCameraMoveId());
    }

    void MoveTo(Vector2 position)
    {
        PutAt(position);
        this.SendCommand(new CameraMovingCommand(mCamera));
    }

    void PutAt(Vector2 position) => Object.Position = new(Keep(position, GetScreenRect()), Object.Position.Z);

    void SetSize(float size)
    {
        Motions.Kill(ZoomId);
        mCamera.Size = zoomTarget = size;
        ClampCameraPosition();
        this.SendCommand(new CameraZoomingCommand(mCamera));
    }

    void OnCameraMoveEvent(CameraMoveEvent e)
    {
        Allow(e.IsImmediately);
        if (e.IsImmediately)
        {
            PutAt(new(e.Position.X, e.Position.Y));
            this.SendCommand(new CameraMoveEndCommand(e.MoveType));
            this.SendCommand(new CameraMovingCommand(mCamera));
            return;
        }
        Glide(new(e.Position.X, e.Position.Y), GlideTime).OnComplete(() =>
        {
            this.SendCommand(new CameraMoveEndCommand(e.MoveType));
            mCanZoom = mCanMove = true;
        });
    }

    void OnCameraGlideEvent(CameraGlideEvent e)
    {
        Glide(new(e.Position.X, e.Position.Y), GlideTime);
        ZoomTo(e.Size, GlideTime);
    }

    // A pan that goes on ends here: it must not pull the camera back from where it was sent.
    void Allow(bool isFree)
    {
        Motions.Kill(GetCameraMoveId());
        mCanMove = mCanZoom = isFree;
        mCanBeginMove = mCanBeginZoom = false;
    }
}
