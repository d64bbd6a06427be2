using System.Collections;
using System.Collections.Concurrent;

namespace Casolet.Widgets;

/// <summary>Deferred work of a list row, such as loading an image. Cancelled if the row is reused for other data.</summary>
public sealed class LoadingRequest
{
    public bool isInPool { get; private set; } = true;

    /// <summary>Whether this deferred work is still needed. False once it is done or cancelled.</summary>
    public bool isResponse { get; internal set; }

    public Action? callBack { get; internal set; }

    internal void PutIn() => (callBack, isInPool, isResponse) = (null, true, false);

    internal void TakeOut() => (isInPool, isResponse) = (false, true);
}

/// <summary>Runs the tasks that list rows have deferred, one in each frame.</summary>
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
        request?.isResponse = false;
    }

    /// <summary>Removes and returns the next request that wasn't cancelled, or null.</summary>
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
            // Run the request in a separate routine, so that an exception doesn't end this loop.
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

/// <summary>Runs the queue of <see cref="LazyLoadingManager"/>. Survives page changes.</summary>
public sealed class LazyLoading : Component
{
    protected override void Created()
    {
        Object.KeepAcrossPages();
        Run(LazyLoadingManager.Instance.Runner());
    }
}
