using System.Collections;
using System.Collections.Concurrent;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>Work that a row of a list puts off. It is dropped when the row is needed for something else.</summary>
public sealed class LoadingRequest
{
    public bool isInPool { get; private set; } = true;

    /// <summary>Still wanted.</summary>
    public bool isResponse { get; internal set; }

    public Action? callBack { get; internal set; }

    internal void PutIn() => (callBack, isInPool, isResponse) = (null, true, false);

    internal void TakeOut() => (isInPool, isResponse) = (false, true);
}

/// <summary>Runs what rows have put off: one piece of work a frame, in the order in which they asked.</summary>
public sealed class LazyLoadingManager
{
    readonly ConcurrentQueue<LoadingRequest> mRequestQueue = new();
    bool mInit;

    public static LazyLoadingManager Instance { get; } = new();

    public void Init()
    {
        if (mInit)
            return;
        mInit = true;
        Log.Information("初始化lazyloading");
        new StageObject(nameof(LazyLoading)).Add<LazyLoading>();
    }

    public LoadingRequest RegisterRequest(Action callback)
    {
        Init();
        var request = new LoadingRequest { callBack = callback };
        request.TakeOut();
        mRequestQueue.Enqueue(request);
        return request;
    }

    public void UnRegisterRequest(LoadingRequest? request)
    {
        if (request != null)
            request.isResponse = false;
    }

    /// <summary>The next one that is still wanted.</summary>
    public LoadingRequest? ResponseRequest()
    {
        while (mRequestQueue.TryDequeue(out var request))
            if (request.isResponse)
                return request;
        return null;
    }

    internal IEnumerator Runner()
    {
        while (true)
        {
            // By itself: work that fails ends nothing but itself.
            if (ResponseRequest() is { } request)
                yield return Answer(request);
            yield return null;
        }
    }

    static IEnumerator Answer(LoadingRequest request)
    {
        request.callBack?.Invoke();
        request.PutIn();
        yield break;
    }
}

/// <summary>Lives as long as the program, so that lists of all pages are served.</summary>
public sealed class LazyLoading : Component
{
    protected override void Created()
    {
        Object.KeepAcrossPages();
        Run(LazyLoadingManager.Instance.Runner());
    }
}
