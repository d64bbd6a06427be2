using System.Collections;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>A picture is there. Its texture belongs to the cache.</summary>
/// <param name="Url">As it was asked for.</param>
public readonly record struct GetImageCacheSuccessEvent(string Url, Texture Tex);

/// <summary>A picture can't be had now. Who asks again tries again.</summary>
public readonly record struct GetImageCacheFailEvent(string Url);

/// <summary>
/// Finds the pictures of others: in memory, in the player's data folder, or on the web, from where they come in one small size.
/// Pages show them with an <see cref="ImageCacheController"/>; <see cref="LoadImage"/> alone fetches one for later.
/// </summary>
public sealed class ImageCacheSystem : AbstractSystem
{
    public const string SettingsPath = "Blueprints/Assets/ImageCacheAssets.asset";

    const double Patience = 30;

    /// <summary>Tells whole pictures from the small ones of the same address.</summary>
    const string Whole = "whole ";

    readonly List<string> _downloadingList = [];
    readonly Queue<string> _waitingDownloadQueue = new();
    ImageCacheAsset? _imageCacheConfig;
    ImageCacheModel? _cacheModel;

    /// <summary>
    /// How an address that isn't a file's becomes a request: the game knows where its servers are.
    /// Null is a picture that nobody has.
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

    /// <summary>Answers by one of the two events: inside this call when the picture is on this computer.</summary>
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

    /// <summary>The picture stays in memory until as many references are given back. <see cref="ImageCacheController"/> does both.</summary>
    public void AcquireTextureReference(string url) => CacheModel.AcquireTextureReference(KilnFresco.GetCacheHashKey(url));

    public void ReleaseTextureReference(string url) => CacheModel.ReleaseTextureReference(KilnFresco.GetCacheHashKey(url));

    /// <summary>A picture as large as it came, if one was kept. It stays until it is given back.</summary>
    public Texture? BorrowWhole(string url)
    {
        var key = KilnFresco.GetCacheHashKey(Whole + url);
        if (!CacheModel.TryGetBitmap(key, out var texture) && !TryLoadFile(key, out texture))
            return null;
        CacheModel.AcquireTextureReference(key);
        return texture;
    }

    /// <summary>Takes over a picture, which the caller has borrowed from now on. False leaves it to him.</summary>
    public bool KeepWhole(string url, Texture picture)
    {
        var key = KilnFresco.GetCacheHashKey(Whole + url);
        if (!CacheModel.AddToBitmapCache(key, picture))
            return false;
        CacheModel.AcquireTextureReference(key);
        if (!KilnFresco.IsLocalUrl(url))
            CacheModel.AddToDiskCache(key, KilnFresco.TextureToRawBytes(picture));
        return true;
    }

    public void ReturnWhole(string url) => CacheModel.ReleaseTextureReference(KilnFresco.GetCacheHashKey(Whole + url));

    public bool HasDiskCache(string url) => CacheModel.HasDiskCache(KilnFresco.GetCacheHashKey(url));

    /// <summary>Deletes what was kept of a picture. Whoever shows it now still does.</summary>
    public void Forget(string url)
    {
        foreach (var kept in (string[])[url, Whole + url])
            CacheModel.RemoveErrorDiskCache(KilnFresco.GetCacheHashKey(kept));
    }

    /// <summary>Destroys all textures but these, also those that are shown.</summary>
    public void ClearTextureCacheByIgnoreList(IEnumerable<string> urls) =>
        CacheModel.ClearTextureCacheByIgnoreList(urls.Select(KilnFresco.GetCacheHashKey).ToHashSet());

    /// <summary>Forgets those who wait for a download. The running ones go on and tell how they ended.</summary>
    public void ClearDownloadingList()
    {
        _downloadingList.Clear();
        _waitingDownloadQueue.Clear();
    }

    internal static WebRequest? Request(string url) => KilnFresco.IsLocalUrl(url) ? WebRequest.GetPicture(url, Patience) : Ask(url, Patience);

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
        Routines.Run(DownloadTextureRoutine(url));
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
            Fail(url, request?.Error ?? "nobody has it");
            yield break;
        }
        this.LogInformation($"ImageCache=> DownloadTexture Success url = {url}  {Counts}");
        // Beside the main thread, which has frames to draw.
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
                Fail(url, "it can't be compressed");
            else
                Keep(url, compressed);
        }));
    }

    void Keep(string url, Texture compressed)
    {
        var key = KilnFresco.GetCacheHashKey(url);
        if (!KilnFresco.IsLocalUrl(url))
            CacheModel.AddToDiskCache(key, KilnFresco.TextureToRawBytes(compressed));
        compressed.UnpackBehind();
        compressed.ApplyForGood();
        compressed.StandsAlone = true;
        // It may have come twice. Those who show the first one go on with it.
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
