using Casolet.Engine;
using Casolet.Platform;

namespace Casolet.Launcher;

/// <summary>The first component that the program creates. Initialises the connection to the features of the device.</summary>
public sealed class ApplicationScene : Component
{
    protected override void Created()
    {
        Log.IsOn = false;
        VTNative.Instance.Start(Package.Name);
    }
}
