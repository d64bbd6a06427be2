/*
 * Each command keeps its arguments until it is executed, and only then looks up IOSystem and calls
 * it. Most commands that can fail return the exception beside the result, but MoveFileCommand lets
 * it through to the caller.
 */
namespace Casolet.Platform;

// Commands that call the methods of IOSystem, for code that can't access the system itself.

public sealed class IsDiskEnoughCommand : Command<bool>
{
    protected override bool OnExecute() => this.GetSystem<IOSystem>().IsDiskEnough();
}

/// <summary>
/// Gives false for a missing file too, because the test opens an existing file for reading and
/// writing without sharing.
/// </summary>
public sealed class IsFileAccessibleCommand(string filePath) : Command<bool>
{
    protected override bool OnExecute() => this.GetSystem<IOSystem>().IsFileAccessible(filePath);
}

/// <summary>
/// Throws if the source is missing, or if the destination exists and overwrite is false.
/// </summary>
public sealed class MoveFileCommand(string srcFilePath, string dstFilePath, bool overwrite) : Command
{
    protected override void OnExecute() => this.GetSystem<IOSystem>().MoveFile(srcFilePath, dstFilePath, overwrite);
}

public sealed class ReadAllBytesCommand(string filePath) : Command<(byte[]? Bytes, Exception? Error)>
{
    /// <summary>
    /// Tuple elements are evaluated from left to right, so the call has set the error before the
    /// second element reads it. The commands below rely on this too.
    /// </summary>
    protected override (byte[]? Bytes, Exception? Error) OnExecute() => (this.GetSystem<IOSystem>().ReadAllBytes(filePath, out var error), error);
}

public sealed class SafeDeleteFileCommand(string filePath) : Command<(bool Succeeded, Exception? Error)>
{
    protected override (bool Succeeded, Exception? Error) OnExecute() => (this.GetSystem<IOSystem>().SafeDeleteFile(filePath, out var error), error);
}

public sealed class SafeMoveFileCommand(string srcFilePath, string dstFilePath, bool overwrite) : Command<(bool Succeeded, Exception? Error)>
{
    protected override (bool Succeeded, Exception? Error) OnExecute() =>
        (this.GetSystem<IOSystem>().SafeMoveFile(srcFilePath, dstFilePath, out var error, overwrite), error);
}

/// <summary>
/// Use this for files written by SafeWriteAllBytesCommand, since ReadAllBytesCommand doesn't finish
/// or undo an interrupted write.
/// </summary>
public sealed class SafeReadAllBytesCommand(string filePath) : Command<(byte[]? Bytes, Exception? Error)>
{
    protected override (byte[]? Bytes, Exception? Error) OnExecute() => (this.GetSystem<IOSystem>().SafeReadAllBytes(filePath, out var error), error);
}

public sealed class SafeWriteAllBytesCommand(string filePath, byte[] bytes) : Command<(bool Succeeded, Exception? Error)>
{
    protected override (bool Succeeded, Exception? Error) OnExecute() =>
        (this.GetSystem<IOSystem>().SafeWriteAllBytes(filePath, bytes, out var error), error);
}

/// <summary>
/// Writes directly to the file, without the temporary file and backup of SafeWriteAllBytesCommand.
/// A full disk is returned as an error.
/// </summary>
public sealed class WriteAllBytesCommand(string filePath, byte[] bytes) : Command<(bool Succeeded, Exception? Error)>
{
    protected override (bool Succeeded, Exception? Error) OnExecute() =>
        (this.GetSystem<IOSystem>().WriteAllBytes(filePath, bytes, out var error), error);
}
