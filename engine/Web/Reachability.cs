namespace Casolet.Engine;

public enum NetworkState { None, Local, Carrier }

/// <summary>Checks whether the server can be reached. The result is cached for a second, because pages query it in every frame.</summary>
public static class Reachability
{
    const double Lifetime = 1;
    const double Patience = 5;

    static double asked = double.MinValue;
    static volatile bool isAsking;
    static volatile bool isReachable = true;

    /// <summary>The URL that is requested to test the connection. If it is empty, the network always counts as available.</summary>
    public static string ProbeUrl { get; set; } = "";

    /// <summary>Developer setting that simulates a missing network connection.</summary>
    public static bool IsCutOff { get; set; }

    public static NetworkState State
    {
        get
        {
            if (IsCutOff)
                return NetworkState.None;
            if (ProbeUrl.Length > 0 && !isAsking && Clock.RealTime - asked > Lifetime)
                _ = Ask();
            return isReachable ? NetworkState.Local : NetworkState.None;
        }
    }

    static async Task Ask()
    {
        isAsking = true;
        asked = Clock.RealTime;
        using var request = WebRequest.Get(ProbeUrl, Patience);
        request.Send();
        while (!request.IsDone)
            await Task.Delay(20);
        isReachable = request.IsSuccess;
        isAsking = false;
    }
}
