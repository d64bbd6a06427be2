/*
 * Checks that characters and furniture share a room without overlapping, and that a dropped
 * character gets the right seat or floor place. Tests build a room through the fixture, then lift,
 * put, walk or turn items and ask GetDropPlace or GetPlaceOnSeat where a character would land.
 * FindFault is the common judge: it recomputes from the placed items which floor cells should be
 * used and compares them with the room's own cell manager. The fixture works on global game state,
 * so a room must be built before its items are looked up.
 */
using System.Numerics;
using Casolet.App;
using Casolet.Characters;
using Casolet.Config;
using Casolet.Core;
using Casolet.Decor;
using Casolet.Game.Tests.Content;
using Casolet.Rooms;
using Casolet.State;

namespace Casolet.Game.Tests.Characters;

public sealed class CharacterPlacementTests : IDisposable
{
    /// <summary>
    /// This makes 4800 random moves, with a reload before the series 0, 8, 16, 24 and 32.
    /// </summary>
    const int SeriesCount = 40, StepsPerSeries = 120, SeriesPerRoomReload = 8;

    /// <summary>
    /// These two are removed and created again at each room change, whereas the pets below are
    /// created once and must survive the reloads through the saved data.
    /// </summary>
    static readonly GameCharacterName[] family = [GameCharacterName.Main, GameCharacterName.Follower];
    static readonly GameCharacterName[] pets = [GameCharacterName.Pet_Free_Dog, GameCharacterName.Pet_Garden_GingeCat];

    readonly GameFixture home = new();

    public void Dispose() => home.Dispose();

    [Fact]
    public void Moved_or_walking_character_occupies_exactly_the_floor_cells_below_it()
    {
        // Room2 must be unlocked because the series 2, 5, 8 and so on take place there.
        GameFixture.Saves.GetRoomData("Room2").HasUnlock = true;
        home.BuildRooms(P001Main.Description);
        foreach (var pet in pets)
            Assert.True(Architecture.Current.SendCommand(new CreatePetSkeletonPutItemCommand(pet, GameFixture.Decor.GetPutItemConfig((int)pet)!)));
        for (var seed = 0; seed < SeriesCount; seed++)
        {
            // The reload comes before the room change, because ChangeRoom then creates the two
            // people that the series needs.
            if (seed % SeriesPerRoomReload == 0)
                ReloadRooms();
            ChangeRoom(seed % 3 == 2 ? "Room2" : "Room1");
            var room = GameFixture.Decor.GetNowSelectRoom().Model;
            // The array is taken once per series, so lifting and putting items can't change the
            // list that the random index points into.
            var people = room.Items.Where(static item => item.Type == PutItemType.Creature).ToArray();
            // The seed is the series number, so a failed series can be repeated from its message.
            // An additional or reordered random call in Move changes the later moves of a series.
            var chance = new Random(seed);
            var done = new List<string>();
            for (var step = 0; step < StepsPerSeries; step++)
            {
                done.Add(Move(people[chance.Next(people.Length)], chance));
                // Checking after each move pins a fault to the move that caused it. The message
                // shows up to six moves, the last of which is the culprit.
                if (FindFault(room) is { } fault)
                    Assert.Fail($"Series {seed}: {fault} after {string.Join(", ", done.TakeLast(6))}");
            }
        }
        // The reload in the loop runs before a series, so the state left by the last series needs
        // one more.
        ReloadRooms();
    }

