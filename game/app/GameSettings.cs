using Casolet.Base;

namespace Casolet.App;

/// <summary>Addresses of whoever publishes the game.</summary>
public sealed class GameSettings : RuntimeScriptableSingleton<GameSettings>
{
    public string privacyPolicyUrl = "";
}
