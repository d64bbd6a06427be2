/*
 * Tests the file helpers of Casolet.Base on real files: LZMA and zip archives, copying, moving and
 * deleting folders, reading by path or URL, property lists and the check of free disk space. Many
 * tests build a small tree with WriteTree and compare what is on disk afterwards, since a failed
 * operation must not leave partial output or change other files. Jobs that finish in the
 * background or in coroutines deliver their results only while Stage.Step is called, so those
 * tests step in a loop until the work is done.
 */
using System.Text;
using Casolet.Base;

namespace Casolet.Library.Tests.Base;

public sealed class FileTests : IDisposable
{
    readonly TestFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void LZMA_file_has_the_standard_header_and_can_be_decompressed()
    {
        // 5,000 repetitions of 13 characters make 65,000 bytes, so repetitive that less than 1,000
        // must remain after compression.
        var bytes = Encoding.UTF8.GetBytes(string.Concat(Enumerable.Repeat("a small home ", 5000)));
        File.WriteAllBytes(folder["in"], bytes);
        CryptUtils.CompressFileLZMA(folder["in"], folder["packed"]);
        var packed = File.ReadAllBytes(folder["packed"]);
        // The header has 1 byte of coding properties, 4 of dictionary size (0x400000, or 4 MB,
        // lowest byte first) and 8 of uncompressed length, 13 in all.
        Assert.Equal([0x5D, 0, 0, 0x40, 0, .. BitConverter.GetBytes((long)bytes.Length)], packed[..13]);
        Assert.InRange(packed.Length, 14, 1000);
        Assert.True(CryptUtils.IsLZMACompressFile(folder["packed"]));
        Assert.False(CryptUtils.IsLZMACompressFile(folder["in"]));
        CryptUtils.DecompressFileLZMA(folder["packed"], folder["out"]);
        Assert.Equal(bytes, File.ReadAllBytes(folder["out"]));
        // 27 bytes of data remain after the header, too few to produce the announced length. The
        // failed attempt must not leave a file behind.
        File.WriteAllBytes(folder["broken"], packed[..40]);
        Assert.ThrowsAny<Exception>(() => CryptUtils.DecompressFileLZMA(folder["broken"], folder["none"]));
        Assert.False(File.Exists(folder["none"]));
    }

    [Fact]
    public void LZMA_file_can_be_empty_but_a_header_without_its_length_is_rejected()
    {
        // For an empty input the length in the header is truly 0, which must not be mistaken for
        // the damage tested below.
        File.WriteAllText(folder["in"], "");
        CryptUtils.CompressFileLZMA(folder["in"], folder["packed"]);
        CryptUtils.DecompressFileLZMA(folder["packed"], folder["out"]);
        Assert.Empty(File.ReadAllBytes(folder["out"]));

        File.WriteAllText(folder["in"], "a small home");
        CryptUtils.CompressFileLZMA(folder["in"], folder["packed"]);
        var packed = File.ReadAllBytes(folder["packed"]);
        // Overwrites the length at bytes 5 to 12 with 0 while the data of 12 characters stays, so
        // header and data contradict each other.
        packed.AsSpan(5, 8).Clear();
        File.WriteAllBytes(folder["packed"], packed);
        Assert.ThrowsAny<Exception>(() => CryptUtils.DecompressFileLZMA(folder["packed"], folder["none"]));
        Assert.False(File.Exists(folder["none"]));
    }

    [Fact]
    public void Compression_that_cannot_start_leaves_existing_files_unchanged()
    {
        File.WriteAllText(folder["kept"], "kept");
        // The source is missing, so the target must not have been emptied by the time this is
        // noticed.
        Assert.ThrowsAny<IOException>(() => CryptUtils.CompressFileLZMA(folder["missing"], folder["kept"]));
        // With the same file as source and target, opening the target for writing would destroy
        // the input, so the call has to fail first.
        Assert.ThrowsAny<IOException>(() => CryptUtils.CompressFileLZMA(folder["kept"], folder["kept"]));
        Assert.Equal("kept", File.ReadAllText(folder["kept"]));
    }