    [Fact]
    public void Character_stopped_while_walking_stands_on_cells_that_no_other_item_uses()
    {
        home.BuildRooms(P001Main.Description);
        Architecture.Current.GetModel<GameModel>().GuideTypes = [.. Enum.GetValues<GuideType>()];
        Assert.True(Architecture.Current.SendCommand(new CreateSkeletonPutItemCommand(GameCharacterName.Main, isGuide: false)));
        var person = GameFixture.Decor.GetSkeletonItem(GameCharacterName.Main)!;
        var state = Architecture.Current.GetSystem<CharacterFsmSystem>().GetCharacterState(CharacterFsmType.Room, GameCharacterName.Main)!.Fsm;
        var stops = 0;
        for (var time = 0; time < 30; time++)
        {
            Stage.Step(.1);
            // Going through Idle first makes the following command start a new walk, whatever
            // state the previous round left.
            Do(CharacterState.Idle);
            Do(CharacterState.Walk);
            // The character found no path to walk on, so move it to another place and try again.
            if (state.Current != CharacterState.Walk)
            {
                person.Item.Lift();
                person.Item.Put(GameFixture.Decor.SeekCanPutDownItemData(person.Item), ItemChangeCause.Walking);
                continue;
            }
            // Counts the rounds in which the character really walked. Without the check after the
            // loop, the test would also pass if no walk had ever begun.
            stops++;
            Stage.Step(.1);
            Architecture.Current.SendEvent(new CharacterStopWalkEvent(GameCharacterName.Main));
            // The position is taken right after the stop event and compared half a second later,
            // so a character that slides on or starts walking again fails the test.
            var at = Place();
            Stage.Step(.5);
            Assert.Equal((CharacterState.Idle, at), (state.Current, Place()));
            // The place must have the asset's own size at rotation 0 again. A place that still has
            // the size of an unfinished step would block cells that the character doesn't stand
            // on.
            Assert.Equal((person.Item.Asset.GetLength(0), person.Item.Asset.GetWidth(0)), (person.Item.Place.Length, person.Item.Place.Wide));
            Assert.Null(FindFault(person.Item.Room));
        }
        Assert.NotEqual(0, stops);

        static void Do(CharacterState what) =>
            Architecture.Current.SendCommand(new CharacterChangeStateCommand(CharacterFsmType.Room, GameCharacterName.Main, what));

        Vector2 Place() => new(person.Object.Position.X, person.Object.Position.Y);
    }

    [Fact]
    public void Character_lifted_while_walking_fits_into_a_place_of_its_own_size()
    {
        var (walker, _) = CreateCoupleInEmptyRoom();
        var floor = walker.Room.FloorCellManager;
        walker.Put(floor.SeekCanPutDownCell(walker, 120, 120));
        // Begins a step of eight cells along y and leaves it unfinished, so the character is
        // lifted in the middle of it.
        Assert.True(walker.TryBeginWalkingStep(new(120, 128)));
        walker.Lift();
        // Blocks the floor and then frees one patch of exactly the character's own size. If the
        // lifted character still had a larger place from the step, it would hit used cells and
        // CanPut would be false.
        floor.SetUsed(0, 0, 2 * FloorGridBase.Count, 2 * FloorGridBase.Count, isUsed: true);
        floor.SetUsed(150, 150, walker.Asset.GetLength(0), walker.Asset.GetWidth(0), isUsed: false);
        Assert.True(walker.Room.GetDropPlace(walker, floor.GetCell(new(150, 150)).Center).CanPut);
    }

    [Fact]
    public void Character_whose_old_place_is_occupied_returns_to_a_free_one_nearby()
    {
        home.BuildRooms(P001Main.Description);
        foreach (var person in family)
            Assert.True(Architecture.Current.SendCommand(new CreateSkeletonPutItemCommand(person, isGuide: false)));
        var (one, other) = (GameFixture.Decor.GetSkeletonItem(family[0])!.Item, GameFixture.Decor.GetSkeletonItem(family[1])!.Item);
        one.Lift();
        // Home still holds the place that the first character was lifted from, so this puts the
        // second one exactly there and forces ReturnToLastPlace to look elsewhere.
        other.Put(one.Home!.Own, ItemChangeCause.Walking);
        one.ReturnToLastPlace();
        Assert.True(one.IsPlaced);
        Assert.Null(FindFault(one.Room));
    }

