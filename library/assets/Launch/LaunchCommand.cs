namespace Casolet.Assets;

/// <summary>
/// Starts the <see cref="LaunchSystem"/>. Without <c>autoStart</c>, it waits for <see cref="LaunchSystem.Start"/> before it checks for updates.
/// </summary>
public sealed class LaunchCommand(bool hotUpdate, bool autoStart, bool forceUpdateCheck) : Command
{
    protected override void OnExecute() => this.GetSystem<LaunchSystem>().Launch(hotUpdate, autoStart, forceUpdateCheck);
}
