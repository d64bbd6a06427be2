using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net.Http.Headers;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Casolet.Engine;

namespace Casolet.Platform;

/// <summary>The one worker of analytics, beside the game: it writes what waits, signs it, sends it and hears the answer.</summary>
sealed class BrimvaleSender : IDisposable
{
    /// <summary>What must be settled before anything leaves.</summary>
    [Flags]
    public enum Gate { None = 0, Region = 1, Host = 2, Player = 4, All = 7 }

    enum Outcome { Accepted, Rejected, Unclear, Failed }

    readonly BrimvaleModel model;
    readonly BrimvaleSettings settings = BrimvaleSettings.Instance;
    readonly ConcurrentQueue<BrimvaleEvent[]> urgent = new();
    readonly SemaphoreSlim wake = new(0);
    readonly CancellationTokenSource end = new();
    readonly Lock deciding = new();
    CancellationTokenSource allowed = new();
    Gate open;
    bool mustClear;

    public BrimvaleSender(BrimvaleModel model, bool isAllowed)
    {
        this.model = model;
        (open, mustClear) = isAllowed ? (Gate.Player, false) : (Gate.None, true);
        _ = Task.Run(Work);
    }

    public void Dispose() => end.Cancel();

    public void Open(Gate gate)
    {
        lock (deciding)
            open |= gate;
        wake.Release();
    }

    /// <summary>A no breaks off what is being sent, and takes away what waits.</summary>
    public void Allow(bool isAllowed)
    {
        lock (deciding)
        {
            allowed.Cancel();
            allowed = new CancellationTokenSource();
            open = isAllowed ? open | Gate.Player : open & Gate.Region;
            mustClear |= !isAllowed;
            urgent.Clear();
        }
        wake.Release();
    }

    /// <summary>Doesn't wait for the next cycle. The same events are queued as well; the service knows them by their numbers.</summary>
    public void SendNow(BrimvaleEvent[] events)
    {
        urgent.Enqueue(events);
        wake.Release();
    }

    public void ReportInstallation(string channel, string device, string system) => _ = Task.Run(async () =>
    {
        var id = VTNative.Instance.GetDeviceUID();
        var name = Uri.EscapeDataString(device);
        var version = system.Replace("Android ", "");
        var query = $"{settings.appID}?id={id}&network={channel}&country=CN&deviceName={name}&osName=android&osVersion={version}";
        using var request = new HttpRequestMessage(HttpMethod.Get, (settings.domesticActiveUrl + query).Trim());
        request.Headers.TryAddWithoutValidation("sign", Sign(Encoding.UTF8.GetBytes(query)));
        await Ask(request, "install");
    });

    async Task Work()
    {
        model.InitSavedDirectoryInfo();
        var sinceAll = Stopwatch.StartNew();
        var sending = Task.CompletedTask;
        while (!end.IsCancellationRequested)
        {
            try
            {
                await wake.WaitAsync(settings.Cycle, end.Token);
                model.InitSavedDirectoryInfo();
                ClearIfRefused();
                while (urgent.TryDequeue(out var events))
                    _ = PostWithoutRetry(events);
                var isTimeForAll = sinceAll.Elapsed.TotalSeconds >= settings.sendGapTime;
                if (isTimeForAll)
                    sinceAll.Restart();
                model.SaveMessageToDisk(isTimeForAll);
                if (sending.IsCompleted && IsReady)
                    sending = SendWaiting();
            }
            catch (OperationCanceledException)
            {
            }
            catch (Exception problem)
            {
                Log.Fault("Analytics", problem);
            }
        }
    }

    bool IsReady
    {
        get
        {
            lock (deciding)
                return open == Gate.All;
        }
    }

    void ClearIfRefused()
    {
        lock (deciding)
        {
            if (!mustClear)
                return;
            mustClear = false;
        }
        model.Clear();
    }

    // One after the other, as long as they are taken; after a failure the next cycle tries again.
    async Task SendWaiting()
    {
        while (IsReady && model.TryFetchMessageToSend() is var (file, message))
        {
            var outcome = await Post(message);
            if (outcome is Outcome.Accepted or Outcome.Rejected)
                model.RemoveSentEventsFromDisk(file, message);
            if (outcome != Outcome.Accepted)
                return;
        }
    }

    async Task PostWithoutRetry(BrimvaleEvent[] events)
    {
        if (!IsReady)
            return;
        var message = new BrimvaleMessage { IsHighPriority = true };
        message.Events.AddRange(events);
        await Post(message);
    }

    async Task<Outcome> Post(BrimvaleMessage message)
    {
        message.Initialize();
        message.SetUid();
        if (!BrimvaleSystem.IsUidValid(message.Uid) || !VTNative.Instance.IsNetworkAvailable())
            return Outcome.Failed;
        BrimvaleEvent.KeepSeq();
        // The very bytes that are signed.
        var body = Encoding.UTF8.GetBytes(message.ToJson());
        using var request = new HttpRequestMessage(HttpMethod.Post, settings.BrimvaleUrl) { Content = new ByteArrayContent(body) };
        request.Content.Headers.ContentType = new MediaTypeHeaderValue("application/json");
        request.Headers.TryAddWithoutValidation("sign", Sign(body));
        var (status, answer) = await Ask(request, $"{message.Events.Count} events");
        return status switch
        {
            // An urgent batch that the service can't use would hold up all others.
            >= 400 and < 500 when message.IsHighPriority => Outcome.Rejected,
            0 or >= 400 => Outcome.Failed,
            _ => Judge(answer),
        };
    }

    /// <summary>Status 0 where there was no answer.</summary>
    async Task<(int Status, string Answer)> Ask(HttpRequestMessage request, string what)
    {
        CancellationToken mayGoOn;
        lock (deciding)
        {
            if (!open.HasFlag(Gate.Player | Gate.Host))
                return (0, "");
            mayGoOn = allowed.Token;
        }
        using var stop = CancellationTokenSource.CreateLinkedTokenSource(mayGoOn, end.Token);
        stop.CancelAfter(TimeSpan.FromSeconds(settings.timeOut));
        try
        {
            using var response = await WebClient.Send(request, stop.Token);
            var answer = await response.Content.ReadAsStringAsync(stop.Token);
            Tell($"{what}: {(int)response.StatusCode} {answer}");
            return ((int)response.StatusCode, answer);
        }
        catch (Exception problem) when (problem is HttpRequestException or SocketException or OperationCanceledException
            or IOException or TimeoutException or InvalidOperationException)
        {
            Tell($"{what}: {problem.Message}");
            return (0, "");
        }
    }

    static Outcome Judge(string answer)
    {
        try
        {
            using var reply = JsonDocument.Parse(answer);
            return reply.RootElement.TryGetProperty("errorCode", out var code) && int.TryParse($"{code}", out var number)
                ? number == 0 ? Outcome.Accepted : Outcome.Rejected : Outcome.Unclear;
        }
        catch (Exception problem) when (problem is JsonException or InvalidOperationException)
        {
            return Outcome.Unclear;
        }
    }

    string Sign(byte[] told) => Convert.ToHexStringLower(MD5.HashData([.. told, .. Encoding.UTF8.GetBytes(settings.appKey)]));

    void Tell(string text)
    {
        if (settings.logEnable)
            Log.Information($"[Brimvale] {text}");
    }
}
