using System.Collections;
using System.Numerics;
using Casolet.Community;
using Casolet.Decor;
using Casolet.Engine;
using Casolet.Platform;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>A print that has just been taken, and the way into the album.</summary>
public sealed class PopupPhotoShow : BasePopup
{
    const float ComesOut = .4f, Develops = .8f;

    public RawImage? mRawImage;
    /// <summary>The paper. It is as high as its picture needs.</summary>
    public StageObject? print;
    /// <summary>Where the print comes from.</summary>
    public StageObject? camera;
    /// <summary>Lies over the picture until it has its colors.</summary>
    public Image? white;
    public StageObject? mSaveButton;
    public StageObject? mUpButton;

    Texture? mTexture2D;
    EPostType postType;

    /// <summary>From now on the picture is the window's, and ends with it.</summary>
    public void RefreshCaptureImage(Texture texture2D, EPostType ePostType)
    {
        mTexture2D = texture2D;
        mUpButton?.SetActive(ePostType != EPostType.None);
        postType = ePostType;
        if (!mRawImage.Exists())
            return;
        mRawImage.Texture = texture2D;
        if (print.Exists())
            print.Size += new Vector2(0, mRawImage.Object.Size.X * texture2D.Height / texture2D.Width - mRawImage.Object.Size.Y);
    }

    protected override IEnumerator ShowWindowByAnimation()
    {
        if (!print.Exists() || !camera.Exists() || !white.Exists())
            yield break;
        var rest = print.LocalPosition;
        print.LocalPosition = camera.LocalPosition;
        print.LocalScale = new Vector3(.2f);
        white.Color = Color.White;
        Tween.To(() => white.Color, value => white.Color = value, Color.White.WithAlpha(0), Develops).Of(white.Object);
        print.ScaleTo(1, ComesOut).With(Ease.OutCubic);
        yield return print.MoveLocallyTo(rest, ComesOut).With(Ease.OutCubic);
    }

    protected override void OnShowComplete()
    {
        base.OnShowComplete();
        mSaveButton?.OnUpOnceClick((_, _) => Save());
        mUpButton?.OnUpOnceClick((_, _) => Post());
    }

    protected override void CleanOnDestroy()
    {
        base.CleanOnDestroy();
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
        AddMyPostCommand.Post(mTexture2D, postType, "DressUpBody", postSource: 2);
        this.SendCommand(new CommonTipCommand("Common_Vote001"));
    }

    void Save()
    {
        if (mTexture2D == null || !this.GetSystem<IOSystem>().IsDiskEnough())
            return;
        if (this.GetSystem<GameSystem>().CurRunGameNumber == PageNumber.P003Casolet)
            this.SendCommand(new SendDecorsBvCommand(6));
        VTNative.Instance.SaveTextureToSystemAlbum(mTexture2D);
        // Only now is it true.
        this.SendCommand(new CommonTipCommand("Common_Photo001"));
    }
}
