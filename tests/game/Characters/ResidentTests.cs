using System.Numerics;
using Casolet.App;
using Casolet.Characters;
using Casolet.Config;
using Casolet.Core;
using Casolet.Decor;
using Casolet.Engine;
using Casolet.Game.Tests.Content;
using Casolet.Rooms;
using Casolet.State;
using Xunit;

namespace Casolet.Game.Tests.Characters;

public sealed class ResidentTests : IDisposable
{
    const int Series = 40, Steps = 120, SeriesADay = 8;

    static readonly GameCharacterName[] family = [GameCharacterName.Main, GameCharacterName.Follower];
    static readonly GameCharacterName[] pets = [GameCharacterName.Pet_Free_Dog, GameCharacterName.Pet_Garden_GingeCat];

    readonly PackedHome home = new();

    public void Dispose() => home.Dispose();

    [Fact]
    public void Whoever_is_carried_or_walks_about_holds_just_the_cells_below()
    {
        PackedHome.Saves.GetRoomData("Room2").HasUnlock = true;
        home.BuildRooms(P001Main.Description);
        foreach (var pet in pets)
            Assert.True(Architecture.Current.SendCommand(new CreatePetSkeletonPutItemCommand(pet, PackedHome.Decor.GetPutItemConfig((int)pet)!)));
        for (var seed = 0; seed < Series; seed++)
        {
            if (seed % SeriesADay == 0)
                ComeHome();
            GoTo(seed % 3 == 2 ? "Room2" : "Room1");
            var room = PackedHome.Decor.GetNowSelectRoom().Model;
            var people = room.Items.Where(static item => item.Type == PutItemType.Creature).ToArray();
            var chance = new Random(seed);
            var done = new List<string>();
            for (var step = 0; step < Steps; step++)
            {
                done.Add(Move(people[chance.Next(people.Length)], chance));
                if (FindFault(room) is { } fault)
                    Assert.Fail($"Series {seed}: {fault} after {string.Join(", ", done.TakeLast(6))}");
            }
        }
        ComeHome();
    }

    [Fact]
    public void Whoever_is_stopped_on_the_way_stands_on_cells_of_their_own()
    {
        home.BuildRooms(P001Main.Description);
        Architecture.Current.GetModel<GameModel>().GuideTypes = [.. Enum.GetValues<GuideType>()];
        Assert.True(Architecture.Current.SendCommand(new CreateSkeletonPutItemCommand(GameCharacterName.Main, isGuide: false)));
        var person = PackedHome.Decor.GetSkeletonItem(GameCharacterName.Main)!;
        var state = Architecture.Current.GetSystem<CharacterFsmSystem>().GetCharacterState(CharacterFsmType.Room, GameCharacterName.Main)!.Fsm;
        var stops = 0;
        for (var time = 0; time < 30; time++)
        {
            Stage.Step(.1);
            Do(CharacterState.Idle);
            Do(CharacterState.Walk);
            // Sometimes the character finds no way and does something else. In a corner, this would always happen, so put the character elsewhere.
            if (state.Current != CharacterState.Walk)
            {
                person.Item.Lift();
                person.Item.Put(person.Item.Room.FindPlaceFor(person.Item), Cause.Walking);
                continue;
            }
            stops++;
            Stage.Step(.1);
            Architecture.Current.SendEvent(new CharacterStopWalkEvent(GameCharacterName.Main));
            var at = Place();
            Stage.Step(.5);
            Assert.Equal((CharacterState.Idle, at), (state.Current, Place()));
            Assert.Equal((person.Item.Asset.GetLength(0), person.Item.Asset.GetWidth(0)), (person.Item.Place.Length, person.Item.Place.Wide));
            Assert.Null(FindFault(person.Item.Room));
        }
        Assert.NotEqual(0, stops);

        static void Do(CharacterState what) =>
            Architecture.Current.SendCommand(new CharacterChangeStateCommand(CharacterFsmType.Room, GameCharacterName.Main, what));

        Vector2 Place() => new(person.Object.Position.X, person.Object.Position.Y);
    }

    [Fact]
    public void Whoever_goes_back_to_where_somebody_has_come_stands_beside_them()
    {
        home.BuildRooms(P001Main.Description);
        foreach (var person in family)
            Assert.True(Architecture.Current.SendCommand(new CreateSkeletonPutItemCommand(person, isGuide: false)));
        var (one, other) = (PackedHome.Decor.GetSkeletonItem(family[0])!.Item, PackedHome.Decor.GetSkeletonItem(family[1])!.Item);
        one.Lift();
        other.Put(one.Home!.Own, Cause.Walking);
        one.GoHome();
        Assert.True(one.Stands);
        Assert.Null(FindFault(one.Room));
    }

