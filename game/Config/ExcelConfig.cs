using Casolet.Engine;

namespace Casolet.Config;

/// <summary>Loads the configuration tables from the asset bundles.</summary>
public static partial class ExcelConfig
{
    /// <summary>
    /// Returns the actions that load the tables, one for each table, in the order in which they must run. The table of texts isn't included, because
    /// it is loaded together with the player's language.
    /// </summary>
    public static List<Action> GetActionList() => [.. loads];

    public static byte[]? ReloadConfig(string configName)
    {
        var bytes = TableFiles.ReadBundled($"Configs/{configName}.rtb");
        if (bytes == null)
            Log.Error(configName + ".rtb not be FOUND!");
        return bytes;
    }

    static void Load<K, T>()
        where K : TableCollection<K, T>, new()
        where T : class, IRawData, IKey, new() =>
        TableCollection<K, T>.ReloadByBytes(ReloadConfig(typeof(K).Name));
}