    [Fact]
    public void Character_put_on_a_seat_sits_there_until_it_is_moved()
    {
        home.BuildRooms(P001Main.Description);
        Assert.True(Architecture.Current.SendCommand(new CreateSkeletonPutItemCommand(GameCharacterName.Main, isGuide: false)));
        var person = GameFixture.Decor.GetSkeletonItem(GameCharacterName.Main)!;
        var state = Architecture.Current.GetSystem<CharacterFsmSystem>().GetCharacterState(CharacterFsmType.Room, GameCharacterName.Main)!.Fsm;
        var sofa = person.Item.Room.Items.First(static item => item.Record.ScriptObjectPath!.EndsWith("/Sofa.asset", StringComparison.Ordinal));
        Stage.Step(.1);
        person.Item.Lift();
        // Drops the character on the sofa's first seat point, which is stored relative to the sofa
        // and must be added to its position.
        Architecture.Current.SendCommand(new PutDownItemCommand(person, sofa.Position + sofa.CurrentRotationData.boneweavePoints[0].localPosition));
        Assert.Equal((sofa, CharacterState.Sitting), (person.Item.Parent, state.Current));
        // Seating a character must leave nothing for the player to undo.
        Assert.False(GameFixture.Decor.HasDecorUndoData());
        person.Item.Lift();
        person.Item.Put(GameFixture.Decor.SeekCanPutDownItemData(person.Item));
        // Putting the character on the floor must also end the sitting state, and not just detach
        // it from the sofa. After that, a sleep command must work as usual.
        Assert.NotEqual(CharacterState.Sitting, state.Current);
        Architecture.Current.SendCommand(new CharacterSleepCommand(GameCharacterName.Main, itemKey: 0));
        Assert.Equal(CharacterState.Sleeping, state.Current);
    }

    [Theory]
    [InlineData("MoonBasket")]
    [InlineData("ClamBed")]
    [InlineData("MossNest")]
    public void Pet_held_over_any_part_of_its_basket_gets_in(string name)
    {
        var (basket, dog) = CreateWithDog(name);
        AssertAccepts(basket, dog);
    }

    [Theory]
    [InlineData("LoftBed")]
    [InlineData("TiledStove")]
    [InlineData("SledBed")]
    [InlineData("CatTree")]
    public void Pet_can_be_put_on_the_floor_in_front_of_tall_furniture(string name)
    {
        var (item, dog) = CreateWithDog(name);
        // Shows first that the furniture does accept the dog at its last seat point. Otherwise the
        // floor result below would prove nothing, as it would also come from furniture without a
        // usable seat.
        Assert.Equal(item, FindSeat(dog, item.Position + item.CurrentRotationData.boneweavePoints[^1].localPosition));
        // The point lies .6 below the item's own position on the screen, so the dog should get a
        // floor place without a parent, although the tall image is close by.
        var place = item.Room.GetDropPlace(dog, item.Place.PutPos - new Vector2(0, .6f));
        Assert.Equal((true, null), (place.CanPut, place.ParentItem));
    }

    [Fact]
    public void Dog_held_over_a_sofa_finds_no_seat_but_the_sofa_that_refuses_it()
    {
        var (sofa, dog) = CreateWithDog("Sofa");
        // The feet are .45 below the seat point, which brings a pet's hips right onto it. The
        // result must name the sofa and refuse, instead of falling back to a floor place.
        var place = sofa.Room.GetDropPlace(dog, sofa.Position + sofa.CurrentRotationData.boneweavePoints[0].localPosition - new Vector2(0, .45f));
        Assert.Equal((sofa, false), (place.ParentItem, place.CanPut));
    }

    [Fact]
    public void Second_person_held_over_any_part_of_a_sofa_gets_the_free_seat()
    {
        var (one, other) = CreateCoupleInEmptyRoom();
        var sofa = Create("Sofa", 130, 130);
        one.Put(sofa.GetPlaceOnSeat(one));
        AssertAccepts(sofa, other);

        // The taken seat can also belong to another chair than the free one.
        one.Lift();
        // The person has been lifted off before this, so the sofa is empty when it goes and the
        // person can be seated again below.
        sofa.Remove();
        var free = Create("BiscuitChair", 120, 120);
        // An item covers the cells from its index up to index plus length, so this chair starts
        // right behind the free one. With a length of 10, it would start at 130.
        one.Put(Create("BiscuitChair", 120 + free.Place.Length, 120).GetPlaceOnSeat(one));
        AssertAccepts(free, other);
    }

