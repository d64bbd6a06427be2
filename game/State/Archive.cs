namespace Casolet.State;

public enum SaveArchiveFailedType
{
    None = 0,
    SaveArchiveLocked = 1,
    SerializeFailed = 2,
    SaveTempArchivesFailed = 3,
    MoveTempArchivesToRegularAndBackupFailed = 4,
    RecoverArchivesFromBackupFailed = 5,
    DeleteBackupArchivesFailed = 6,
    SaveTooFast = 7,
}

public enum InvalidArchiveType
{
    DeleteBackupArchivesFailed = 0,
    RecoverArchivesFromBackupFailed = 1,
}

public enum SaveArchiveTestStep
{
    None = 0,
    SaveTempArchives = 1,
    MoveTempArchivesToRegularAndBackup = 2,
    RecoverArchivesFromBackup = 3,
    DeleteBackupArchives = 4,
}

/// <param name="isSaveEnable">False when saving is switched off and nothing was written.</param>
public readonly record struct SaveArchiveSucceedEvent(bool isSaveEnable);

public readonly record struct SaveArchiveFailedEvent(SaveArchiveFailedType type, Exception exception);

/// <summary>Raised once when all attempts to save have failed for about 10 seconds.</summary>
public readonly record struct SavingKeepsFailingEvent;

public readonly record struct InvalidArchiveEvent(InvalidArchiveType type, Exception exception);

/// <summary>Raised when a save moves on to its next step.</summary>
public readonly record struct SaveArchiveTestEvent(SaveArchiveTestStep preStep, SaveArchiveTestStep nextStep);

/// <summary>Provides the path of the save folder, with a trailing "/".</summary>
public class ArchivePathProvider
{
    public virtual string GetSavePath() => ArchiveManager.RootPath;

    public virtual string GetLoadPath() => ArchiveManager.RootPath;
}

/// <summary>Preserves save files that are unreadable or from a newer version, under names such as "game.dat.kept1".</summary>
static class SaveQuarantine
{
    /// <summary>Renames a file or a folder to an unused name such as "game.dat.kept1", so that later saves don't overwrite it.</summary>
    public static void Move(string path) => Preserve(path, Directory.Move);

    public static void Copy(string path) => Preserve(path, File.Copy);

    static void Preserve(string path, Action<string, string> work)
    {
        if (!Path.Exists(path))
            return;
        var number = 1;
        while (Path.Exists($"{path}.kept{number}"))
            number++;
        try
        {
            work(path, $"{path}.kept{number}");
            Engine.Log.Warning($"{Path.GetFileName(path)} is kept as {Path.GetFileName(path)}.kept{number}");
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Engine.Log.Error($"{path} can't be preserved under another name: {problem.Message}");
        }
    }
}