    [Fact]
    public void Background_file_jobs_call_back_on_the_main_thread_even_if_they_fail()
    {
        File.WriteAllText(folder["in"], "123456789");
        var told = new List<string?>();
        CryptUtils.Md5FromFileAsyn(folder["in"], digest => told.Add(digest));
        // The input isn't an LZMA file, so this job fails. The callback must come all the same, or
        // a caller would wait forever.
        CryptUtils.DecompressFileLZMAAsyn(folder["in"], folder["out"], "key", key => told.Add(key));
        // However fast the jobs are, nothing is reported before the first step, because callbacks
        // run inside Stage.Step. That is also why a plain list is enough here.
        Assert.Empty(told);
        // The long time limit only ends a hanging test. Normally the loop stops as soon as both
        // callbacks have come.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            Stage.Step(0.001);
            return told.Count == 2;
        }, TimeSpan.FromMinutes(5)));
        // The jobs may finish in either order, so the results are sorted. The digest is expected
        // as hexadecimal text in capitals.
        Assert.Equal(["25F9E794323B453885F5181F1B624D0B", "key"], told.Order());
        Assert.False(File.Exists(folder["out"]));
    }

    [Fact]
    public void Folder_can_be_zipped_and_unzipped()
    {
        // Two nested folders of the same name show that only the outer one, the packed folder, is
        // left out of the entry names.
        WriteTree("home/home");
        ZipHelper.CreateZip(folder["home"], folder["home.zip"]);
        ZipHelper.UnzipFile(folder["home.zip"], folder["out/"]);
        Assert.Equal("b", File.ReadAllText(folder["out/home/sub/b.txt"]));
        Assert.Equal(["home/a.txt", "home/sub/b.txt"], ZipHelper.UnzipStream(File.OpenRead(folder["home.zip"])).Select(file => file.Name));
    }

    [Fact]
    public void Zip_archive_with_a_damaged_byte_is_read_correctly_or_rejected()
    {
        WriteTree("home");
        ZipHelper.CreateZip(folder["home"], folder["home.zip"]);
        var whole = File.ReadAllBytes(folder["home.zip"]);
        // Three ways to read the same archive: all files from a stream, single files by name, and
        // unpacking to a folder. The last one deletes its folder again, so that its existence
        // after an error means something.
        Func<string>[] ways =
        [
            () => string.Concat(ZipHelper.UnzipStream(File.OpenRead(folder["home.zip"])).Select(static file => Text(file.Content.ToArray()))),
            () => Text(ZipHelper.ReadFile(folder["home.zip"], "a.txt", 9)) + Text(ZipHelper.ReadFile(folder["home.zip"], "sub/b.txt", 9)),
            () =>
            {
                ZipHelper.UnzipFile(folder["home.zip"], folder["out"]);
                var text = File.ReadAllText(folder["out/a.txt"]) + File.ReadAllText(folder["out/sub/b.txt"]);
                Directory.Delete(folder["out"], recursive: true);
                return text;
            },
        ];
        // Damage one byte at a time. The data of the files ends at "PK\x1\x2", where the archive's index starts.
        for (var place = whole.AsSpan().IndexOf("PK\x1\x2"u8) - 1; place >= 0; place--)
        {
            var damaged = (byte[])whole.Clone();
            // Flips a single bit, so the byte always differs from the original.
            damaged[place] ^= 0x10;
            File.WriteAllBytes(folder["home.zip"], damaged);
            foreach (var read in ways)
                try
                {
                    // Damage may be harmless, in which case the right text must come out.
                    // Otherwise only InvalidDataException is accepted: wrong text or another
                    // exception fails the test.
                    Assert.Equal("ab", read());
                }
                catch (InvalidDataException)
                {
                    // Unpacking that fails halfway must remove what it has written.
                    Assert.False(Directory.Exists(folder["out"]));
                }
        }

        static string Text(byte[] bytes) => Encoding.UTF8.GetString(bytes);
    }

    /// <summary>
    /// The second name leads to "safe/in2", which starts with the same characters as the target
    /// "safe/in", so comparing the beginnings of the paths without a separator would let it pass.
    /// The third is an absolute path.
    /// </summary>
    [Theory]
    [InlineData("../../escaped.txt")]
    [InlineData("../in2/escaped.txt")]
    [InlineData("/tmp/escaped.txt")]
    public void Zip_archive_with_an_entry_outside_the_target_folder_is_rejected(string name)
    {
        using var stream = new MemoryStream();
        using (var archive = new System.IO.Compression.ZipArchive(stream, System.IO.Compression.ZipArchiveMode.Create, leaveOpen: true))
            foreach (var entry in (string[])["ok.txt", name])
                archive.CreateEntry(entry).Open().Dispose();
        // Writing left the stream at its end, so it has to be rewound before reading.
        stream.Position = 0;
        Assert.Throws<InvalidDataException>(() => ZipHelper.UnzipStream(stream, folder["safe/in"]));
        // Even the valid first entry and the target folder itself must be absent, so names have to
        // be checked before anything is created.
        Assert.Empty(Directory.GetFileSystemEntries(folder.Path));
    }

    [Fact]
    public void Folders_are_copied_moved_and_flattened()
    {
        WriteTree("from");
        Directory.CreateDirectory(folder["copy"]);
        File.WriteAllText(folder["copy/a.txt"], "mine");
        // Without overwriting, the existing "mine" stays and only the missing file is added.
        Assert.True(FileHelper.CopyDirectoryAllChildren(folder["from"], folder["copy"], is_cover: false));
        Assert.Equal("mineb", File.ReadAllText(folder["copy/a.txt"]) + File.ReadAllText(folder["copy/sub/b.txt"]));
        Assert.False(FileHelper.CopyDirectoryAllChildren(folder["none"], folder["copy"]));

        // Moving into an existing folder merges the two and does overwrite, so "mine" becomes "a",
        // and the source is gone afterwards.
        CommonExtensions.MoveDirectory(folder["from"], folder["copy"]);
        Assert.False(Directory.Exists(folder["from"]));
        Assert.Equal("a", File.ReadAllText(folder["copy/a.txt"]));

        Assert.True(FileHelper.CopyDirectoryToFlatFolder(folder["copy"], folder["flat"], [".log"]));
        // In the flat folder the subfolder becomes part of the file name, so "sub/b.txt" turns
        // into "sub_b.txt".
        Assert.Equal(["a.txt", "sub_b.txt"], Directory.GetFiles(folder["flat"]).Select(Path.GetFileName).Order());
    }

    [Fact]
    public void DeleteFiles_deletes_only_files_in_the_given_folder()
    {
        WriteTree("home");
        // The file exists but lies above the given folder, so it is refused both as an absolute
        // path and through "..".
        Assert.False(FileHelper.DeleteFiles(folder["home/sub"], folder["home/a.txt"]));
        Assert.False(FileHelper.DeleteFiles(folder["home/sub"], "../a.txt"));
        Assert.True(File.Exists(folder["home/a.txt"]));
        // A leading slash is taken as relative to the folder. The second attempt returns false
        // because the file is already gone.
        Assert.True(FileHelper.DeleteFiles(folder["home"], "/a.txt"));
        Assert.False(FileHelper.DeleteFiles(folder["home"], "a.txt"));
    }

    [Fact]
    public void Deleting_a_folder_leaves_the_files_behind_its_links_unchanged()
    {
        WriteTree("home");
        WriteTree("old");
        // Deleting read-only files can require clearing this attribute first. If the deletion
        // followed the link, the attribute or the file itself would be lost in the other folder.
        File.SetAttributes(folder["home/a.txt"], FileAttributes.ReadOnly);
        Directory.CreateSymbolicLink(folder["old/link"], folder["home"]);
        CommonExtensions.DeleteDirectory(folder["old"]);
        Assert.False(Directory.Exists(folder["old"]));
        Assert.True(File.GetAttributes(folder["home/a.txt"]).HasFlag(FileAttributes.ReadOnly));
    }

    [Fact]
    public void Folder_cannot_be_moved_or_copied_into_itself()
    {
        WriteTree("home");
        // The trailing slash makes the two paths differ as text although they name the same
        // folder.
        Assert.Throws<IOException>(() => CommonExtensions.MoveDirectory(folder["home"], folder["home/"]));
        Assert.Throws<IOException>(() => CommonExtensions.MoveDirectory(folder["home"], folder["home/sub"]));
        // Here the target contains the source. This method reports the refusal by its return
        // value, whereas MoveDirectory throws.
        Assert.False(FileHelper.CopyDirectoryToFlatFolder(folder["home/sub"], folder["home"]));
        Assert.Equal("ab", File.ReadAllText(folder["home/a.txt"]) + File.ReadAllText(folder["home/sub/b.txt"]));
    }

    [Fact]
    public void Text_and_picture_files_can_be_read_by_path_and_by_file_URL()
    {
        // The methods for streaming assets resolve relative names against this path.
        Application.StreamingAssetsPath = folder.Path;
        FileHelper.WriteTextToFile(folder["new/a.txt"], "ä");
        File.WriteAllBytes(folder["a.png"], new Texture(3, 2).EncodePng());
        Assert.Equal("ä", FileHelper.ReadStreamingAssetsFileAllText("new/a.txt"));
        Assert.Equal("ä", FileHelper.ReadFileAllText("file:///" + folder["new/a.txt"]));
        // A missing file gives an empty text here and not null or an exception.
        Assert.Equal("", FileHelper.ReadFileAllText(folder["none"]));
        Assert.Equal(3, FileHelper.ReadStreamingAssetsTexture("a.png")!.Width);

        var told = new List<object?>();
        // The copy has no callback, so the test waits for the routines themselves to end and not
        // for a number of results.
        Routine[] routines =
        [
            Coroutines.Run(FileHelper.ReadFileAllText(folder["new/a.txt"], told.Add)),
            Coroutines.Run(FileHelper.ReadFileAllText(folder["none"], told.Add)),
            Coroutines.Run(FileHelper.ReadTexture("file://" + folder["none"], told.Add)),
            Coroutines.Run(FileHelper.CopyStreamingAssetsToFile(folder["new/a.txt"], folder["copies/b.txt"])),
        ];
        Assert.Empty(told);
        Assert.True(SpinWait.SpinUntil(() =>
        {
            Stage.Step(0.001);
            return routines.All(routine => routine.IsDone);
        }, TimeSpan.FromMinutes(5)));
        // Three reads are started, but only two of them call back: one missing file is reported as
        // null and the other not at all.
        Assert.Equal(2, told.Count);
        Assert.Contains("ä", told);
        Assert.Contains(null, told);
        Assert.Equal("ä", File.ReadAllText(folder["copies/b.txt"]));
    }

    [Theory]
    [InlineData("YnBsaXN0MDDWAQIDBAUGBwgJDBITVGRhdGFUZGF0ZVJpblRsaXN0VGxvbmdUbmFtZUIBAjNBwfPpuQAAANEKC1FhEgABEXClDQ4PEBEQARP//////////iNABAAAAAAAAAkIXxAUeHh4eHh4eHh4eHh4eHh4eHh4eHhlAEcAcgD2AN8AZQgVGh8iJywxND1AQkdNT1hhYmN6AAAAAAAAAQEAAAAAAAAAFAAAAAAAAAAAAAAAAAAAAIU=")]
    [InlineData("PD94bWwgdmVyc2lvbj0iMS4wIiBlbmNvZGluZz0iVVRGLTgiPz48IURPQ1RZUEUgcGxpc3QgUFVCTElDICItLy9BcHBsZS8vRFREIFBMSVNUIDEuMC8vRU4iICJodHRwOi8vd3d3LmFwcGxlLmNvbS9EVERzL1Byb3BlcnR5TGlzdC0xLjAuZHRkIj48cGxpc3QgdmVyc2lvbj0iMS4wIj48ZGljdD48a2V5PmRhdGE8L2tleT48ZGF0YT5BUUk9PC9kYXRhPjxrZXk+ZGF0ZTwva2V5PjxkYXRlPjIwMjAtMDItMDNUMDQ6MDU6MDZaPC9kYXRlPjxrZXk+aW48L2tleT48ZGljdD48a2V5PmE8L2tleT48aW50ZWdlcj43MDAwMDwvaW50ZWdlcj48L2RpY3Q+PGtleT5saXN0PC9rZXk+PGFycmF5PjxpbnRlZ2VyPjE8L2ludGVnZXI+PGludGVnZXI+LTI8L2ludGVnZXI+PHJlYWw+Mi41PC9yZWFsPjx0cnVlLz48ZmFsc2UvPjwvYXJyYXk+PGtleT5sb25nPC9rZXk+PHN0cmluZz54eHh4eHh4eHh4eHh4eHh4eHh4eDwvc3RyaW5nPjxrZXk+bmFtZTwva2V5PjxzdHJpbmc+R3LDtsOfZTwvc3RyaW5nPjwvZGljdD48L3BsaXN0Pg==")]
    public void Property_lists_can_be_read_in_binary_and_in_XML_format(string file)
    {
        // Both formats must produce the same .NET values: long for integers, double for reals,
        // byte arrays for data, UTC times for dates and nested dictionaries.
        var list = Assert.IsType<Dictionary<string, object?>>(PropertyListParser.Parse(Convert.FromBase64String(file)));
        // The binary format stores lengths below 15 in the marker byte itself. With 20 characters
        // the text needs the longer form.
        Assert.Equal(("Größe", new string('x', 20)), (list["name"], list["long"]));
        Assert.Equal([1L, -2L, 2.5, true, false], (List<object?>)list["list"]!);
        Assert.Equal([1, 2], (byte[])list["data"]!);
        Assert.Equal(new DateTime(2020, 2, 3, 4, 5, 6, DateTimeKind.Utc), list["date"]);
        // 70,000 doesn't fit into two bytes, so a wider integer has to be read.
        Assert.Equal(70000L, ((Dictionary<string, object?>)list["in"]!)["a"]);
    }

    /// <summary>
    /// Backslashes are treated as slashes, the root itself gives an empty path, and a path outside
    /// the root comes back unchanged.
    /// </summary>
    [Theory]
    [InlineData("/data/app", "\\data\\app\\x\\y.txt", "x/y.txt")]
    [InlineData("/data/app", "/data/app", "")]
    [InlineData("/other", "/data/app", "/data/app")]
    public void Absolute_path_is_converted_to_a_path_relative_to_its_root(string root, string path, string rest) =>
        Assert.Equal(rest, FileHelper.AbsoluteToRelativePath(root, path));

    /// <summary>
    /// Free space is given in megabytes and the request in bytes, where 500 &lt;&lt; 20 is 500 MB.
    /// Both limits must be exceeded, but they aren't added up: 501 MB are enough for 500, while
    /// exactly 300 or 500 are not.
    /// </summary>
    [Theory]
    [InlineData(300, 0, false)]
    [InlineData(301, 10, true)]
    [InlineData(500, 500 << 20, false)]
    [InlineData(501, 500 << 20, true)]
    public void Free_disk_space_must_exceed_300_MB_and_the_requested_size(int free, long needed, bool isEnough)
    {
        DiskUtility.SimulationAvailableSpace = free;
        Assert.Equal(isEnough, DiskUtility.IsDiskEnough(needed));
        // The simulated value is static and would affect later checks. With null the real disk is
        // asked again.
        DiskUtility.SimulationAvailableSpace = null;
        Assert.True(DiskUtility.Check() > 0);
    }

    void WriteTree(string name)
    {
        // WriteTextToFile creates missing folders, so the tree needs no preparation. Read in this
        // order, the two files give "ab", which several tests compare.
        FileHelper.WriteTextToFile(folder[name + "/a.txt"], "a");
        FileHelper.WriteTextToFile(folder[name + "/sub/b.txt"], "b");
    }
}