    [Fact]
    public void Person_dropped_on_a_taken_chair_does_not_jump_into_the_bed_behind_it()
    {
        var (one, other) = CreateCoupleInEmptyRoom();
        var bed = Create("LoftBed", 120, 120);
        var chair = Create("BiscuitChair", 107, 120);
        var body = chair.GetPlaceOnSeat(one).PutPos;
        var feet = body - new Vector2(0, .45f);
        // Makes sure that the bed's image really lies behind the chair's seat, as the test depends
        // on this overlap.
        Assert.True(bed.Covers(body));
        // While the chair is free, this point leads to it. Once it is taken, the same point must
        // give no seat at all, rather than the bed.
        Assert.Equal(chair, FindSeat(other, feet));
        one.Put(chair.GetPlaceOnSeat(one));
        Assert.Null(FindSeat(other, feet));
    }

    [Fact]
    public void Person_held_over_a_sofa_gets_its_free_seat_even_if_a_taken_pouf_is_below_the_feet()
    {
        var (one, other) = CreateCoupleInEmptyRoom();
        var sofa = Create("Sofa", 130, 130);
        var pouf = Create("Pouf", 115, 143);
        one.Put(pouf.GetPlaceOnSeat(one));
        // A person's hips are .85 above the feet, so these feet put the hips on the sofa's seat
        // while the feet themselves are over the taken pouf, as the next line confirms.
        var feet = sofa.GetPlaceOnSeat(other).PutPos - new Vector2(0, .85f);
        Assert.True(pouf.Covers(feet));
        Assert.Equal(sofa, FindSeat(other, feet));
    }

    [Fact]
    public void Person_with_feet_over_a_free_pouf_gets_it_even_if_a_taken_one_is_below_the_hips()
    {
        var (one, other) = CreateCoupleInEmptyRoom();
        var poufs = new[] { Create("Pouf", 110, 110), Create("Pouf", 134, 134) };
        // The poufs don't overlap on the screen, so their order of creation decides which of them is drawn first.
        foreach (var (free, taken) in new[] { (poufs[0], poufs[1]), (poufs[1], poufs[0]) })
        {
            // The person comes first, so the pouf from the previous round is empty when it is
            // lifted. Both poufs must be off the floor before they swap places, or one would block
            // the other.
            foreach (var item in new[] { one, free, taken })
                item.Lift();
            free.Put(free.Room.FloorCellManager.SeekCanPutDownCell(free, 110, 110));
            taken.Put(free.Room.FloorCellManager.SeekCanPutDownCell(taken, 134, 134));
            one.Put(taken.GetPlaceOnSeat(one));
            Assert.Equal(free, FindSeat(other, free.Place.PutPos + GroundCells.GetCellOffset(14, 14)));
        }
    }

    /// <summary>Clears the room, and adds two people who are being dragged.</summary>
    (PutItem One, PutItem Other) CreateCoupleInEmptyRoom()
    {
        home.BuildRooms(P001Main.Description);
        foreach (var person in family)
            Assert.True(Architecture.Current.SendCommand(new CreateSkeletonPutItemCommand(person, isGuide: false)));
        var couple = (GameFixture.Decor.GetSkeletonItem(family[0])!.Item, GameFixture.Decor.GetSkeletonItem(family[1])!.Item);
        // The copy is needed because Remove changes the list that is being read. The people are
        // kept, and are lifted afterwards so that they use no floor cells.
        foreach (var item in couple.Item1.Room.Items.Where(static item => item.Type != PutItemType.Creature).ToArray())
            item.Remove();
        couple.Item1.Lift();
        couple.Item2.Lift();
        return couple;
    }

    /// <summary>Clears the room, and adds an item with this name and a dog that is being dragged.</summary>
    (PutItem Item, PutItem Dog) CreateWithDog(string name)
    {
        // Borrows the dog from a basket. It is lifted before the basket is removed, so it stays in
        // the room as a dragged character.
        var bed = PutDogToBed(turns: 0);
        var dog = bed.Children[0];
        dog.Lift();
        bed.Remove();
        return (Create(name, 120, 120), dog);
    }

