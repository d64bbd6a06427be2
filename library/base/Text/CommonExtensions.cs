using System.Globalization;

namespace Casolet.Base;

public static class CommonExtensions
{
    public static bool IsEmpty<T>(this ICollection<T>? list) => list is not { Count: > 0 };

    public static bool IsNotEmpty<T>(this ICollection<T>? list) => !list.IsEmpty();

    /// <summary>Returns the first element for each key.</summary>
    public static IEnumerable<T> DistinctBy<T, TKey>(IEnumerable<T> source, Func<T, TKey> keySelector) => Enumerable.DistinctBy(source, keySelector);

    public static T[] SubArray<T>(this T[] array, int offset, int length) => array.AsSpan(offset, length).ToArray();

    public static int[] ToIntArray(this string str, char delimiter) =>
        Split(str, delimiter, static part => int.Parse(part, CultureInfo.InvariantCulture));

    public static float[] ToFloatArray(this string str, char delimiter) =>
        Split(str, delimiter, static part => float.Parse(part, CultureInfo.InvariantCulture));

    public static int[] ToIntArray(this string str, string delimiter) => str.ToIntArray(delimiter[0]);

    public static float[] ToFloatArray(this string str, string delimiter) => str.ToFloatArray(delimiter[0]);

    public static string FormatPath(this string path) => path.Replace('\\', '/').Replace("//", "/");

    /// <summary>Deletes a folder with everything in it, including write-protected files.</summary>
    public static void DeleteDirectory(string target_dir)
    {
        // Files behind links aren't deleted, so leave their attributes unchanged.
        var options = new EnumerationOptions { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.ReparsePoint };
        foreach (var file in Directory.EnumerateFiles(target_dir, "*", options))
            File.SetAttributes(file, FileAttributes.Normal);
        Directory.Delete(target_dir, recursive: true);
    }

    /// <summary>Moves all files to the target folder and deletes the source folder. Overwrites existing files.</summary>
    public static void MoveDirectory(string source, string target)
    {
        source = source.TrimEnd('\\', ' ');
        target = target.TrimEnd('\\', ' ');
        if (FileHelper.IsInside(target, source))
            throw new IOException($"{source} can't be moved into itself");
        foreach (var file in Directory.GetFiles(source, "*", SearchOption.AllDirectories))
        {
            var to = Path.Combine(target, Path.GetRelativePath(source, file));
            Directory.CreateDirectory(Path.GetDirectoryName(to)!);
            File.Move(file, to, overwrite: true);
        }
        Directory.Delete(source, recursive: true);
    }

    /// <summary>Returns the date and time as a string of digits, for example "20240131235959".</summary>
    public static string GetVintuDateString(this DateTime time) =>
        string.Format(CultureInfo.InvariantCulture, "{0}{1:00}{2:00}{3:00}{4:00}{5:00}",
            time.Year, time.Month, time.Day, time.Hour, time.Minute, time.Second);

    static T[] Split<T>(string str, char delimiter, Func<string, T> parse) => Array.ConvertAll(str.Split(delimiter), part =>
    {
        Log.Information($"===>{part}    with {delimiter}");
        return parse(part);
    });
}
