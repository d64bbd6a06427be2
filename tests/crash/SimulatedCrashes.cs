/// <summary>Simulates a crash at each file change of an action, without ending the program.</summary>
public static class SimulatedCrashes
{
    /// <summary>
    /// Returns copies of a folder: one from before the action, and one from after each of its file changes. A crash at that point would leave the same
    /// files. The action must not change files on several threads at the same time.
    /// </summary>
    /// <param name="copies">The folder in which the copies are created.</param>
    public static List<string> CopyAfterEachChange(string folder, string copies, Action work)
    {
        var made = new List<string>();
        Copy();
        FileRetry.AfterFileChange = AtomicFile.BeforeAndAfterReplace = Copy;
        try
        {
            work();
        }
        finally
        {
            FileRetry.AfterFileChange = AtomicFile.BeforeAndAfterReplace = null;
        }
        return made;

        void Copy()
        {
            made.Add(Path.Combine(copies, Path.GetRandomFileName()));
            foreach (var file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
            {
                var copy = Path.Combine(made[^1], Path.GetRelativePath(folder, file));
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(file, copy);
            }
        }
    }
}
