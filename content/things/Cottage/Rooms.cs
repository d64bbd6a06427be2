using Casolet.Content.Things.Music;
using Casolet.Content.Things.Papers;

namespace Casolet.Content.Things.Cottage;

public static class Rooms
{
    /// <summary>Where every new player begins: tea for two, a cat's toys, and one last box to clear away.</summary>
    public static RoomPlan LivingRoom()
    {
        var room = new RoomPlan(Walls.MintBlossoms, Floors.HoneyBoards);
        room.Stand(Rugs.BlossomRug, 24, 24);
        room.Stand(Rugs.Doormat, 78, 36);

        room.HangLeft(Windows.Window, 27, 24);
        room.HangLeft(OnWalls.PlantShelf, 6, 27);
        room.HangRight(Pictures.HillsPicture, 34, 34);
        room.HangRight(Pictures.CatPicture, 49, 38);
        room.HangRight(OnWalls.Clock, 71, 40);
        room.HangRight(OnWalls.Bunting, 32, 55);

        room.Stand(Storage.Bookshelf, 4, 1);
        var piano = room.Stand(Instruments.Piano, 32, 1);
        room.Top(piano, Music.Trinkets.Metronome, 3, 2);
        room.Top(piano, Trinkets.PhotoStand, 20, 3);
        room.Top(piano, Trinkets.Tulips, 28, 1);
        room.Stand(Music.Seats.PianoStool, 42, 18);
        room.Stand(Lamps.FloorLamp, 2, 11);
        room.Stand(Seats.Sofa, 1, 24, degree: 3);
        var table = room.Stand(Tables.LowTable, 22, 34);
        room.Top(table, Trinkets.TeaSet, 3, 4);
        room.Stand(Plants.Monstera, 3, 70);
        room.Stand(Seats.Pouf, 22, 70);
        room.Stand(Pets.YarnBall, 66, 74);
        room.Stand(Pets.CatBowls, 40, 81);
        var stool = room.Stand(Stools.CreamStool, 76, 2);
        room.Top(stool, Plants.SnakePlant, 0, 0);
        room.Stand(Moving.MovingBox, 72, 18);
        return room;
    }

    public static RoomPlan SunnyKitchen()
    {
        var room = new RoomPlan(Walls.ButterTiles, Floors.PeachTiles);
        room.HangRight(Kitchen.Crockery, 24, 36);
        room.HangLeft(Windows.Window, 30, 24);
        room.HangLeft(Pictures.PearPicture, 12, 34);
        room.Stand(Kitchen.Fridge, 2, 1);
        var counter = room.Stand(Kitchen.Counter, 18, 1);
        room.Top(counter, Trinkets.Tulips, 42, 2);
        room.Top(counter, Trinkets.Cakes, 32, 2);
        room.Stand(Rugs.RingRug, 20, 28);
        room.Stand(Kitchen.DiningTable, 34, 40);
        room.Stand(Stools.RoseStool, 42, 64);
        room.Stand(Stools.MintStool, 62, 46);
        room.Stand(Seats.HeartChair, 16, 44, degree: 3);
        room.Stand(Plants.Monstera, 3, 70);
        room.Stand(Pets.CatBowls, 66, 76);
        return room;
    }

    /// <summary>A place to paint, a place to dream, a place for the cat.</summary>
    public static RoomPlan PaintersRoom()
    {
        var room = new RoomPlan(Walls.PeachBlossoms, Floors.HoneyBoards);
        room.Stand(Rugs.RingRug, 26, 28);
        room.HangLeft(Windows.Window, 28, 24);
        room.HangRight(Pictures.TulipPicture, 29, 33);
        room.HangRight(Pictures.SeaPicture, 44, 42);
        room.HangRight(Pictures.PearPicture, 45, 28);
        room.HangRight(Pictures.HillsPicture, 57, 35);
        room.Stand(Pets.CatTree, 4, 3);
        room.Stand(Armchairs.BlueArmchair, 29, 2);
        var stool = room.Stand(Stools.MintStool, 52, 4);
        room.Top(stool, Trinkets.Tulips, 1, 1);
        room.Stand(Armchairs.SwingingEgg, 65, 3);
        room.Stand(Studio.Easel, 7, 36, degree: 3);
        room.Stand(Studio.PaintTrolley, 9, 57, degree: 3);
        room.Stand(Plants.Monstera, 3, 74);
        room.Stand(Pets.YarnBall, 58, 72);
        return room;
    }

    /// <summary>What one sees of a room that isn't open yet: somebody has begun to paint.</summary>
    public static RoomPlan LockedRoom()
    {
        var room = new RoomPlan(Walls.LilacStars, Floors.PaleBoards);
        var box = room.Stand(Moving.MovingBox, 4, 18);
        room.Top(box, Moving.TallMovingBox, 1, 0);
        room.Stand(Moving.TallMovingBox, 5, 36);
        room.Stand(Moving.Stepladder, 34, 2);
        room.Stand(Moving.PaintPot, 50, 12);
        return room;
    }
}
