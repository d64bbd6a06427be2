using Casolet.Community;
using Casolet.Decor;
using Casolet.Platform;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>Shows a photo that was just taken. The player can save it to the system's photo album or post it.</summary>
public sealed class PopupPhotoShow : BasePopup
{
    public RawImage? mRawImage;
    /// <summary>The paper on which the photo is printed. Its height is adjusted to the image.</summary>
    public StageObject? print;
    public StageObject? mSaveButton;
    public StageObject? mUpButton;

    Texture? mTexture2D;
    EPostType postType;

    /// <summary>Sets the photo. The popup takes ownership of the texture and destroys it.</summary>
    public void RefreshCaptureImage(Texture texture2D, EPostType ePostType)
    {
        mTexture2D = texture2D;
        mUpButton?.SetActive(ePostType != EPostType.None);
        postType = ePostType;
        if (!mRawImage.Exists())
            return;
        mRawImage.Texture = texture2D;
        print?.Size += new Vector2(0, mRawImage.Object.Size.X * texture2D.Height / texture2D.Width - mRawImage.Object.Size.Y);
    }

    protected override void OnShowComplete()
    {
        base.OnShowComplete();
        mSaveButton?.OnUpOnceClick((_, _) => Save());
        mUpButton?.OnUpOnceClick((_, _) => Post());
    }

    protected override void CleanOnDestroy()
    {
        mTexture2D?.Destroy();
        mTexture2D = null;
    }

    void Post()
    {
        if (mTexture2D == null || !this.GetSystem<IOSystem>().IsDiskEnough())
            return;
        if (this.GetModel<CommunityModel>().IsPostFull)
        {
            this.SendCommand(new CommonTipCommand("Common_Tips003"));
            return;
        }
        AddMyPostCommand.Post(mTexture2D, postType, Screenshots.Outfit, postSource: 2);
        this.SendCommand(new CommonTipCommand("Common_Vote001"));
    }

    void Save()
    {
        if (mTexture2D == null || !this.GetSystem<IOSystem>().IsDiskEnough())
            return;
        if (this.GetSystem<GameSystem>().CurRunGameNumber == PageNumber.P003Casolet)
            this.SendCommand(new SendDecorsBvCommand(DecorAction.SavePhoto));
        try
        {
            VTNative.Instance.SaveTextureToSystemAlbum(mTexture2D);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            this.LogError($"The photo can't be saved: {problem.Message}");
            this.SendCommand(new CommonTipCommand("Common_Photo002"));
            return;
        }
        // The tip says that the photo was saved, so show it last.
        this.SendCommand(new CommonTipCommand("Common_Photo001"));
    }
}