    [Fact]
    public void Whoever_is_put_on_a_seat_sits_there_until_that_is_taken_back()
    {
        home.BuildRooms(P001Main.Description);
        Assert.True(Architecture.Current.SendCommand(new CreateSkeletonPutItemCommand(GameCharacterName.Main, isGuide: false)));
        var person = PackedHome.Decor.GetSkeletonItem(GameCharacterName.Main)!;
        var state = Architecture.Current.GetSystem<CharacterFsmSystem>().GetCharacterState(CharacterFsmType.Room, GameCharacterName.Main)!.Fsm;
        var sofa = person.Item.Room.Items.First(static item => item.Record.ScriptObjectPath!.EndsWith("/Sofa.asset", StringComparison.Ordinal));
        Stage.Step(.1);
        person.Item.Lift();
        Architecture.Current.SendCommand(new PutDownItemCommand(person, sofa.Position + sofa.Turned.boneweavePoints[0].localPosition));
        Assert.Equal((sofa, CharacterState.Sitting), (person.Item.Parent, state.Current));
        Architecture.Current.SendCommand(new UndoDecorOpDataCommand());
        Assert.Null(person.Item.Parent);
        Assert.NotEqual(CharacterState.Sitting, state.Current);
        Architecture.Current.SendCommand(new CharacterSleepCommand(GameCharacterName.Main, itemKey: 0));
        Assert.Equal(CharacterState.Sleeping, state.Current);
    }

    [Fact]
    public void A_pet_that_was_left_on_a_seat_stands_in_nothing_on_the_next_day()
    {
        var basket = PutDogToBed(turns: 0);
        Architecture.Current.SendCommand(new CreatePetSkeletonPutItemCommand(pets[1], PackedHome.Decor.GetPutItemConfig((int)pets[1])!));
        for (var i = 0; i < 12; i++)
        {
            var stool = Create(static row => row.belongTab == "Stool");
            stool.Put(stool.Room.FloorCellManager.SeekCanPutDownCell(
                stool.Place.Length, stool.Place.Wide, basket.Place.IndexX, basket.Place.IndexY));
        }
        ComeHome();
    }

    [Fact]
    public void A_pet_sleeps_on_where_the_floor_is_full()
    {
        var basket = PutDogToBed(turns: 0);
        var (room, saved) = (basket.Room, basket.Children[0].Record);
        basket.Children[0].Remove();
        // Simulates a basket that was rotated in a full room, where the dog had no place to get up.
        basket.Turn();
        basket.Record.Children!.Add(saved);
        room.FloorCellManager.SetUsed(0, 0, 2 * OpenGround.Count, 2 * OpenGround.Count, isUsed: true);
        room.Load(saved, basket.Record.Children, PackedHome.Decor.GetPutItemConfig);
        Stage.Step(.1);
        Assert.Equal((basket, CharacterState.Sleeping), (room.Items[^1].Parent,
            Architecture.Current.GetSystem<CharacterFsmSystem>().GetCharacterState(CharacterFsmType.Room, pets[0])!.Fsm.Current));
    }

    [Fact]
    public void A_seat_stays_taken_when_its_turn_is_taken_back()
    {
        var basket = PutDogToBed(turns: 3);
        var before = new Arrangement(basket);
        Assert.True(basket.Turn() && basket.Restore(before, Deed.Turned));
        var reach = float.MaxValue;
        Assert.True(basket.FindSeat(NpcType.Pet, basket.Position, ref reach, out var free));
        Assert.Null(free);
    }

    [Fact]
    public void Nobody_is_taken_back_behind_a_back()
    {
        var basket = PutDogToBed(turns: 0);
        var dog = basket.Children[0];
        basket.Turn();
        // Put the dog back, as if the room had been full during the rotation.
        dog.Put(basket.PlaceOnSeat(NpcType.Pet));
        var before = new Arrangement(basket);
        basket.Lift();
        basket.Put(basket.Room.FloorCellManager.SeekCanPutDownCell(basket.Place.Length, basket.Place.Wide, 100, 150) with { Degree = basket.Place.Degree });
        Assert.Null(dog.Parent);
        Assert.True(basket.Restore(before, Deed.Moved));
        Assert.Null(dog.Parent);
        Assert.Null(FindFault(basket.Room));
    }