    /// <summary>Adds an item with this name at the free place nearest to a cell.</summary>
    static PutItem Create(string name, int x, int y)
    {
        // The slash makes the whole file name match: "Sofa" doesn't find a "CornerSofa.asset".
        var item = Create(row => row.dataAssetPath.EndsWith($"/{name}.asset", StringComparison.Ordinal));
        // The command has already placed the item somewhere. Lifting it frees its own cells, so
        // they can't get in the way of the search.
        item.Lift();
        item.Put(item.Room.FloorCellManager.SeekCanPutDownCell(item, x, y));
        return item;
    }

    /// <summary>Returns the item on which a dragged character would sit or lie if it were dropped. Null if it would get no seat.</summary>
    static PutItem? FindSeat(PutItem character, Vector2 feet) =>
        character.Room.GetDropPlace(character, feet) is { CanPut: true } place ? place.ParentItem : null;

    /// <summary>Checks that a character gets a seat wherever on the item's image its hips are dropped.</summary>
    static void AssertAccepts(PutItem item, PutItem character)
    {
        var outline = item.Asset.GetOutline(item.Place.Degree);
        // The middle is the average of the corners: (0, 0), (4, 0), (4, 2) and (0, 2) give (2, 1).
        var middle = outline.Aggregate(Vector2.Zero, static (sum, point) => sum + point) / outline.Length;
        foreach (var point in outline.Append(middle))
        {
            // Pulls the point a tenth of the way to the middle to get off the very edge of the
            // image. With the corners above, (0, 0) becomes (.2, .1).
            var (local, turn) = (Vector2.Lerp(point, middle, .1f), item.CurrentRotationData);
            // Converts the point from the image to the room. A flipped image is mirrored, so its X
            // changes sign before the item's position is added.
            var hips = item.Position - turn.localBottom + (turn.flipX ? local with { X = -local.X } : local);
            // Points that the item doesn't cover are skipped. GetDropPlace expects the feet, so
            // the height of the hips is subtracted: .45 for a pet and .85 for a person.
            if (item.Covers(hips))
                Assert.Equal(item, FindSeat(character, hips - new Vector2(0, character.IsPet ? .45f : .85f)));
        }
    }

    [Fact]
    public void Stool_carries_either_an_item_or_a_character()
    {
        home.BuildRooms(P001Main.Description);
        Assert.True(Architecture.Current.SendCommand(new CreateSkeletonPutItemCommand(GameCharacterName.Main, isGuide: false)));
        var person = GameFixture.Decor.GetSkeletonItem(GameCharacterName.Main)!.Item;
        // Finds something that already stands on a seat in the default room, and fails if there is
        // nothing like that.
        var plant = person.Room.Items.First(static item => item.Parent is { CanPutNpc: true });
        var stool = plant.Parent!;
        Assert.False(stool.GetPlaceOnSeat(person).CanPut);
        plant.Lift();
        person.Lift();
        person.Put(stool.GetPlaceOnSeat(person));
        Assert.Equal(stool, person.Parent);
        // A taken stool still returns a place for the plant, but one with CanPut false, so the
        // value isn't null here.
        Assert.False(stool.GetPlaceOnTop(plant, plant.Place.PutPos)!.Value.CanPut);
    }

    [Fact]
    public void Pet_left_on_a_seat_overlaps_no_item_after_the_rooms_are_reloaded()
    {
        var basket = PutDogToBed(turns: 0);
        Architecture.Current.SendCommand(new CreatePetSkeletonPutItemCommand(pets[1], GameFixture.Decor.GetPutItemConfig((int)pets[1])!));
        // Crowds the floor around the basket with twelve stools, so a pet that lost its seat while
        // loading would have trouble finding cells of its own. ReloadRooms does the checking.
        for (var i = 0; i < 12; i++)
        {
            var stool = Create(static row => row.belongTab == "Stool");
            stool.Put(stool.Room.FloorCellManager.SeekCanPutDownCell(
                stool.Place.Length, stool.Place.Wide, basket.Place.IndexX, basket.Place.IndexY));
        }
        ReloadRooms();
    }

