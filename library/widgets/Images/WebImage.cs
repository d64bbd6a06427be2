using System.Collections;
using System.Numerics;
using Casolet.Base;

namespace Casolet.Widgets;

/// <summary>
/// Shows an image from the web. Each component downloads its own copy.
/// To use a cache, set <see cref="fetchImageAction"/> and <see cref="cacheImageAction"/>.
/// </summary>
public sealed class WebImage : RoundCornerRawImage
{
    const int MaxAttempts = 3;

    // Narrower images are ignored, because some servers send a tiny image if the real one is missing.
    const int MinWidth = 64;

    Vector2 m_Extend;
    string mCachUrl = "";
    bool mIsSucceed;
    Routine? fetching;

    // The downloaded texture, if this component must destroy it.
    Texture? own;

    public string url { get; set; } = "";

    /// <summary>Returns the texture for a URL, or null to download the image.</summary>
    [DataIgnore]
    public Func<string, Texture?>? fetchImageAction { get; set; }

    /// <summary>Stores a downloaded texture in a cache, which must destroy the texture later.</summary>
    [DataIgnore]
    public Action<Texture, string, bool>? cacheImageAction { get; set; }

    public Vector2 extend { get => m_Extend; set => Set(ref m_Extend, value); }

    public bool ShouldFetch => url.Length > 0 && url != mCachUrl;

    protected override Matrix3x2 Place => ImageTapMargin.GetShrinkTransform(Object, m_Extend) * base.Place;

    public override void SetNativeSize()
    {
        if (Texture.Exists())
            ImageTapMargin.SetSizeWithMargin(Object, Texture.Size, m_Extend);
    }

    public void DoFetch()
    {
        fetching?.Stop();
        (mCachUrl, mIsSucceed) = (url, false);
        if (fetchImageAction?.Invoke(url) is { } kept)
            Show(kept);
        else
            fetching = Run(DefaultFetchAction(url, MaxAttempts));
    }

    public IEnumerator DefaultFetchAction(string url, int retryCount)
    {
        if (Reachability.State == NetworkState.None)
            yield break;
        for (var i = 0; i < retryCount && !mIsSucceed; i++)
        {
            yield return FetchImage(url);
            yield return G.HalfSeconds;
        }
    }

    public IEnumerator FetchImage(string url)
    {
        Log.Information($"Fetching: {url}");
        using var request = ImageCacheSystem.Request(url)?.Send();
        if (request != null)
            yield return request;
        if (request is not { IsSuccess: true })
            Log.Error($"failed to fetch: {url}\n{request?.Error ?? "the URL isn't allowed"}");
        else if (request.Picture is { Width: >= MinWidth } picture)
        {
            mIsSucceed = true;
            Show(picture, owned: cacheImageAction == null ? picture : null);
            cacheImageAction?.Invoke(picture, url, false);
        }
        else
            request.Picture?.Destroy();
    }

    protected override void Update()
    {
        if (ShouldFetch)
            DoFetch();
    }

    // Forget the URL of an interrupted download, so that it restarts when the image is enabled again.
    protected override void Disabled()
    {
        if (fetching is { IsDone: false } && !mIsSucceed)
            mCachUrl = "";
    }

    protected override void Destroyed() => Show(null);

    void Show(Texture? picture, Texture? owned = null)
    {
        Texture = picture;
        own?.Destroy();
        own = owned;
    }
}
