using Casolet.Platform;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.App;

/// <summary>A popup for taking a photo of the page, with a frame and a shutter button. It closes after the photo has been taken.</summary>
public sealed class PopupTakePhoto : BasePopup
{
    /// <summary>Shape of the opening in the photo frame, through which the player sees what will be photographed.</summary>
    public Sprite? mRectangleShape;
    public StageObject? mSaveButton;
    public GuideMask2DScript? mUnMask;
    /// <summary>The area that the picture will show.</summary>
    public StageObject? mCaptureRectTransform;
    /// <summary>Parent of all objects that move together with the photo frame.</summary>
    public StageObject? mContent;

    Action? _saveCallFunc;

    /// <param name="saveCallFunc">Takes the photo. If null, the popup takes a photo of the area in the frame.</param>
    /// <param name="positionY">Vertical position of the frame. Only used if <paramref name="changePositionY"/> is true.</param>
    /// <param name="size">Size of the frame. Null for the default size.</param>
    public void SetCaptureData(Action? saveCallFunc, bool changePositionY, float positionY, Vector2? size = null)
    {
        _saveCallFunc = saveCallFunc;
        if (size is { } shape)
            mCaptureRectTransform?.Size = shape;
        if (!changePositionY || !mCaptureRectTransform.Exists() || !mContent.Exists())
            return;
        mContent.LocalPosition = mContent.LocalPosition with { Y = positionY - mCaptureRectTransform.LocalPosition.Y };
        mCaptureRectTransform.LocalPosition = mCaptureRectTransform.LocalPosition with { Y = positionY };
    }

    protected override void OnBeginShow()
    {
        if (mUnMask.Exists())
            mUnMask.Shape = mRectangleShape;
        this.SendCommand(new Collider2DEnableCommand(false));
        this.SendEvent<BeginPhotoEvent>();
    }

    protected override void OnShowComplete()
    {
        base.OnShowComplete();
        mSaveButton?.OnUpOnceClick((_, _) => Save(), buttonSound: "");
        this.RegisterEvent<CameraCaptureDataEvent>(_ => Close(CloseSound)).DisposeWith(this);
    }

    protected override void OnBeginHide()
    {
        this.SendCommand(new Collider2DEnableCommand(true));
        this.SendEvent<EndPhotoEvent>();
    }

    protected override IEnumerator ShowWindowByAnimation() => NoAnimation();

    protected override IEnumerator HideWindowByAnimation() => NoAnimation();

    void Save()
    {
        SoundManager.ExecuteEvent("SFX_Common_UI_TakePhoto");
        if (!this.GetSystem<IOSystem>().IsDiskEnough())
            return;
        if (_saveCallFunc != null)
        {
            _saveCallFunc();
            return;
        }
        this.Report(new MainButtonBvEvent(ButtonId: MainButton.SavePhoto));
        this.SendCommand(new DailyTaskCommand(TaskType.Picture));
        if (mCaptureRectTransform.Exists())
            this.SendCommand(new CameraCaptureCommand(CameraCaptureSource.MainScene, mCaptureRectTransform, isVibrate: true));
    }
}
