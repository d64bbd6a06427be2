using System.Collections;
using System.Numerics;
using Casolet.Base;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>
/// A picture from the web, kept for the next time.
/// Whoever has a store of his own can give pictures, and gets those that were loaded.
/// </summary>
public sealed class WebImage : RoundCornerRawImage
{
    const int Attempts = 3;

    // Servers answer with tiny pictures where they have none.
    const int Smallest = 64;

    Vector2 m_Extend;
    string mCachUrl = "";
    bool mIsSucceed;
    Routine? fetching;

    // What goes with this image, and what goes back to the cache.
    Texture? own;
    string borrowed = "";

    public string url { get; set; } = "";

    /// <summary>Asked first; gives null for what it doesn't have.</summary>
    [NotWired]
    public Func<string, Texture?>? fetchImageAction { get; set; }

    /// <summary>Takes over what was loaded, in place of the program's cache.</summary>
    [NotWired]
    public Action<Texture, string, bool>? cacheImageAction { get; set; }

    public Vector2 extend { get => m_Extend; set => Set(ref m_Extend, value); }

    public bool ShouldFetch => url.Length > 0 && url != mCachUrl;

    // Not every program has one.
    static ImageCacheSystem? Cache => Architecture.Current.FindSystem<ImageCacheSystem>();

    protected override Matrix3x2 Place => Margin.Shrink(Object, m_Extend) * base.Place;

    public override void SetNativeSize()
    {
        if (Texture.Exists())
            Margin.Surround(Object, Texture.Size, m_Extend);
    }

    public void DoFetch()
    {
        fetching?.Stop();
        (mCachUrl, mIsSucceed) = (url, false);
        if (fetchImageAction?.Invoke(url) is { } kept)
            Show(kept);
        else if (cacheImageAction == null && Cache?.BorrowWhole(url) is { } whole)
            Show(whole, from: url);
        else
            fetching = Run(DefaultFetchAction(url, Attempts));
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
            Log.Error($"failed to fetch: {url}\n{request?.Error ?? "nobody has it"}");
        else if (request.Picture is { Width: >= Smallest } picture)
        {
            mIsSucceed = true;
            if (cacheImageAction != null)
                Show(picture);
            else if (Cache?.KeepWhole(url, picture) == true)
                Show(picture, from: url);
            else
                Show(picture, owned: picture);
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

    // What was cut short begins anew when it is seen again.
    protected override void Disabled()
    {
        if (fetching is { IsDone: false } && !mIsSucceed)
            mCachUrl = "";
    }

    protected override void Destroyed() => Show(null);

    void Show(Texture? picture, Texture? owned = null, string from = "")
    {
        Texture = picture;
        own?.Destroy();
        if (borrowed.Length > 0)
            Cache?.ReturnWhole(borrowed);
        (own, borrowed) = (owned, from);
    }
}
