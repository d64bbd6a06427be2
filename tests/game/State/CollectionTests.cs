/*
 * Checks that an archive brings a record back into a collection that has been reset, either
 * straight into memory or by way of a save file. The record is packed first, then the collection
 * is cleared, unpacked and searched. The container is static, so Dispose resets it before the
 * folder goes.
 */
using Casolet.Engine;
using Casolet.Library.Tests;
using Casolet.Serialization;
using Casolet.State;
using Xunit;

namespace Casolet.Game.Tests.State;

/// <summary>Records in a folder of their own: the rooms lie in the save folder itself.</summary>
public sealed class CollectionTests : IDisposable
{
    readonly TestFolder folder = new();

    public void Dispose()
    {
        Architecture.Reset();
        folder.Dispose();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_archive_brings_back_what_was_lost(bool toFiles)
    {
        var archive = Architecture.Current.Register(new ArchiveManager());
        var letters = Architecture.Current.Register(new Letters());
        letters.FromBytes("first", new Letters.Letter { Text = "Dear friend" }.Serialize());
        // Packing has to come before OnReset, since afterwards the collection no longer holds the
        // letter to be packed.
        var packed = new ArchiveData { progress = archive.ComposeData() };
        ((IManagedCollectionDataModel)letters).OnReset();
        Assert.True(toFiles ? archive.DecomposeDataToFiles(packed, folder["game"]) : archive.DecomposeDataToMemory(packed));
        // Here the test loads the written file itself, so the lookup below also proves that the
        // file lies at the path that the collection expects.
        if (toFiles)
            letters.FromBytes("first", File.ReadAllBytes(letters.GetSavePath("first")));
        Assert.True(letters.TryGetValue("first", out var letter));
        Assert.Equal("Dear friend", letter.Text);
    }

    sealed class Letters : ManagedCollectionDataModel<Letters.Letter>
    {
        public sealed class Letter
        {
            public string? Text;
        }
    }
}
