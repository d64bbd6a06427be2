using Casolet.Engine;

namespace Casolet.Widgets;

public enum ImageCacheState { None, Loading, Success, Fail }

/// <summary>
/// Shows a picture from the web on a raw image, a sprite renderer or both. A template sets the targets; the page calls
/// <see cref="SetImageUrl"/> for each thing that the object shows, and <see cref="ReleaseTextureCache"/> when it is put away for later.
/// </summary>
public sealed class ImageCacheController : Stagehand, IArchitectureMember
{
    ImageCacheSystem? _cacheSystem;
    string _imageUrl = "";
    Action<ImageCacheState>? _callFun;
    ImageCacheState _state;
    bool _isRegisterEvent;

    // What is shown, and kept in memory for that.
    string heldUrl = "";
    Texture? held;

    /// <summary>Shown while the picture is on its way.</summary>
    public Texture? defaultTex { get; set; }

    public RawImage? targetImage { get; set; }
    public SpriteRenderer? targetSpriteRenderer { get; set; }

    /// <summary>While it is set nothing is shown or reported: for cells that are still moving to their place.</summary>
    [NotWired]
    public bool NeedWaitingForFilling
    {
        get;
        set
        {
            field = value;
            AskAgain();
        }
    }

    public ImageCacheState State => _state;

    bool CanShow => !NeedWaitingForFilling && Object.IsActiveInTree;

    ImageCacheSystem CacheSystem => _cacheSystem ??= this.GetSystem<ImageCacheSystem>();

    /// <summary>
    /// Loads and shows a picture. <paramref name="callFun"/> hears "Loading", then "Success" or "Fail": within this call when the
    /// picture is on this computer. Until then the earlier picture stays, unless there is a default one. After a failure calling it
    /// once more tries again.
    /// </summary>
    public void SetImageUrl(string url, Action<ImageCacheState>? callFun = null)
    {
        if (!_isRegisterEvent)
        {
            _isRegisterEvent = true;
            this.RegisterEvent<GetImageCacheSuccessEvent>(OnSuccess).EndWith(this);
            this.RegisterEvent<GetImageCacheFailEvent>(OnFail).EndWith(this);
        }
        (_imageUrl, _callFun, _state) = (url, callFun, ImageCacheState.Loading);
        if (CanShow)
            ReportLoading();
        // Whoever heard that may have set another one.
        if (_imageUrl == url)
            CacheSystem.LoadImage(url);
    }

    /// <summary>
    /// Forgets the picture, so that the cache may let go of it.
    /// It is still shown: who puts the object away empties its target, too.
    /// </summary>
    public void ReleaseTextureCache()
    {
        GiveBack();
        (_imageUrl, _callFun, _state) = ("", null, ImageCacheState.None);
    }

    protected override void Enabled() => AskAgain();

    protected override void Destroyed() => ReleaseTextureCache();

    void GiveBack()
    {
        // With a texture that is gone its references are gone, and others may have taken new ones.
        if (held.Exists())
            CacheSystem.ReleaseTextureReference(heldUrl);
        (heldUrl, held) = ("", null);
    }

    /// <summary>For a picture that is still on its way: it may have come while it couldn't be shown, or the cache no longer waits for it.</summary>
    public void AskAgain()
    {
        if (_state != ImageCacheState.Loading || !CanShow)
            return;
        CacheSystem.LoadImage(_imageUrl);
        if (_state == ImageCacheState.Loading)
            ReportLoading();
    }

    void OnSuccess(GetImageCacheSuccessEvent message)
    {
        if (message.Url != _imageUrl || !CanShow)
            return;
        if (held != message.Tex)
        {
            CacheSystem.AcquireTextureReference(_imageUrl);
            GiveBack();
            (heldUrl, held) = (_imageUrl, message.Tex);
        }
        Show(message.Tex);
        _state = ImageCacheState.Success;
        _callFun?.Invoke(_state);
    }

    void OnFail(GetImageCacheFailEvent message)
    {
        if (message.Url != _imageUrl || !CanShow)
            return;
        _state = ImageCacheState.Fail;
        _callFun?.Invoke(_state);
    }

    void ReportLoading()
    {
        if (defaultTex.Exists())
            Show(defaultTex);
        _callFun?.Invoke(_state);
    }

    void Show(Texture texture)
    {
        if (targetImage.Exists())
            targetImage.Texture = texture;
        if (targetSpriteRenderer.Exists())
            targetSpriteRenderer.Sprite = new Sprite(texture);
    }
}
