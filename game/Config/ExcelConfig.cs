namespace Casolet.Config;

/// <summary>Loads the configuration tables from the asset bundles.</summary>
public static partial class ExcelConfig
{
    /// <summary>
    /// Returns the actions that load the tables, in the required order. The table with the game's texts is loaded separately, together with the
    /// player's language.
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
