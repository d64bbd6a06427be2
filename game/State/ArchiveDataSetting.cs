using Casolet.Base;

namespace Casolet.State;

public enum DataType { json = 0, binary = 1 }

/// <summary>Settings for saving, and for the server that stores backups of the saves.</summary>
public sealed class ArchiveDataSetting : RuntimeScriptableSingleton<ArchiveDataSetting>
{
    public const string FILE_NAME = "ArchiveDataSetting";

    public bool isLocal { get; set; }
    public string uploadUrl { get; set; } = "";
    public string downloadUrl { get; set; } = "";
    public string localUploadUrl { get; set; } = "";
    public string localDownloadUrl { get; set; } = "";

    /// <summary>Minimum number of frames between two saves. Doesn't apply to immediate saves.</summary>
    public int saveIntervalFrameCount { get; set; } = 120;

    /// <summary>Encryption key and initialization vector for requests to the server. While they are empty, nothing is sent.</summary>
    public string pw { get; set; } = "";
    public string iv { get; set; } = "";

    public int gameId { get; set; }
    public DataType dataType { get; set; } = DataType.binary;

    /// <summary>The save folder's name.</summary>
    public string archiveRoot { get; set; } = "game";

    public bool isSimulate { get; set; }
    public bool isUploadingDisabled { get; set; }
    public List<string> ignoreList { get; set; } = [];
    public List<ModelInfo> modelInfos { get; set; } = [];
}

[Engine.DataInclude]
public sealed class ModelInfo
{
    public string typeName { get; set; } = "";
    public string modelName { get; set; } = "";
    public string savePath { get; set; } = "";
}
