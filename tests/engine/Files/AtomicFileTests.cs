/*
 * Checks that a copy made from a read-only file keeps the text but is not itself read-only.
 */
namespace Casolet.Engine.Tests.Files;

public sealed class AtomicFileTests
{
    [Fact]
    public void Copy_of_a_read_only_file_can_be_deleted_on_Windows()
    {
        var folder = Directory.CreateTempSubdirectory("files");
        var (original, copy) = (Path.Combine(folder.FullName, "original"), Path.Combine(folder.FullName, "copy"));
        File.WriteAllText(original, "text");
        File.SetAttributes(original, FileAttributes.ReadOnly);
        AtomicFile.Copy(original, copy);
        Assert.Equal(("text", false), (File.ReadAllText(copy), new FileInfo(copy).IsReadOnly));
        // Windows refuses to delete a read-only file, so the recursive delete below needs this
        // reset.
        File.SetAttributes(original, FileAttributes.Normal);
        folder.Delete(recursive: true);
    }
}
