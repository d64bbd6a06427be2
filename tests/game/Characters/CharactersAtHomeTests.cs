using System.Numerics;
using Casolet.Characters;
using Casolet.Core;
using Casolet.Decor;
using Casolet.Game.Tests.Content;
using Casolet.Game.Tests.Pages;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Game.Tests.Characters;

public sealed class CharactersAtHomeTests : IClassFixture<GameFixture>
{
    static Architecture Game => Architecture.Current;

    static SkeletonPutItemController MainCharacter => GameFixture.Decor.GetSkeletonItem(GameCharacterName.Main)!;

    /// <param name="finger">Height of the pointer above the seat when the character is dropped, in world units.</param>
    [Theory]
    [InlineData("/Sofa.asset", 2.3f)]
    [InlineData("/Sofa.asset", 1.8f)]
    [InlineData("/LeafBed.asset", 2.3f)]
    [InlineData("/LeafBed.asset", 1.8f)]
    public void Character_dropped_on_a_seat_sits_down_and_can_be_tapped(string path, float finger)
    {
        using var page = new PageDriver(PageNumber.P001Main);
        var place = FindOrAddItem(path).CurrentRotationData.boneweavePoints[0];
        var seat = GameFixture.Decor.GetSelectRoomAllItem().First(item => item.Path.EndsWith(path, StringComparison.Ordinal));
        var hips = seat.Item.Position + place.localPosition;
        // Remove the second character, who could stand in front of the main character.
        GameFixture.Decor.GetSkeletonItem(GameCharacterName.Follower)!.Item.Remove(ItemChangeCause.Walking);
        MainCharacter.Object.Get<PathFollower>()!.Reset();
        MainCharacter.Item.Lift();
        var standing = MainCharacter.Item.Place;
        MainCharacter.Item.Put(seat.Item.Room.FloorCellManager.SeekCanPutDownCell(standing.Length, standing.Wide, 100, 100), ItemChangeCause.Walking);
        PageDriver.Wait(.1);
        var head = Camera.Main!.WorldToScreen(MainCharacter.Object.Position + new Vector3(0, 1.6f, 0));
        PageDriver.Drag(head, Camera.Main.WorldToScreen(new(hips.X, hips.Y + finger, 0)) - head, steps: 20);
        PageDriver.Wait(1);
        Assert.Equal(seat, MainCharacter.Parent);
        Assert.True(Vector2.Distance(hips, new(MainCharacter.scaleRoot.Position.X, MainCharacter.scaleRoot.Position.Y)) < .01f,
            $"{MainCharacter.scaleRoot.Position} instead of {hips}");
        var figure = (SkeletonRenderer)MainCharacter.renderers.First(static side => side.Object.IsActive);
        Assert.Equal(path == "/LeafBed.asset", figure.Skeleton!.FindSlot("prop")!.Attachment?.Name == "propQuilt");
        var outline = Array.ConvertAll(figure.GetOutline(), point => figure.Object.ToWorld(new(point, 0)));
        // Tap the face, which is near the top of the outline.
        var top = outline.MaxBy(static point => point.Y);
        var middle = outline.Aggregate(Vector3.Zero, static (sum, point) => sum + point) / outline.Length;
        PageDriver.Tap(Camera.Main.WorldToScreen(Vector3.Lerp(top, middle, .25f)));
        PageDriver.Wait(.5);
        Assert.IsType<PopupDialogue>(Game.GetSystem<PopupSystem>().Top);
    }

    [Fact]
    public void Walking_person_sits_down_if_put_on_a_seat_without_a_drag()
    {
        using var page = new PageDriver(PageNumber.P001Main);
        var sofa = FindOrAddItem("/Sofa.asset");
        // Wait until the character walks, because it then occupies more cells than usual.
        var size = MainCharacter.Item.Asset.GetLength(MainCharacter.Item.Place.Degree);
        PageDriver.Until(() => MainCharacter.Item.Place is var place && place.Length + place.Wide > 2 * size);
        MainCharacter.Item.Put(sofa.GetPlaceOnSeat(MainCharacter.Item));
        PageDriver.Wait(1);
        Assert.Equal(sofa, MainCharacter.Item.Parent);
    }

    [Fact]
    public void New_characters_in_a_room_are_fully_visible_and_never_overlap()
    {
        using var page = new PageDriver(PageNumber.P001Main);
        var room = GameFixture.Decor.GetNowSelectRoom().Model;
        for (var i = 0; i < 20; i++)
        {
            foreach (var person in People())
                person.Remove(ItemChangeCause.Walking);
            foreach (var name in (GameCharacterName[])[GameCharacterName.Main, GameCharacterName.Follower])
                Assert.True(Game.SendCommand(new CreateSkeletonPutItemCommand(name, isGuide: false)));
            Assert.All(People(), person => Assert.InRange(room.GetHidingCost(person, person.Place), 0, .01f));
        }

        PutItem[] People() => [.. room.Items.Where(static item => item.Type == PutItemType.Creature)];
    }