    /// <summary>Clears the room, adds a basket and puts the dog into it. Returns the basket.</summary>
    PutItem PutDogToBed(int turns)
    {
        home.BuildRooms(P001Main.Description);
        var room = PackedHome.Decor.GetNowSelectRoom().Model;
        foreach (var item in room.Items.ToArray())
            item.Remove();
        var basket = Create(static row => row is { belongTab: "PetObj", canPutNpc: true });
        basket.Put(room.FloorCellManager.SeekCanPutDownCell(basket.Place.Length, basket.Place.Wide, 130, 130));
        for (var i = 0; i < turns; i++)
            basket.Turn();
        Architecture.Current.SendCommand(new CreatePetSkeletonPutItemCommand(pets[0], PackedHome.Decor.GetPutItemConfig((int)pets[0])!));
        var dog = PackedHome.Decor.GetSkeletonItem(pets[0])!.Item;
        dog.Lift();
        dog.Put(room.PlaceAt(dog, basket.Position + basket.Turned.boneweavePoints[0].localPosition));
        Assert.Equal(basket, dog.Parent);
        return basket;
    }

    static PutItem Create(Func<PutItemTemplate, bool> isRight)
    {
        Architecture.Current.SendCommand(new CreatePutItemCommand(PutItemTemplateByte.Instance!.Lis("").First(isRight)));
        return PackedHome.Decor.GetNowSelectRoom().Model.Items[^1];
    }

    /// <summary>Saves and reloads the rooms, like on the next day, and checks that all pets are back.</summary>
    void ComeHome()
    {
        PackedHome.Saves.Save();
        PackedHome.Saves.ReLoad();
        Assert.Equal(pets.Select(static pet => (int)pet).Order(), PackedHome.Decor.GetAllRoomCreatedPet().Order());
        home.BuildRooms(P001Main.Description);
        Assert.Equal(pets.Length, PackedHome.Decor.GetNowSelectRoom().Model.Items.Count(static item => item.IsPet));
        Assert.Null(FindFault(PackedHome.Decor.GetNowSelectRoom().Model));
    }

    static void GoTo(string roomKey)
    {
        foreach (var person in family)
            PackedHome.Decor.GetSkeletonItem(person)?.Item.Remove(Cause.Walking);
        Assert.Null(FindFault(PackedHome.Decor.GetNowSelectRoom().Model));
        Architecture.Current.SendCommand(new ChangeRoomCommand(roomKey, canMove: false));
        foreach (var person in family)
            Assert.True(Architecture.Current.SendCommand(new CreateSkeletonPutItemCommand(person, isGuide: false)));
    }

    static string Move(PutItem person, Random chance)
    {
        var name = person.Record.ScriptObjectPath;
        var room = person.Room;
        if (chance.Next(3) > 0)
        {
            var point = room.At + new Vector2(chance.NextSingle() * 9 - 4.5f, -chance.NextSingle() * 4.7f);
            person.Lift();
            var place = room.PlaceAt(person, point);
            if (place.CanPut)
                person.Put(place);
            else
                person.GoHome();
            return $"{name} is put to {point}";
        }
        if (person.Parent != null || person.IsPet)
            return $"{name} stays";
        var at = new Vector2Int(person.Place.IndexX, person.Place.IndexY);
        var next = at + (chance.Next(4) switch { 0 => new Vector2Int(8, 0), 1 => new(-8, 0), 2 => new(0, 8), _ => new(0, -8) });
        if (!person.StepTo(next))
            return $"{name} can't go to {next}";
        if (chance.Next(2) == 0)
            person.ArriveAt(next);
        else
        {
            person.Lift();
            person.GoHome();
        }
        return $"{name} goes to {next}";
    }

    // Returns an error if items share floor cells, if cells are marked incorrectly as used or free, or if a seat has too many characters.
    static string? FindFault(FurnishedRoom room)
    {
        const int first = OpenGround.First, end = OpenGround.First + OpenGround.Count;
        var owners = new PutItem?[end, end];
        foreach (var item in room.Items.Where(static item => item is { Stands: true, Parent: null, Place.NowState: NowState.OnFloor }))
            for (var x = item.Place.IndexX; x < item.Place.IndexX + item.Place.Length; x++)
                for (var y = item.Place.IndexY; y < item.Place.IndexY + item.Place.Wide; y++)
                {
                    if (owners[x, y] is { } other)
                        return $"{item.Record.ScriptObjectPath} shares ({x}, {y}) with {other.Record.ScriptObjectPath}";
                    owners[x, y] = item;
                }
        for (var x = first; x < end; x++)
            for (var y = first; y < end; y++)
                if (room.FloorCellManager.GetCell(new(x, y)).IsUsed != (owners[x, y] != null))
                    return $"({x}, {y}) is {(owners[x, y] == null ? "taken by nobody" : "free below " + owners[x, y]!.Record.ScriptObjectPath)}";
        foreach (var seat in room.Items.Where(static item => item.CanPutNpc))
            if (seat.Children.Count(static child => child.Place.Seat != null) > seat.Asset.maxInteractCount)
                return $"too many sit on {seat.Record.ScriptObjectPath}";
        return null;
    }
}
