using System.Text;

namespace Casolet.Base;

/// <summary>Reads, writes, copies and deletes files and folders. Can also read from URLs.</summary>
public static partial class FileHelper
{
    /// <summary>Writes a file and creates its folder if necessary. If bytes is null, creates an empty file.</summary>
    public static void WriteBytesToFile(string path, byte[]? bytes, int length)
    {
        ConfirmDirectory(Path.GetDirectoryName(path)!);
        CreateAssetbundleFile(path, bytes, length);
    }

    public static void WriteTextToFile(string path, string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        WriteBytesToFile(path, bytes, bytes.Length);
    }

    public static void CreateAssetbundleFile(string path, byte[]? bytes, int length)
    {
        using var file = File.Create(path);
        if (bytes != null && length > 0)
            file.Write(bytes, 0, length);
    }

    public static bool CopyFile(string src, string dest, bool overwrite)
    {
        if (!File.Exists(src))
            return false;
        ConfirmDirectory(Path.GetDirectoryName(dest)!);
        File.Copy(src, dest, overwrite);
        return true;
    }

    /// <summary>Copies a folder with its subfolders. After an error, skips the rest of the affected folder and returns false.</summary>
    public static bool CopyDirectoryAllChildren(string scr_folder, string dest_folder,
        string[]? ignore_extensions = null, string[]? ignore_folders = null, bool is_cover = true, Action<string>? notify_callback = null)
    {
        if (IsIgnoreFolder(scr_folder, ignore_folders))
            return true;
        try
        {
            // List the subfolders first: the destination may be inside the source folder.
            var folders = Directory.GetDirectories(scr_folder);
            foreach (var file in Directory.GetFiles(scr_folder))
            {
                var target = Path.Combine(dest_folder, Path.GetFileName(file));
                if (IsIgnoreFile(target, ignore_extensions) || !is_cover && File.Exists(target))
                    continue;
                // A folder with write protection couldn't be filled.
                if (!Directory.Exists(dest_folder))
                    Directory.CreateDirectory(dest_folder).Attributes = File.GetAttributes(scr_folder) & ~FileAttributes.ReadOnly;
                // Remove the write protection, so that the file can be overwritten.
                if (File.Exists(target))
                    File.SetAttributes(target, FileAttributes.Normal);
                File.Copy(file, target, overwrite: true);
                notify_callback?.Invoke(target);
            }
            return folders.Count(folder => !CopyDirectoryAllChildren(folder, Path.Combine(dest_folder, Path.GetFileName(folder)),
                ignore_extensions, ignore_folders, is_cover, notify_callback)) == 0;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Error(problem.Message);
            return false;
        }
    }

    /// <summary>
    /// Clears the destination folder and copies all files of a folder tree directly into it. The new file names contain the old paths.
    /// </summary>
    public static bool CopyDirectoryToFlatFolder(string src, string dest, string[]? ignore_extensions = null)
    {
        try
        {
            if (IsInside(src, dest))
                throw new IOException($"{dest} contains {src} and can't be cleared before copying");
            if (Directory.Exists(dest) && Directory.EnumerateFiles(dest).Any())
                Directory.Delete(dest, recursive: true);
            ConfirmDirectory(dest);
            foreach (var file in Directory.GetFiles(src, "*", SearchOption.AllDirectories))
            {
                if (IsIgnoreFile(file, ignore_extensions))
                    continue;
                var target = Path.Combine(dest, Path.GetRelativePath(src, file).Replace('\\', '/').Replace('/', '_'));
                Log.Information($"{file}\n=>\n{target}");
                File.Copy(file, target, overwrite: true);
            }
            return true;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Error(problem.Message);
            return false;
        }
    }

    public static void DeleteFile(string path, string name)
    {
        if (File.Exists(path + name))
            File.Delete(path + name);
    }

    public static bool DeleteFiles(string path, string filesName)
    {
        try
        {
            // Use Path.Join: Path.Combine would treat a name that starts with a slash as an absolute path.
            var file = Path.Join(path, filesName);
            if (!Directory.Exists(path) || !File.Exists(file) || !IsInside(file, path))
                return false;
            File.Delete(file);
            return true;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>Deletes everything in a folder, except files and folders that have one of these attributes.</summary>
    public static void DeleteAllChild(string path, FileAttributes filter)
    {
        if (!Directory.Exists(path))
            return;
        foreach (var file in Directory.GetFiles(path))
            if ((File.GetAttributes(file) & filter) == 0)
                File.Delete(file);
        foreach (var folder in Directory.GetDirectories(path))
            if ((File.GetAttributes(folder) & filter) == 0)
                Directory.Delete(folder, recursive: true);
    }

    /// <summary>Creates a folder if it doesn't exist. An empty path means the current folder, which always exists.</summary>
    public static void ConfirmDirectory(string dir)
    {
        if (dir.Length > 0)
            Directory.CreateDirectory(dir);
    }

    public static long GetFileSize(string file_path) => File.Exists(file_path) ? new FileInfo(file_path).Length : 0;

    /// <summary>Returns the size of all files in a folder and its subfolders, in kilobytes. The size of each file is rounded down.</summary>
    public static int GetAllFileSize(string filePath) =>
        Directory.Exists(filePath)
            ? Directory.EnumerateFiles(filePath, "*", SearchOption.AllDirectories).Sum(static file => (int)(new FileInfo(file).Length / 1024))
            : 0;

    public static uint GetFileCrc(string file_path) => File.Exists(file_path) ? AssetBundle.CalculateChecksum(file_path) : 0;

    public static bool IsIgnoreFile(string file_name, string[]? ignore_extensions) =>
        ignore_extensions?.Contains(Path.GetExtension(file_name)) == true;

    public static bool IsIgnoreFolder(string full_name, string[]? ignore_folders) =>
        ignore_folders?.Contains(Path.GetFileName(Path.TrimEndingDirectorySeparator(full_name))) == true;

    /// <summary>Whether a path is the folder itself or inside it. Relative paths are resolved first.</summary>
    public static bool IsInside(string path, string folder) =>
        GetFullPathWithSeparator(path).StartsWith(GetFullPathWithSeparator(folder), StringComparison.Ordinal);

    /// <summary>Returns the part of the path after the last occurrence of the root, or the whole path if it doesn't contain the root.</summary>
    public static string AbsoluteToRelativePath(string root_path, string absolute_path)
    {
        var path = absolute_path.Replace('\\', '/');
        var at = path.LastIndexOf(root_path, StringComparison.Ordinal);
        if (at < 0)
            return path;
        var rest = path[(at + root_path.Length)..];
        return rest.StartsWith('/') ? rest[1..] : rest;
    }

    public static string GetPathWithoutExtension(string full_name) => full_name.LastIndexOf('.') is var dot and >= 0 ? full_name[..dot] : full_name;

    public static string CreateFileName(string path, int no, string suffix, int minDigits) => path + no.ToString($"D{minDigits}") + suffix;

    public static string GetWritableFolderPath(string folder)
    {
        var path = $"{Application.PersistentDataPath}/{folder}";
        ConfirmDirectory(path);
        return path;
    }

    public static string GetCachesFolderPath(string folder) => GetWritableFolderPath(folder);

    public static string GetTemporaryFolderPath() => Application.CachePath + "/";

    static string GetFullPathWithSeparator(string path) => Path.TrimEndingDirectorySeparator(Path.GetFullPath(path)) + Path.DirectorySeparatorChar;
}
