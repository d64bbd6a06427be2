using Casolet.Engine;

namespace Casolet.Core;

/// <summary>The setting that shows additional buttons for developers.</summary>
public static class DeveloperPanel
{
    public static bool IsOn => KeyValueSettings.Get(nameof(DeveloperPanel), 0) == 1;
}
