using Casolet.Engine;
using Casolet.Platform;

namespace Casolet.Launcher;

/// <summary>The first component that is created. Starts the native bridge.</summary>
public sealed class ApplicationScene : Component
{
    protected override void Created()
    {
        Log.IsOn = false;
        VTNative.Instance.Start(Package.Name);
    }
}