    [Theory]
    [InlineData("Room2", false)]
    [InlineData("Room3", true)]
    public void New_characters_are_not_hidden_behind_furniture_or_moving_boxes_in_the_room_in_front(string roomKey, bool isFurnished)
    {
        Game.GetModel<GameModel>().UnlockedRoomKey = [roomKey];
        GameFixture.Saves.UnlockRoom(roomKey);
        using var page = new PageDriver(PageNumber.P001Main);
        var front = GameFixture.Decor.GetNowSelectRoom();
        foreach (var item in front.Model.Items.Where(item => !isFurnished && item.Type != PutItemType.Creature).ToArray())
            item.Remove();
        var furniture = front.Model.Items.Where(static item => item.Type == PutItemType.Furniture).ToArray();
        Game.SendCommand(new ChangeRoomCommand(roomKey, canMove: false));
        PageDriver.Wait(.1);
        Assert.Equal(isFurnished, !front.movingBoxes!.Object.IsActiveInTree);
        for (var i = 0; i < 200; i++)
        {
            var feet = GameFixture.Decor.SeekCanPutDownItemData(MainCharacter.Item).PutPos;
            Assert.Contains([.3f, .6f, .9f, 1.2f], height => !IsHidden(feet + new Vector2(0, height)));
        }

        bool IsHidden(Vector2 point) => isFurnished ? Array.Exists(furniture, item => item.Covers(point)) : IsOnPicture(front.movingBoxes, point);
    }

    [Fact]
    public void Pet_can_only_be_dragged_in_the_selected_room()
    {
        Game.GetModel<GameModel>().UnlockedRoomKey = ["Room2"];
        GameFixture.Saves.UnlockRoom("Room2");
        using var page = new PageDriver(PageNumber.P001Main);
        const GameCharacterName name = GameCharacterName.Pet_Free_Dog;
        Game.SendCommand(new ChangeRoomCommand("Room2", canMove: false));
        Assert.True(Game.SendCommand(new CreatePetSkeletonPutItemCommand(name, GameFixture.Decor.GetPutItemConfig((int)name)!)));
        var dog = GameFixture.Decor.GetSkeletonItem(name)!;
        dog.Item.Lift();
        dog.Item.Put(dog.Item.Room.FloorCellManager.SeekCanPutDownCell(dog.Item, 130, 130));
        Game.SendCommand(new ChangeRoomCommand("Room1", canMove: false));
        Assert.False(CanDrag());
        Game.SendCommand(new ChangeRoomCommand("Room2", canMove: false));
        Assert.True(CanDrag());

        bool CanDrag()
        {
            PageDriver.Drag(Camera.Main!.WorldToScreen(dog.Object.Position + new Vector3(0, .5f, 0)), new(-60, 60), letsGo: false);
            var isDragged = dog.Item.IsHeld;
            PageDriver.Frame(static () => Input.Release(Vector2.Zero));
            return isDragged;
        }
    }

    [Fact]
    public void Tap_on_a_visitors_speech_bubble_hits_the_visitor()
    {
        // Visitors only appear after the player has opened the home page several times.
        Game.GetModel<GameModel>().BackMainSceneCount = 3;
        using var page = new PageDriver(PageNumber.P001Main);
        var visitors = Engine.Pages.GetAll<RandomEventCharacterController>().Where(static visitor => visitor.mTalkIcon != null).ToArray();
        Assert.NotEmpty(visitors);
        Assert.All(visitors, static visitor =>
        {
            var bubble = visitor.mTalkIcon!;
            bubble.SetActive(true);
            var hits = new List<Collider2D>();
            Colliders.At(new(bubble.Position.X, bubble.Position.Y), hits);
            Assert.Equal(visitor, hits[0].Object.GetInParents<RandomEventCharacterController>());
        });
    }

    static PutItem FindOrAddItem(string path)
    {
        var room = GameFixture.Decor.GetNowSelectRoom().Model;
        if (room.Items.FirstOrDefault(item => item.Record.ScriptObjectPath!.EndsWith(path, StringComparison.Ordinal)) is { } there)
            return there;
        foreach (var item in room.Items.Where(static item => item is { Type: PutItemType.Furniture, Parent: null }).ToArray())
            item.Remove();
        var row = global::Casolet.Config.PutItemTemplateByte.Instance!.Lis("")
            .First(row => row.dataAssetPath.EndsWith(path, StringComparison.Ordinal));
        var record = new PutItemBinaryObject(row.useKey, row.dataAssetPath, default, NowState.Creat, (PutItemType)row.type, row.belongTab,
            row.canPutItem, row.canPutNpc, row.canSet, animationState: 1, AnimationType.None)
        { Children = [] };
        var bed = PutItem.Make(room, record, row)!;
        bed.Put(room.FloorCellManager.SeekCanPutDownCell(bed.Place.Length, bed.Place.Wide, 130, 130));
        return bed;
    }

    // Whether the picture isn't transparent at a point in world coordinates.
    static bool IsOnPicture(SpriteRenderer picture, Vector2 point)
    {
        var (sprite, area) = (picture.Sprite!, picture.WorldBounds);
        var (x, y) = ((point.X - area.X) / area.Width, (point.Y - area.Y) / area.Height);
        if (x is < 0 or >= 1 || y is < 0 or >= 1)
            return false;
        var (texture, part) = (sprite.Texture, sprite.TextureArea);
        return texture.Pixels[4 * ((int)(part.Y + y * part.Height) * texture.Width + (int)(part.X + x * part.Width)) + 3] > 128;
    }
}
