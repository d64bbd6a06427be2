using Casolet.Engine;

namespace Casolet.Core;

/// <summary>The setting with which developers see their own buttons.</summary>
public static class DeveloperPanel
{
    public static bool IsOn => KeyValueSettings.Get(nameof(DeveloperPanel), 0) == 1;
}
