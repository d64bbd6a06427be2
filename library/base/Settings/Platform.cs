namespace Casolet.Base;

public static class Platform
{
    public static string STREAMING_ASSETS_PATH => Application.StreamingAssetsPath;
    public static string PERSISTENT_DATA_PATH => Application.PersistentDataPath;
}
