using System.Collections;
using System.Numerics;
using Casolet.Base;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>A picture from the web. Whoever keeps pictures can give them, and gets those that were loaded.</summary>
public sealed class WebImage : RoundCornerRawImage
{
    const int Attempts = 3;

    // Servers answer with tiny pictures where they have none.
    const int Smallest = 64;

    Vector2 m_Extend;
    string mCachUrl = "";
    bool mIsSucceed;
    Routine? fetching;
    Texture? own;

    public string url { get; set; } = "";

    /// <summary>Asked first; gives null for what it doesn't have.</summary>
    [NotWired]
    public Func<string, Texture?>? fetchImageAction { get; set; }

    /// <summary>Takes over what was loaded. Without it, a picture goes with the image that shows it.</summary>
    [NotWired]
    public Action<Texture, string, bool>? cacheImageAction { get; set; }

    public Vector2 extend { get => m_Extend; set => Set(ref m_Extend, value); }

    public bool ShouldFetch => url.Length > 0 && url != mCachUrl;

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
            Show(kept, null);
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
        using var request = WebRequest.GetPicture(url).Send();
        yield return request;
        if (!request.IsSuccess)
            Log.Error($"failed to fetch: {url}\n{request.Error}");
        else if (request.Picture is { Width: >= Smallest } picture)
        {
            mIsSucceed = true;
            Show(picture, cacheImageAction == null ? picture : null);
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

    protected override void Destroyed() => own?.Destroy();

    void Show(Texture picture, Texture? owned)
    {
        Texture = picture;
        own?.Destroy();
        own = owned;
    }
}
