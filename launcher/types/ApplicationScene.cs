using Casolet.Platform;

namespace Casolet.Launcher;

/// <summary>The first component of the program. Starts <see cref="VTNative"/>, which gives the game access to features of the device.</summary>
public sealed class ApplicationScene : Component
{
    protected override void Created()
    {
        Log.IsOn = false;
        VTNative.Instance.Start(Package.Name);
    }
}
