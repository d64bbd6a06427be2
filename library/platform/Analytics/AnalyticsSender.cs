using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net.Http.Headers;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Casolet.Platform;

/// <summary>Saves, signs and sends analytics events on a background thread.</summary>
sealed class AnalyticsSender : IDisposable
{
    /// <summary>Conditions that must all be met before analytics events are sent.</summary>
    [Flags]
    public enum SendApprovals { None = 0, Region = 1, Host = 2, Player = 4, All = 7 }

    enum Outcome { Accepted, Rejected, Unclear, InvalidResponse, Failed }

    readonly BrimvaleModel model;
    readonly BrimvaleSettings settings = BrimvaleSettings.Instance;
    readonly ConcurrentQueue<BrimvaleEvent[]> urgent = new();
    readonly SemaphoreSlim wake = new(0);
    readonly CancellationTokenSource end = new();
    readonly Lock deciding = new();
    CancellationTokenSource allowed = new();
    SendApprovals approvals;
    bool shouldDeleteEvents;
    long asked;

    public AnalyticsSender(BrimvaleModel model, bool isAllowed)
    {
        this.model = model;
        (approvals, shouldDeleteEvents) = isAllowed ? (SendApprovals.Player, false) : (SendApprovals.None, true);
        _ = Task.Run(Work);
    }

    public void Dispose() => end.Cancel();

    public void Open(SendApprovals approval)
    {
        lock (deciding)
            approvals |= approval;
        wake.Release();
    }

    /// <summary>Sets whether the player allows analytics. If not, cancels running requests and deletes all waiting events.</summary>
    public void SetAllowed(bool isAllowed)
    {
        lock (deciding)
        {
            allowed.Cancel();
            allowed = new CancellationTokenSource();
            approvals = isAllowed ? approvals | SendApprovals.Player : approvals & SendApprovals.Region;
            shouldDeleteEvents |= !isAllowed;
            urgent.Clear();
        }
        wake.Release();
    }

    /// <summary>
    /// Sends events immediately, without a retry. The caller must also queue them, in case this fails. The service ignores duplicate events.
    /// </summary>
    public void SendNow(BrimvaleEvent[] events)
    {
        urgent.Enqueue(events);
        wake.Release();
    }