    [Fact]
    public void Pet_stays_asleep_in_its_basket_if_the_floor_has_no_free_place()
    {
        var basket = PutDogToBed(turns: 0);
        // The record must be read before the dog is removed, because the basket has no child to
        // read it from afterwards.
        var (room, saved) = (basket.Room, basket.Children[0].Record);
        basket.Children[0].Remove();
        // Simulate a dog that stays in its basket while the basket is rotated.
        basket.Turn();
        basket.Record.Children!.Add(saved);
        room.FloorCellManager.SetUsed(0, 0, 2 * FloorGridBase.Count, 2 * FloorGridBase.Count, isUsed: true);
        // The saved place dates from before the turn and the floor is full, so loading can neither
        // rely on the old position nor move the dog to the floor. It must find the seat in the
        // turned basket.
        room.Load(saved, basket.Record.Children, GameFixture.Decor.GetPutItemConfig);
        Stage.Step(.1);
        Assert.Equal((basket, CharacterState.Sleeping), (room.Items[^1].Parent,
            Architecture.Current.GetSystem<CharacterFsmSystem>().GetCharacterState(CharacterFsmType.Room, pets[0])!.Fsm.Current));
    }

    [Fact]
    public void Seat_stays_occupied_when_its_rotation_is_undone()
    {
        var basket = PutDogToBed(turns: 3);
        // The snapshot is taken with the dog inside, and restoring it after one more turn must
        // keep the dog's claim on the seat.
        var before = new PlacementSnapshot(basket);
        Assert.True(basket.Turn() && basket.Restore(before, ItemChangeType.Rotated));
        // Rules out that the seat is refused just because this rotation has no seat points.
        Assert.NotEmpty(basket.CurrentRotationData.boneweavePoints);
        Assert.False(basket.GetPlaceOnSeat(basket.Children[0]).CanPut);
    }

    /// <summary>Clears the room, and adds a basket with a dog in it. Returns the basket.</summary>
    PutItem PutDogToBed(int turns)
    {
        home.BuildRooms(P001Main.Description);
        var room = GameFixture.Decor.GetNowSelectRoom().Model;
        foreach (var item in room.Items.ToArray())
            item.Remove();
        // Takes the first pet furniture in the table that accepts characters.
        var basket = Create(static row => row is { belongTab: "PetObj", canPutNpc: true });
        basket.Put(room.FloorCellManager.SeekCanPutDownCell(basket.Place.Length, basket.Place.Wide, 130, 130));
        for (var i = 0; i < turns; i++)
            basket.Turn();
        Architecture.Current.SendCommand(new CreatePetSkeletonPutItemCommand(pets[0], GameFixture.Decor.GetPutItemConfig((int)pets[0])!));
        var dog = GameFixture.Decor.GetSkeletonItem(pets[0])!.Item;
        dog.Lift();
        // The seat point is read after the turns, since it belongs to the current rotation. The
        // check below guarantees to callers that Children[0] is the dog.
        dog.Put(room.GetDropPlace(dog, basket.Position + basket.CurrentRotationData.boneweavePoints[0].localPosition));
        Assert.Equal(basket, dog.Parent);
        return basket;
    }

    static PutItem Create(Func<PutItemTemplate, bool> isRight)
    {
        // First throws if no row matches. The return value relies on the command adding the new
        // item at the end of the room's list.
        Architecture.Current.SendCommand(new CreatePutItemCommand(PutItemTemplateByte.Instance!.Lis("").First(isRight)));
        return GameFixture.Decor.GetNowSelectRoom().Model.Items[^1];
    }

    /// <summary>Saves and reloads the rooms, and checks that all pets are still there.</summary>
    void ReloadRooms()
    {
        GameFixture.Saves.Save();
        GameFixture.Saves.ReLoad();
        // Compares the pets in the loaded data before the rooms are built, which tells a pet lost
        // in saving from one lost in building. Both sides are sorted, so their order doesn't
        // matter.
        Assert.Equal(pets.Select(static pet => (int)pet).Order(), GameFixture.Decor.GetAllRoomCreatedPet().Order());
        home.BuildRooms(P001Main.Description);
        Assert.Equal(pets.Length, GameFixture.Decor.GetNowSelectRoom().Model.Items.Count(static item => item.IsPet));
        Assert.Null(FindFault(GameFixture.Decor.GetNowSelectRoom().Model));
    }

