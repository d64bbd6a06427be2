using Casolet.Community;
using Casolet.Core;
using Casolet.Game.Tests.Community;
using Casolet.Game.Tests.Content;
using Casolet.Rooms;
using Casolet.Wearers;

namespace Casolet.Game.Tests.Pages;

public sealed class EarlyVersionDataTests : IDisposable
{
    readonly GameFixture home = new(Path.Combine(AppContext.BaseDirectory, "Pages", "Older player.zip"));

    static string Skin => Path.Combine(Application.PersistentDataPath, "PlayerHead_skin.bytes");

    public void Dispose() => home.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Home_and_outfit_saved_by_an_early_version_are_still_shown_correctly(bool hasSkins)
    {
        var before = File.ReadAllBytes(Skin);
        if (!hasSkins)
            foreach (var file in GetSkinPaths())
                File.Delete(file);
        using var page = new PageDriver(PageNumber.P001Main);
        // The game adds "kept" to the names of files that it can't read.
        Assert.Empty(Directory.GetFiles(Application.PersistentDataPath, "*.kept*", SearchOption.AllDirectories));
        var portrait = Engine.Pages.GetAll<DressUpHeadController>().Single(static view => view.npcSaveType == NpcSaveType.PlayerHead);
        // The names of the sprites contain the last digits of the clothes' IDs.
        var worn = portrait.skeletonGraphic!.Skeleton!.Slots.Select(static slot => slot.Attachment?.Sprite?.Name ?? "");
        Assert.Equal(["cloth163", "cloth201", "cloth402", "cloth451", "cloth501"],
            worn.Where(static name => name.StartsWith("cloth")).Distinct().Order());
        Assert.Equal(28, Engine.Pages.GetAll<BasePutItemController>().Count);
        // Deleted files of the main character are recreated, but not those of other characters.
        Assert.Equal((hasSkins, hasSkins ? 8 : 4), (File.ReadAllBytes(Skin).SequenceEqual(before), GetSkinPaths().Length));
    }

    [Fact]
    public void Community_server_accepts_the_database_of_an_early_version()
    {
        using var town = new RealCommunityServer(old: Path.Combine(Application.PersistentDataPath, "community.db"));
        Assert.True(RealCommunityServer.Send(CommunityAccount.Name, "home", new(30, 40)));
    }

    [Fact]
    public void Friends_can_see_a_player_whose_home_and_outfit_were_saved_by_an_early_version()
    {
        using var town = new RealCommunityServer();
        using var page = new PageDriver(PageNumber.P001Main);
        ResponseOnlyOnePlayerData? answer = null;
        PageDriver.Until(static () => IsUploaded(Screenshots.Home) && IsUploaded(Screenshots.Outfit));
        Architecture.Current.GetSystem<HttpServerSystem>().GetSpecialPlayerData(CommunityAccount.Name, "", "", (_, heard) => answer = heard);
        PageDriver.Until(() => answer != null);
        Assert.NotEmpty(answer!.data!.decorationScreenshot);
        Assert.NotEmpty(answer.data.dressingScreenshot);

        static bool IsUploaded(string picture) =>
            File.Exists(Screenshots.GetPath(picture)) && !CommunityUploadSystem.NeedsUpload(picture);
    }

    static string[] GetSkinPaths() => Directory.GetFiles(Application.PersistentDataPath, "*.bytes");
}
