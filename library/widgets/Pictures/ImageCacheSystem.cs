using System.Collections;

namespace Casolet.Widgets;

/// <summary>Sent when an image has been loaded. The cache owns the texture.</summary>
/// <param name="Url">The URL that was requested.</param>
public readonly record struct GetImageCacheSuccessEvent(string Url, Texture Tex);

/// <summary>Sent when an image couldn't be loaded. Requesting it again starts a new attempt.</summary>
public readonly record struct GetImageCacheFailEvent(string Url);

/// <summary>
/// Loads images from memory, from the player's data folder or from the web, and scales them to one small size.
/// Pages show them with an <see cref="ImageCacheController"/>. To load an image in advance, call <see cref="LoadImage"/>.
/// </summary>
public sealed class ImageCacheSystem : AbstractSystem
{
    public const string SettingsPath = "Blueprints/Assets/ImageCacheAssets.asset";

    const double RequestTimeoutSeconds = 30;

    readonly List<string> _downloadingList = [];
    readonly Queue<string> _waitingDownloadQueue = new();
    ImageCacheAsset? _imageCacheConfig;
    ImageCacheModel? _cacheModel;

    /// <summary>
    /// Creates the request for an image that isn't a local file, from its URL and a timeout in seconds. Returns null if the URL isn't allowed.
    /// The game replaces this function, to download images from its own server.
    /// </summary>
    public static Func<string, double, WebRequest?> Ask { get; set; } = WebRequest.GetPicture;

    ImageCacheModel CacheModel => _cacheModel ??= this.GetModel<ImageCacheModel>();

    protected override void OnInit()
    {
        _imageCacheConfig = Engine.Assets.Load<ImageCacheAsset>(SettingsPath);
        if (_imageCacheConfig == null)
            this.LogError("ImageCacheAsset 加载失败！请确认Resources下面有ImageCacheAsset文件！");
        else
            CacheModel.InitConfig(_imageCacheConfig);
    }

    protected override void OnReset() => ClearDownloadingList();

    /// <summary>Loads an image, then sends a success or a failure event. If the image is cached, this happens within the call.</summary>
    public void LoadImage(string url)
    {
        if (_imageCacheConfig == null)
        {
            this.LogError("ImageCacheAsset 加载失败！请确认Resources下面有ImageCacheAsset文件！");
            return;
        }
        var key = KilnFresco.GetCacheHashKey(url);
        if (CacheModel.TryGetBitmap(key, out var texture) || !KilnFresco.IsLocalUrl(url) && TryLoadFile(key, out texture))
            this.SendEvent(new GetImageCacheSuccessEvent(url, texture));
        else
            DownloadTexture(url);
    }

    /// <summary>
    /// Keeps a texture in memory until <see cref="ReleaseTextureReference"/> is called. <see cref="ImageCacheController"/> calls both methods.
    /// </summary>
    public void AcquireTextureReference(string url) => CacheModel.AcquireTextureReference(KilnFresco.GetCacheHashKey(url));

    public void ReleaseTextureReference(string url) => CacheModel.ReleaseTextureReference(KilnFresco.GetCacheHashKey(url));

    public bool HasDiskCache(string url) => CacheModel.HasDiskCache(KilnFresco.GetCacheHashKey(url));

    /// <summary>Deletes the cached files of an image. Components that show it aren't affected.</summary>
    public void Forget(string url) => CacheModel.RemoveErrorDiskCache(KilnFresco.GetCacheHashKey(url));

    /// <summary>Destroys all cached textures, even those that are currently shown, except those of the given URLs.</summary>
    public void ClearTextureCacheByIgnoreList(IEnumerable<string> urls) =>
        CacheModel.ClearTextureCacheByIgnoreList(urls.Select(KilnFresco.GetCacheHashKey).ToHashSet());

    /// <summary>Cancels all waiting downloads. Running ones continue and still send their events.</summary>
    public void ClearDownloadingList()
    {
        _downloadingList.Clear();
        _waitingDownloadQueue.Clear();
    }

    internal static WebRequest? Request(string url) =>
        KilnFresco.IsLocalUrl(url) ? WebRequest.GetPicture(url, RequestTimeoutSeconds) : Ask(url, RequestTimeoutSeconds);

    bool TryLoadFile(uint key, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Texture? texture)
    {
        texture = null;
        if (!CacheModel.TryGetDisk(key, out var bytes))
            return false;
        texture = KilnFresco.RawBytesToTexture(bytes);
        if (texture == null)
            CacheModel.RemoveErrorDiskCache(key);
        else
            CacheModel.AddToBitmapCache(key, texture);
        return texture != null;
    }

    string Counts => $"downloading count = {_downloadingList.Count}  waiting count = {_waitingDownloadQueue.Count}";

    void DownloadTexture(string url)
    {
        if (_downloadingList.Contains(url) || _waitingDownloadQueue.Contains(url))
            return;
        this.LogInformation($"ImageCache=> DownloadTexture begin url = {url}  {Counts}");
        if (_downloadingList.Count >= _imageCacheConfig!.maxConcurrent)
        {
            _waitingDownloadQueue.Enqueue(url);
            return;
        }
        _downloadingList.Add(url);
        Coroutines.Run(DownloadTextureRoutine(url));
    }

    IEnumerator DownloadTextureRoutine(string url)
    {
        using var request = Request(url);
        if (request != null)
            yield return request.Send();
        _downloadingList.Remove(url);
        if (_waitingDownloadQueue.TryDequeue(out var next))
            DownloadTexture(next);
        if (request?.Picture is not { } picture)
        {
            Fail(url, request?.Error ?? "the URL isn't allowed");
            yield break;
        }
        this.LogInformation($"ImageCache=> DownloadTexture Success url = {url}  {Counts}");
        // Scale the image on a background thread, to avoid a stutter.
        var (width, height) = (_imageCacheConfig!.thumbnailWidth, _imageCacheConfig.thumbnailHeight);
        var shrinking = Task.Run(() => KilnFresco.ScaleTexture(picture, width, height));
        while (!shrinking.IsCompleted)
            yield return null;
        picture.Destroy();
        if (!shrinking.IsCompletedSuccessfully)
        {
            Fail(url, shrinking.Exception!.GetBaseException().Message);
            yield break;
        }
        var thumbnail = shrinking.Result;
        this.GetSystem<ASTCTaskSystem>().AddAstcTask(new(thumbnail, _imageCacheConfig.runtimeTextureFormat, compressed =>
        {
            thumbnail.Destroy();
            if (compressed == null)
                Fail(url, "the image can't be compressed");
            else
                Keep(url, compressed);
        }));
    }

    void Keep(string url, Texture compressed)
    {
        var key = KilnFresco.GetCacheHashKey(url);
        if (!KilnFresco.IsLocalUrl(url))
            CacheModel.AddToDiskCache(key, KilnFresco.TextureToRawBytes(compressed));
        compressed.DecompressInBackground();
        compressed.ApplyAndFreePixels();
        compressed.IsExcludedFromTexturePages = true;
        // If the image was loaded twice, keep the first texture, because components may already show it.
        if (!CacheModel.AddToBitmapCache(key, compressed) && CacheModel.TryGetBitmap(key, out var earlier))
        {
            compressed.Destroy();
            compressed = earlier;
        }
        this.SendEvent(new GetImageCacheSuccessEvent(url, compressed));
    }

    void Fail(string url, string problem)
    {
        this.LogInformation($"ImageCache=> Download failed url = {url}  failed: {problem}");
        this.SendEvent(new GetImageCacheFailEvent(url));
    }
}