    static void ChangeRoom(string roomKey)
    {
        // A person who is in no room, for example after a reload, is skipped here and created
        // below.
        foreach (var person in family)
            GameFixture.Decor.GetSkeletonItem(person)?.Item.Remove(ItemChangeCause.Walking);
        // With both people gone, the old room must have no cells left that are still marked as
        // used by them.
        Assert.Null(FindFault(GameFixture.Decor.GetNowSelectRoom().Model));
        Architecture.Current.SendCommand(new ChangeRoomCommand(roomKey, canMove: false));
        foreach (var person in family)
            Assert.True(Architecture.Current.SendCommand(new CreateSkeletonPutItemCommand(person, isGuide: false)));
    }

    /// <summary>
    /// Two of three moves drag the character, and the rest try a step on foot. The returned text
    /// describes the move for the failure message.
    /// </summary>
    static string Move(PutItem person, Random chance)
    {
        var name = person.Record.ScriptObjectPath;
        var room = person.Room;
        if (chance.Next(3) > 0)
        {
            // The point lies up to 4.5 to either side of the room's origin and up to 4.7 below it.
            // Two draws of .5 give an offset of (0, -2.35).
            var point = room.At + new Vector2(chance.NextSingle() * 9 - 4.5f, -chance.NextSingle() * 4.7f);
            person.Lift();
            var place = room.GetDropPlace(person, point);
            if (place.CanPut)
                person.Put(place);
            else
                person.ReturnToLastPlace();
            return $"{name} is put to {point}";
        }
        if (person.Parent != null || person.IsPet)
            return $"{name} stays";
        var at = new Vector2Int(person.Place.IndexX, person.Place.IndexY);
        // A step is eight cells in one of four directions: from (120, 120), a draw of 2 leads to
        // (120, 128). If it is refused, FindFault then verifies that the attempt left no cells
        // marked.
        var next = at + (chance.Next(4) switch { 0 => new Vector2Int(8, 0), 1 => new(-8, 0), 2 => new(0, 8), _ => new(0, -8) });
        if (!person.TryBeginWalkingStep(next))
            return $"{name} can't go to {next}";
        // Half of the steps are finished, and the others are interrupted by a lift, which must
        // release whatever the step had reserved.
        if (chance.Next(2) == 0)
            person.EndWalkingStep(next);
        else
        {
            person.Lift();
            person.ReturnToLastPlace();
        }
        return $"{name} goes to {next}";
    }

    // Returns a message if something in the room is wrong, for example if two items overlap.
    static string? FindFault(FurnishedRoom room)
    {
        // The end is exclusive. The array is as large as end, so cells can be used as indexes
        // without subtracting first.
        const int first = FloorGridBase.First, end = FloorGridBase.First + FloorGridBase.Count;
        var owners = new PutItem?[end, end];
        // Items on a parent and dragged items are left out, since they must not use floor cells of
        // their own.
        foreach (var item in room.Items.Where(static item => item is { IsPlaced: true, Parent: null, Place.NowState: NowState.OnFloor }))
            for (var x = item.Place.IndexX; x < item.Place.IndexX + item.Place.Length; x++)
                for (var y = item.Place.IndexY; y < item.Place.IndexY + item.Place.Wide; y++)
                {
                    if (owners[x, y] is { } other)
                        return $"{item.Record.ScriptObjectPath} shares ({x}, {y}) with {other.Record.ScriptObjectPath}";
                    owners[x, y] = item;
                }
        // Compares in both directions: a used cell without an owner was not released, and a free
        // cell with an owner could be given to a second item.
        for (var x = first; x < end; x++)
            for (var y = first; y < end; y++)
                if (room.FloorCellManager.GetCell(new(x, y)).IsUsed != (owners[x, y] != null))
                    return $"({x}, {y}) is {(owners[x, y] == null ? "taken by nobody" : "free below " + owners[x, y]!.Record.ScriptObjectPath)}";
        // Counts just the children that sit on a seat, so a plant standing on a stool isn't taken
        // for a person.
        foreach (var seat in room.Items.Where(static item => item.CanPutNpc))
            if (seat.Children.Count(static child => child.Place.Seat != null) > seat.Asset.maxInteractCount)
                return $"too many sit on {seat.Record.ScriptObjectPath}";
        return null;
    }
}
