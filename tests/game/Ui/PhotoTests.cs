using Casolet.App;
using Casolet.Base;
using Casolet.Community;
using Casolet.Core;
using Casolet.Game.Tests.Content;
using Casolet.Platform;
using Casolet.Rooms;
using Casolet.Ui;

namespace Casolet.Game.Tests.Ui;

public sealed class PhotoTests : IClassFixture<GameFixture>, IDisposable
{
    readonly StageObject page = new StageObject("PopupUI").EnsureRect();
    readonly DirectoryInfo album = Directory.CreateTempSubdirectory("album");

    public PhotoTests(GameFixture home)
    {
        _ = home;
        VTNative.Host = new FakePlatformWithAlbum(album.FullName);
    }

    static Architecture Game => Architecture.Current;

    public void Dispose()
    {
        VTNative.Host = null;
        Game.SendCommand(new PopupStackClearCommand());
        page.DestroyNow();
        album.Delete(recursive: true);
    }

    [Fact]
    public void Photos_are_shared_and_saved_to_the_album_immediately_under_unique_names()
    {
        var picture = new Texture(2, 1, [200, 10, 20, 255, 30, 40, 250, 255]);
        var png = picture.EncodePng();
        PopupFactory.CreateAndPopup<PopupPhotoShow>().RefreshCaptureImage(picture, EPostType.DecorPost);
        Wait(1);
        var posts = Game.GetModel<CommunityModel>().GetPostList(EPostPlayerType.MyPost);
        Press("Share");
        Press("Share");
        Assert.Equal(2, posts.Select(static post => post.postTexUrl).Distinct().Count(static file => File.Exists(Screenshots.GetPath(file!))));
        while (posts.Count > 0)
            Game.GetSystem<CommunitySystem>().DeletePost(posts[0].postId);
        Press("Save");
        Assert.Equal(png, File.ReadAllBytes(Assert.Single(album.GetFiles()).FullName));
        // Two photos within the same second must get different file names.
        Press("Save");
        Assert.Equal(2, album.GetFiles("*.png").Length);
    }

    [Fact]
    public void Player_is_notified_if_a_photo_cannot_be_saved_to_the_album()
    {
        VTNative.Host = new FakePlatformWithAlbum(Path.Combine(album.FullName, "missing"));
        PopupFactory.CreateAndPopup<PopupPhotoShow>().RefreshCaptureImage(new Texture(1, 1, [0, 0, 0, 255]), EPostType.DecorPost);
        Wait(1);
        Press("Save");
        Assert.Equal("Couldn’t save to your pictures", Assert.Single(Engine.Pages.GetAll<CommonTipController>()).mTipText!.Value);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Page_can_be_used_again_after_a_photo_is_taken_or_cancelled(bool isTaken)
    {
        var heard = new List<string>();
        using var colliders = Game.RegisterEvent<Collider2DEnableEvent>(e => heard.Add($"colliders {e.IsEnable}"));
        using var end = Game.RegisterEvent<EndPhotoEvent>(_ => heard.Add("end"));
        PopupFactory.CreateAndPopup<PopupTakePhoto>()
            .SetCaptureData(() => Game.SendEvent(new CameraCaptureDataEvent(CameraCaptureSource.Casolet, [])), true, 120);
        Wait(.1);
        if (isTaken)
            Press("Shutter");
        else
            Game.SendCommand(new PopupBackKeyCommand());
        Wait(.1);
        Assert.Equal(["colliders False", "colliders True", "end"], heard);
        Assert.False(Game.GetSystem<PopupSystem>().HasPopups);
    }

    void Press(string button)
    {
        EventTriggerListener.Get(page.FindDescendant(button)!).OnPointerUp(new PointerEvent());
        Wait(.3);
    }

    static void Wait(double seconds)
    {
        for (var passed = 0.0; passed < seconds; passed += .02)
            Stage.Step(.02);
    }

    sealed class FakePlatformWithAlbum(string folder) : IPlatformServices
    {
        public void Send(int action, string parameter) { }

        public string Ask(int action, string parameter) => action == VTNativeAction.ACTION_RETSTR_GET_ALBUM_PATH ? folder : "";

        public void SendWithCallback(int action, int callbackTag, string parameter) { }
    }
}
