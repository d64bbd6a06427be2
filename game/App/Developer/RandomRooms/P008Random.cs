using Casolet.Catalogue;

namespace Casolet.App;

/// <summary>Raised when the developers' page has generated or loaded new rooms. The page then displays them.</summary>
public readonly record struct CreatNewRoomEvent;

/// <summary>A page on which developers test furnished rooms. Warning: it overwrites the player's saved rooms.</summary>
public sealed class P008Random : NeedListenerScene
{
    const int WallpaperTab = 10011;

    public static readonly PageDescription Description = P003Casolet.Description with
    {
        Number = PageNumber.P008RoomRandom,
        Interface = "UI/RandomRoomUI",
        MusicEvent = null,
        HasStore = false,
    };

    Routine? creatingRooms;

    public override PageDescription Page => Description;

    protected override void Enabled()
    {
        base.Enabled();
        this.RegisterEvent<CreatNewRoomEvent>(_ => OnCreatNewRoom()).DisposeWhenDisabled(this);
    }

    protected override IEnumerator SuperStart()
    {
        Decor.RefreshNowPage();
        yield return base.SuperStart();
        if (CreateFurnitureCatalogue()?.Get<BaseTabMainController>() is { } catalogue)
            catalogue.CreateBlueprints(catalogue.GetTabSystemItemsInfoData(), WallpaperTab);
    }

    protected override void OnClickHomeBtnEvent() => LoadingScene.GotoScene(nameof(PageNumber.P001Main));

    void OnCreatNewRoom()
    {
        creatingRooms?.Stop();
        Decor.ClearLastSceneData();
        foreach (var old in roomRoot!.Children.ToArray())
            old.Destroy();
        creatingRooms = Run(Decor.CreateRoom(roomRoot, mRoomPosition));
    }
}
