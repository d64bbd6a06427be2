namespace Casolet.Engine;

public enum NetworkState { None, Local, MobileData }

/// <summary>Checks whether the program's server can be reached. The result is cached for a second, because pages query it in every frame.</summary>
public static class Reachability
{
    const double CacheSeconds = 1;
    const double TimeoutSeconds = 5;

    static double asked = double.MinValue;
    static volatile bool isProbing;
    static volatile bool isReachable = true;

    /// <summary>The URL that is requested to test the connection. If it is empty, the network always counts as available.</summary>
    public static string ProbeUrl { get; set; } = "";

    /// <summary>Developer setting that simulates a missing network connection.</summary>
    public static bool IsOfflineSimulated { get; set; }

    public static NetworkState State
    {
        get
        {
            if (IsOfflineSimulated)
                return NetworkState.None;
            if (ProbeUrl.Length > 0 && !isProbing && Clock.RealTime - asked > CacheSeconds)
                _ = Ask();
            return isReachable ? NetworkState.Local : NetworkState.None;
        }
    }

    static async Task Ask()
    {
        isProbing = true;
        asked = Clock.RealTime;
        using var request = WebRequest.Get(ProbeUrl, TimeoutSeconds);
        request.Send();
        while (!request.IsDone)
            await Task.Delay(20);
        isReachable = request.IsSuccess;
        isProbing = false;
    }
}
