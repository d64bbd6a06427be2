namespace Casolet.Base;

/// <summary>
/// Runs work on a background thread and passes the result to a callback on the main thread. Errors are logged; the callback then receives null.
/// </summary>
static class BackgroundJob
{
    public static void Run<T>(Func<T> work, Action<T?>? finished) where T : class
    {
        var job = Task.Run(work);
        Coroutines.Run(WaitFor(job, finished));
    }

    static System.Collections.IEnumerator WaitFor<T>(Task<T> job, Action<T?>? finished) where T : class
    {
        do
            yield return null;
        while (!job.IsCompleted);
        if (job.IsFaulted)
            Log.Error($"A background job failed: {job.Exception.InnerException}");
        finished?.Invoke(job.IsCompletedSuccessfully ? job.Result : null);
    }
}
