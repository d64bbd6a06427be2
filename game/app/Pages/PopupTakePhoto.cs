using Casolet.Decor;
using Casolet.Engine;
using Casolet.Platform;
using Casolet.Rooms;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>A frame over the page, and a shutter.</summary>
public sealed class PopupTakePhoto : BasePopup
{
    public StageObject? mSaveButton;
    public StageObject? mCaptureRectTransform;
    public StageObject? mContent;

    Action? _saveCallFunc;

    /// <param name="saveCallFunc">Takes the photo.</param>
    /// <param name="positionY">Where the frame stands, if it is to be moved.</param>
    public void SetCaptureData(Action saveCallFunc, bool changePositionY, float positionY)
    {
        _saveCallFunc = saveCallFunc;
        if (!changePositionY || !mCaptureRectTransform.Exists() || !mContent.Exists())
            return;
        mContent.LocalPosition = mContent.LocalPosition with { Y = positionY - mCaptureRectTransform.LocalPosition.Y };
        mCaptureRectTransform.LocalPosition = mCaptureRectTransform.LocalPosition with { Y = positionY };
    }

    protected override void OnBeginShow()
    {
        base.OnBeginShow();
        this.SendEvent<BeginPhotoEvent>();
    }

    protected override void OnShowComplete()
    {
        base.OnShowComplete();
        mSaveButton?.OnUpOnceClick((_, _) => Save(), buttonSound: "");
        this.RegisterEvent<CameraCaptureDataEvent>(_ => Close(CloseSound)).EndWith(this);
    }

    void Save()
    {
        if (this.SendCommand(new IsDiskEnoughCommand()))
            this.SendEvent<IClBvEvent>(new MainButtonBvEvent { ButtonId = 7 });
        // Where nobody decorates, this says nothing.
        this.SendCommand(new SendDecorsBvCommand(6));
        _saveCallFunc?.Invoke();
    }

    protected override void OnBeginHide()
    {
        base.OnBeginHide();
        this.SendEvent<EndPhotoEvent>();
    }
}
