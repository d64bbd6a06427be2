using Casolet.Engine;

namespace Casolet.Assets;

/// <summary>Begins the launch.</summary>
public sealed class LaunchCommand(bool hotUpdate, bool autoStart, bool forceUpdateCheck) : Command
{
    protected override void OnExecute() => this.GetSystem<LaunchSystem>().Launch(hotUpdate, autoStart, forceUpdateCheck);
}
