/*
 * Checks that rooms survive saving and restarting, including old cell numbers, wrong keys, damaged
 * or blocked files and a lone backup. Most tests change rooms, save them and call Start, which
 * replaces manager and model but keeps the folder, so later assertions show what came through the
 * save files. Room objects fetched before Start belong to the old model.
 */
using Casolet.Core;
using Casolet.Library.Tests;
using Casolet.State;
using Casolet.Tests;

namespace Casolet.Game.Tests.State;

public sealed class DecorModelTests : IDisposable
{
    readonly TestFolder folder = new();
    DecorModel rooms = null!;

    public DecorModelTests() => Start();

    public void Dispose()
    {
        Architecture.Reset();
        folder.Dispose();
    }

    [Fact]
    public void Cell_numbers_of_old_rooms_are_converted_only_once()
    {
        var room = rooms.GetRoomData("Room2");
        room.SaveVersions = 0;
        room.FloorBinaryObject!.ItemData = [Item("a", 10, 100, Item("b", 3, 4))];
        room.CarpetBinaryObject!.ItemData = [Item("c", 10, 100), Item("d", 10, 20)];
        room.WallLeftBinaryObject!.ItemData = [Item("e", 5, 6, Item("f", 1, 2))];
        rooms.SaveRoom([room]);
        rooms.SaveRoom([room]);
        var items = room.FloorBinaryObject.ItemData.Concat(room.CarpetBinaryObject.ItemData).Concat(room.WallLeftBinaryObject.ItemData);
        // Converted numbers grow by 88. On the floor, a turns 10 into 98 but keeps 100; on the
        // carpet, c keeps the same pair, while d turns 10 20 into 98 108. The wall item e stays,
        // but its child f moves from 1 2 to 89 90. The second SaveRoom must not add 88 again.
        Assert.Equal(["a 98 100", "b 91 92", "c 10 100", "d 98 108", "e 5 6", "f 89 90"],
            items.SelectMany(static item => item.Children!.Prepend(item)).Select(static item => $"{item.Uid} {item.IndexX} {item.IndexY}"));
    }

    [Fact]
    public void Wrong_room_keys_in_a_save_are_corrected_when_it_is_loaded()
    {
        rooms.GetRoomData("Room1").RoomKey = "Room3";
        rooms.UnlockRoom("Room7");
        rooms.Save(null);
        Start();
        Assert.Equal(GameConst.DecorModelFileName, GameConst.DecorModelFileName.Select(key => rooms.GetRoomData(key).RoomKey));
    }

    [Theory]
    [InlineData(null)]
    [InlineData("Room2")]
    public void Rooms_can_be_loaded_after_saving_one_or_all_of_them(string? key)
    {
        rooms.GetRoomData("Room2").FloorBinaryObject!.ItemData = [Item("a", 100, 100)];
        if (key == null)
            rooms.Save();
        else
            rooms.Save(key);
        // No Finish comes between saving and restarting, so the new model must find even a save
        // that was only just requested.
        Start();
        Assert.Equal("a", Assert.Single(rooms.GetRoomData("Room2").FloorBinaryObject!.ItemData!).Uid);
    }

    [Fact]
    public void Backup_that_is_the_only_copy_of_a_room_survives_saving_other_rooms()
    {
        rooms.Save(null);
        ArchiveManager.Instance!.Finish();
        File.Move(folder["game/Room2.dat"], folder["game/Room2.dat.bak"]);
        var written = File.GetLastWriteTimeUtc(folder["game/Room4.dat"]);
        rooms.UnlockRoom("Room3");
        ArchiveManager.Instance.Finish();
        Assert.Equal(written, File.GetLastWriteTimeUtc(folder["game/Room4.dat"]));
        Start();
        Assert.True(File.Exists(folder["game/Room2.dat"]));
        Assert.True(rooms.GetRoomData("Room3").HasUnlock);
    }

    [Fact]
    public void All_rooms_keep_their_items_if_any_bit_of_a_file_is_damaged()
    {
        foreach (var key in GameConst.DecorModelFileName)
            rooms.GetRoomData(key).FloorBinaryObject!.ItemData = [Item($"{key}_chair", 100, 100), Item($"{key}_table", 110, 100)];
        rooms.Save(null);
        ArchiveManager.Instance!.Finish();
        var file = folder["game/Room2.dat"];
        var whole = File.ReadAllBytes(file);
        // The step is odd, so the hits run through all eight bit positions: 0, 37 and 74 are bit 0
        // of byte 0, bit 5 of byte 4 and bit 2 of byte 9. Each round starts from an undamaged
        // copy, so exactly one bit is wrong.
        for (var bit = 0; bit < whole.Length * 8; bit += 37)
        {
            var bytes = whole.ToArray();
            bytes[bit / 8] ^= (byte)(1 << bit % 8);
            File.WriteAllBytes(file, bytes);
            Start();
            Assert.All(GameConst.DecorModelFileName,
                key => Assert.True(rooms.GetItemList(key, WallType.Floor)!.Count == 2, $"{key} after bit {bit}"));
            // A save still pending from this round could otherwise overwrite the damage of the
            // next one.
            ArchiveManager.Instance!.Finish();
        }
    }

    [Fact]
    public void Rooms_can_be_restored_after_a_visit_even_if_another_program_blocks_their_files()
    {
        rooms.UnlockRoom("Room2");
        ArchiveManager.Instance!.Finish();
        string[] files = [folder["game/Room2.dat"], folder["game/spare/Room2.dat"]];
        Array.ForEach(files, BlockedFiles.Block);
        // Puts an empty room in place of the unlocked one while both its file and the spare copy
        // are blocked. ReLoad must undo this before the files are released.
        rooms.SaveRoom([DecorModel.CreateEmptyRoom("Room2")]);
        rooms.ReLoad();
        Array.ForEach(files, BlockedFiles.Release);
        Assert.True(rooms.GetRoomData("Room2").HasUnlock);
    }

    void Start()
    {
        Architecture.Reset();
        Architecture.Current.Register(new ArchiveManager());
        rooms = Architecture.Current.Register(new DecorModel());
    }

    static PutItemBinaryObject Item(string uid, int x, int y, params List<PutItemBinaryObject> children) =>
        new(uid, x, y, Degree.Zero, default) { Children = children };
}
