using Casolet.Engine;
using Casolet.Platform;

namespace Casolet.Launcher;

/// <summary>The first thing that lives: it wakes the native bridge.</summary>
public sealed class ApplicationScene : Component
{
    protected override void Created()
    {
        Log.IsOn = false;
        VTNative.Instance.Start(Package.Name);
    }
}
