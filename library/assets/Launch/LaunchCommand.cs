using Casolet.Engine;

namespace Casolet.Assets;

/// <summary>Starts the launch. Without <c>autoStart</c>, the launch pauses halfway until <see cref="LaunchSystem.Start"/> is called.</summary>
public sealed class LaunchCommand(bool hotUpdate, bool autoStart, bool forceUpdateCheck) : Command
{
    protected override void OnExecute() => this.GetSystem<LaunchSystem>().Launch(hotUpdate, autoStart, forceUpdateCheck);
}
