namespace Casolet.Engine;

public enum NetworkState { None, Local, Carrier }

/// <summary>Whether the configured server answers. Pages ask every frame, so an answer serves for a second and is renewed behind.</summary>
public static class Reachability
{
    const double Lifetime = 1;
    const double Patience = 5;

    static double asked = double.MinValue;
    static volatile bool isAsking;
    static volatile bool isReachable = true;

    /// <summary>What a server must answer to count as the network; without one there always is a network.</summary>
    public static string ProbeUrl { get; set; } = "";

    /// <summary>A developer's switch: the game then behaves as if there were none.</summary>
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
