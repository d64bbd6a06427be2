using System.Collections;
using System.Globalization;

namespace Casolet.Widgets;

/// <summary>A cached file of an image. Its name is the key of the image.</summary>
public readonly record struct DiskFileInfo(uint fileName, int fileSize);

/// <summary>Caches images from the web: as textures in memory, and as files on disk.</summary>
public sealed class ImageCacheModel : AbstractModel
{
    RefCountedLruCache<uint, Texture>? _bitmapCache;
    LruCache<uint, DiskFileInfo>? _diskCache;
    string _diskCacheDir = "";

    /// <summary>Whether the files of earlier runs have been added to the disk cache.</summary>
    public bool IsDiskCacheLoaded { get; private set; }

    public int BitmapBytes => _bitmapCache?.CurrentSizeBytes ?? 0;
    public int DiskBytes => _diskCache?.CurrentSizeBytes ?? 0;

    /// <summary>Number of references that components hold to the cached textures.</summary>
    public int ReferenceCount => _bitmapCache?.ReferenceCount ?? 0;

    public void InitConfig(ImageCacheAsset config)
    {
        _diskCacheDir = Path.Combine(Application.PersistentDataPath, config.diskCacheFolderName);
        _bitmapCache = new(config.bitmapCacheSize << 20, KilnFresco.GetByteCountOfTexture, static texture => texture.Destroy());
        _diskCache = new(config.diskCacheSize << 20, static file => file.fileSize, DeleteFile);
        Coroutines.Run(ReadFileInfoFromDisk());
    }

    public string GetFilePath(uint fileName) => Path.Combine(_diskCacheDir, fileName.ToString(CultureInfo.InvariantCulture));

    public bool TryGetBitmap(uint key, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Texture? texture)
    {
        texture = null;
        return _bitmapCache?.TryGet(key, out texture) == true;
    }

    public bool TryGetDisk(uint key, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out byte[]? bytes)
    {
        bytes = null;
        if (_diskCache?.TryGet(key, out _) != true)
            return false;
        var path = GetFilePath(key);
        try
        {
            if (File.Exists(path))
            {
                bytes = File.ReadAllBytes(path);
                // The cache deletes files that haven't been used for a long time, so store the time of this use.
                File.SetLastAccessTimeUtc(path, DateTime.UtcNow);
            }
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            this.LogError("Error reading disk cache: " + problem.Message);
        }
        if (bytes == null)
            RemoveErrorDiskCache(key);
        return bytes != null;
    }

    /// <summary>Returns false if the key is already in use. The caller then still owns the new texture.</summary>
    public bool AddToBitmapCache(uint key, Texture texture) => _bitmapCache?.Add(key, texture) == true;

    public void AddToDiskCache(uint key, byte[] bytes)
    {
        if (_diskCache == null)
            return;
        _diskCache.RemoveErrorNode(key);
        _diskCache.Add(key, new(key, bytes.Length));
        var path = GetFilePath(key);
        FileRetry.DoOnce(() =>
        {
            Directory.CreateDirectory(_diskCacheDir);
            AtomicFile.WriteWithoutFlush(path, bytes);
        }, problem => this.LogError("Error writing to disk cache: " + problem.Message));
    }

    /// <summary>Deletes the file of an image, for example because it is damaged.</summary>
    public void RemoveErrorDiskCache(uint key) => _diskCache?.RemoveErrorNode(key);

    public bool HasDiskCache(uint key) => _diskCache?.ContainsKey(key) == true;

    public void AcquireTextureReference(uint key) => _bitmapCache?.AcquireReference(key);

    public void ReleaseTextureReference(uint key) => _bitmapCache?.ReleaseReference(key);

    /// <summary>Destroys all cached textures, even those that are currently shown.</summary>
    public void ClearTextureCache() => _bitmapCache?.Clear();

    public void ClearTextureCacheByIgnoreList(IReadOnlyCollection<uint> keys) => _bitmapCache?.ClearByIgnoreList(keys);

    IEnumerator ReadFileInfoFromDisk()
    {
        var (folder, files) = (_diskCacheDir, _diskCache!);
        var listing = Task.Run(() => List(folder));
        while (!listing.IsCompleted)
            yield return null;
        if (listing.IsCompletedSuccessfully)
            // The files are sorted by their last use, so the most recent one is added last and becomes the first in the cache.
            foreach (var file in listing.Result)
                files.Add(file.fileName, file, needSave: false);
        else
            this.LogError("ReadFileInfoFromDisk error: " + listing.Exception!.GetBaseException().Message);
        IsDiskCacheLoaded = true;
    }

    static List<DiskFileInfo> List(string folder)
    {
        var found = new List<DiskFileInfo>();
        if (!Directory.Exists(folder))
            return found;
        foreach (var file in new DirectoryInfo(folder).GetFiles().OrderBy(static file => file.LastAccessTimeUtc))
        {
            if (uint.TryParse(file.Name, NumberStyles.None, CultureInfo.InvariantCulture, out var key)
                && file.Name == key.ToString(CultureInfo.InvariantCulture))
                found.Add(new(key, (int)Math.Min(file.Length, int.MaxValue)));
            else if (file.Name.EndsWith(AtomicFile.TemporarySuffix, StringComparison.Ordinal)
                && uint.TryParse(file.Name[..^AtomicFile.TemporarySuffix.Length], NumberStyles.None, CultureInfo.InvariantCulture, out _))
                Delete(file.FullName);
        }
        return found;
    }

    void DeleteFile(DiskFileInfo fileInfo) => Delete(GetFilePath(fileInfo.fileName));

    static void Delete(string path) =>
        FileRetry.DoOnce(() => File.Delete(path), problem => Log.Warning($"{path} can't be deleted: {problem.Message}"));
}