    public void ReportInstallation(string channel, string device, string system) => _ = Task.Run(async () =>
    {
        var name = Uri.EscapeDataString(device);
        var version = system.Replace("Android ", "");
        var query = $"{settings.appID}?id={model.GetUid()}&network={channel}&country=CN&deviceName={name}&osName=android&osVersion={version}";
        var address = (settings.domesticActiveUrl + query).Trim();
        using var request = new HttpRequestMessage(HttpMethod.Get, address);
        request.Headers.TryAddWithoutValidation("sign", Sign(Encoding.UTF8.GetBytes(query)));
        AnalyticsLog.Tell(Log.Information, () => $"发送安卓渠道归因信息: {address}");
        var (status, answer) = await Ask(request);
        AnalyticsLog.Tell(Log.Information, () => status is > 0 and < 400 ? "安卓渠道归因信息发送成功" : $"安卓渠道归因信息发送失败：{status} {answer}");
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
                DeleteEventsIfConsentRefused();
                while (urgent.TryDequeue(out var events))
                    _ = PostWithoutRetry(events);
                var isTimeForAll = sinceAll.Elapsed.TotalSeconds >= settings.sendGapTime;
                if (isTimeForAll)
                    sinceAll.Restart();
                model.SaveMessageToDisk(isTimeForAll);
                if (!sending.IsCompleted)
                    AnalyticsLog.Tell(Log.Information, () => $"[标准发送] 当前正在等待服务器响应, 不发送BV, 通讯超时设置为{settings.timeOut}s "
                        + $"已用时 {Stopwatch.GetElapsedTime(asked).TotalSeconds:0.0} 秒");
                else if (IsReady)
                    sending = SendSavedMessages();
                else
                    AnalyticsLog.Tell(Log.Information, () => $"[标准发送] 未满足条件暂不发送 {Gates}");
            }
            catch (OperationCanceledException)
            {
            }
            catch (Exception problem)
            {
                Log.UnexpectedError("Analytics", problem);
            }
        }
    }

    bool IsReady
    {
        get
        {
            lock (deciding)
                return approvals == SendApprovals.All;
        }
    }

    // Text for the log: which conditions for sending analytics events are met.
    string Gates
    {
        get
        {
            lock (deciding)
                return $"NativeSDKInitialized {approvals.HasFlag(SendApprovals.Host)} | "
                    + $"MainlandIpCheckPassed {approvals.HasFlag(SendApprovals.Region)} | UidValid {approvals.HasFlag(SendApprovals.Host)}";
        }
    }

    void DeleteEventsIfConsentRefused()
    {
        lock (deciding)
        {
            if (!shouldDeleteEvents)
                return;
            shouldDeleteEvents = false;
        }
        model.Clear();
    }

    // Sends the saved messages one after the other, until one fails.
    async Task SendSavedMessages()
    {
        while (IsReady && model.TryFetchMessageToSend() is var (file, message))
        {
            asked = Stopwatch.GetTimestamp();
            var outcome = await Post(message, isUrgent: false);
            if (outcome is Outcome.Accepted or Outcome.Rejected)
                model.RemoveSentEventsFromDisk(file, message);
            if (outcome != Outcome.Accepted)
                return;
        }
    }

    async Task PostWithoutRetry(BrimvaleEvent[] events)
    {
        if (!IsReady)
        {
            AnalyticsLog.Tell(Log.Information, () => $"[立即发送] 未满足条件暂不发送 {Gates}");
            return;
        }
        if (events.Length == 0)
        {
            AnalyticsLog.Tell(Log.Information, () => "[立即发送] 消息为空，不发送");
            return;
        }
        var message = new BrimvaleMessage { IsHighPriority = true };
        message.Events.AddRange(events);
        await Post(message, isUrgent: true);
    }

    async Task<Outcome> Post(BrimvaleMessage message, bool isUrgent)
    {
        var mode = isUrgent ? "立即发送" : "标准发送";
        message.Initialize();
        message.SetUid();
        if (!BrimvaleSystem.IsUidValid(message.Uid))
        {
            AnalyticsLog.Tell(Log.Information, () => "待发送消息的uid无效, 不发送");
            return Outcome.Failed;
        }
        if (!VTNative.Instance.IsNetworkAvailable())
        {
            AnalyticsLog.Tell(Log.Error, () => $"[{mode}] 网络异常{(isUrgent ? "放弃" : "暂缓")}发送:{message.ToJson()}");
            return Outcome.Failed;
        }
        BrimvaleEvent.SaveSequenceNumber();
        var json = message.ToJson();
        AnalyticsLog.Tell(Log.Information, () => $"[{mode}] 事件 {message} 将要发送的Json文本：\n{json}");
        // The request must contain exactly the bytes that are signed.
        var body = Encoding.UTF8.GetBytes(json);
        using var request = new HttpRequestMessage(HttpMethod.Post, settings.BrimvaleUrl) { Content = new ByteArrayContent(body) };
        request.Content.Headers.ContentType = new MediaTypeHeaderValue("application/json");
        request.Headers.TryAddWithoutValidation("sign", Sign(body));
        var began = Stopwatch.GetTimestamp();
        var (status, answer) = await Ask(request);
        var outcome = status switch
        {
            // Discard a high-priority message that the service rejects. Otherwise it would block all other messages.
            >= 400 and < 500 when message.IsHighPriority => Outcome.Rejected,
            0 or >= 400 => Outcome.Failed,
            _ => Judge(answer),
        };
        AnalyticsLog.Tell(Log.Information,
            () => $"[{mode}] Post结束, 耗时 {Stopwatch.GetElapsedTime(began).TotalSeconds:0.00}秒 result {outcome} responseCode {status}");
        if (outcome == Outcome.Accepted)
            AnalyticsLog.Tell(Log.Information, () => $"<color=#00FF00>[{mode}] 成功 </color>{(isUrgent ? "事件 " : "")}{message}");
        else if (outcome != Outcome.Unclear)
            AnalyticsLog.Tell(Log.Error, () => $"<color=#FF0000>[{mode}] 失败 </color>"
                + (status is 0 or >= 400 ? $"{status} 发生网络错误：{answer}" : $"后台返回有错误：{answer}\r\n{json}"));
        return outcome;
    }

    /// <summary>Sends a request. If there is no response, returns status 0 and the error message.</summary>
    async Task<(int Status, string Answer)> Ask(HttpRequestMessage request)
    {
        CancellationToken allowedToken;
        lock (deciding)
        {
            if (!approvals.HasFlag(SendApprovals.Player | SendApprovals.Host))
                return (0, "");
            allowedToken = allowed.Token;
        }
        using var stop = CancellationTokenSource.CreateLinkedTokenSource(allowedToken, end.Token);
        stop.CancelAfter(TimeSpan.FromSeconds(settings.timeOut));
        try
        {
            using var response = await WebClient.Send(request, stop.Token);
            return ((int)response.StatusCode, await response.Content.ReadAsStringAsync(stop.Token));
        }
        catch (Exception problem) when (problem is HttpRequestException or SocketException or OperationCanceledException
            or IOException or TimeoutException or InvalidOperationException)
        {
            if (stop.IsCancellationRequested && !allowedToken.IsCancellationRequested && !end.IsCancellationRequested)
                AnalyticsLog.Tell(Log.Warning, () => $"WebRequest超时，超时设置为{settings.timeOut}秒，现在被强制结束");
            return (0, problem.Message);
        }
    }

    static Outcome Judge(string answer)
    {
        try
        {
            using var reply = JsonDocument.Parse(answer);
            if (!reply.RootElement.TryGetProperty("errorCode", out var code))
                return Outcome.Unclear;
            return !decimal.TryParse($"{code}", out var number) ? Outcome.InvalidResponse : number == 0 ? Outcome.Accepted : Outcome.Rejected;
        }
        catch (Exception problem) when (problem is JsonException or InvalidOperationException)
        {
            return Outcome.InvalidResponse;
        }
    }

    string Sign(byte[] data) => Convert.ToHexStringLower(MD5.HashData([.. data, .. Encoding.UTF8.GetBytes(settings.appKey)]));
}
