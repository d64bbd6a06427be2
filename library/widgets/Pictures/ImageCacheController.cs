namespace Casolet.Widgets;

public enum ImageCacheState { None, Loading, Success, Fail }

/// <summary>Shows an image from the web. Call <see cref="ReleaseTextureCache"/> when the image isn't needed any more.</summary>
public sealed class ImageCacheController : UpdatableComponent, IModelAndSystemUser
{
    ImageCacheSystem? _cacheSystem;
    string _imageUrl = "";
    Action<ImageCacheState>? _callFun;
    ImageCacheState _state;
    bool _isRegisterEvent;

    // The image that is currently shown. The cache keeps its texture in memory until this component releases it.
    string heldUrl = "";
    Texture? held;

    /// <summary>Shown while the image is loading.</summary>
    public Texture? defaultTex { get; set; }

    public RawImage? targetImage { get; set; }
    public SpriteRenderer? targetSpriteRenderer { get; set; }

    /// <summary>Whether to wait before showing the image, for example while its list cell is moving.</summary>
    [DataIgnore]
    public bool NeedWaitingForFilling
    {
        get;
        set
        {
            field = value;
            RequestAgain();
        }
    }

    public ImageCacheState State => _state;

    bool CanShow => !NeedWaitingForFilling && Object.IsActiveInTree;

    ImageCacheSystem CacheSystem => _cacheSystem ??= this.GetSystem<ImageCacheSystem>();

    /// <summary>
    /// Loads and shows an image. <paramref name="callFun"/> is called with Loading, and then with Success or Fail.
    /// Cached images are shown within this call. Until an image is loaded, <see cref="defaultTex"/> or else the previous image is shown.
    /// After a failure, call this again to retry.
    /// </summary>
    public void SetImageUrl(string url, Action<ImageCacheState>? callFun = null)
    {
        if (!_isRegisterEvent)
        {
            _isRegisterEvent = true;
            this.RegisterEvent<GetImageCacheSuccessEvent>(OnSuccess).DisposeWith(this);
            this.RegisterEvent<GetImageCacheFailEvent>(OnFail).DisposeWith(this);
        }
        (_imageUrl, _callFun, _state) = (url, callFun, ImageCacheState.Loading);
        if (CanShow)
            ReportLoading();
        // Skip this image if the caller has already requested another one.
        if (_imageUrl == url)
            CacheSystem.LoadImage(url);
    }

    /// <summary>
    /// Releases the current image, so that the cache can destroy its texture. The UI image and the sprite renderer still refer to this texture:
    /// clear them too before the object is put into a pool.
    /// </summary>
    public void ReleaseTextureCache()
    {
        ReleaseHeldTexture();
        (_imageUrl, _callFun, _state) = ("", null, ImageCacheState.None);
    }

    protected override void Enabled() => RequestAgain();

    protected override void Destroyed() => ReleaseTextureCache();

    void ReleaseHeldTexture()
    {
        // If the texture was destroyed, its references are gone too. Releasing one now could affect a newer texture with the same URL.
        if (held.Exists())
            CacheSystem.ReleaseTextureReference(heldUrl);
        (heldUrl, held) = ("", null);
    }

    /// <summary>
    /// If the image is still loading, requests it again. It may have arrived while it couldn't be shown, or its request may have been cancelled.
    /// </summary>
    public void RequestAgain()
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
            ReleaseHeldTexture();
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
