using Casolet.Engine;

namespace Casolet.Community;

/// <summary>Asks the server of the town. Nobody calls one yet, so each request fails.</summary>
public sealed class HttpServerSystem : AbstractSystem
{
    /// <summary>All that one player has sent. One of the three names is enough.</summary>
    public void GetSpecialPlayerData(string? deviceId, string? postId, string? accountId, Action<bool, ResponseOnlyOnePlayerData> handleResponse) =>
        handleResponse(false, new());
}
