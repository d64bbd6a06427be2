/*
 * Packs a record of a registered collection into an archive, resets the collection, and checks
 * that unpacking restores the record, once through files and once directly in memory.
 */
using Casolet.Library.Tests;
using Casolet.State;

namespace Casolet.Game.Tests.State;

/// <summary>Tests models that contain several records and save each one in its own file.</summary>
public sealed class CollectionClassTests : IDisposable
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
    public void Archive_restores_lost_records_of_a_collection(bool toFiles)
    {
        var archive = Architecture.Current.Register(new ArchiveManager());
        var hats = Architecture.Current.Register(new Hats());
        hats.FromBytes("first", new DressUpSystemInfo(3, 41, "#FF00AA").SerializeFast());
        // Must come before the reset, because the record is restored from this archive alone.
        var packed = new ArchiveData { progress = archive.ComposeData() };
        ((IManagedCollectionDataModel)hats).OnReset();
        Assert.True(toFiles ? archive.DecomposeDataToFiles(packed, folder["game"]) : archive.DecomposeDataToMemory(packed));
        // The file is loaded here by key, so the test also fails if unpacking wrote it anywhere
        // but the model's own save path for "first".
        if (toFiles)
            hats.FromBytes("first", File.ReadAllBytes(hats.GetSavePath("first")));
        Assert.True(hats.TryGetValue("first", out var hat));
        Assert.Equal((41, "#FF00AA"), (hat.assetId, hat.color));
    }

    sealed class Hats : ManagedCollectionDataModel<DressUpSystemInfo>;
}
