using Casolet.Content.Things.Papers;

namespace Casolet.Content.Things.Candy;

public static class Rooms
{
    /// <summary>A room to dream in, high above the town.</summary>
    public static RoomPlan DreamRoom()
    {
        var room = new RoomPlan(Walls.LilacStars, Floors.PaleBoards);
        room.Stand(Clouds.CloudRug, 34, 46);
        room.HangRight(Dreams.StarGarland, 40, 52);
        room.HangLeft(Cottage.Windows.Window, 44, 24);
        room.HangRight(Clouds.CloudShelf, 52, 33);
        room.HangLeft(Dreams.MoonLamp, 22, 34);
        room.Stand(Dreams.TentBed, 11, 1);
        room.Stand(Dreams.PlushRabbit, 46, 30);
        room.Stand(Dreams.Telescope, 5, 62, degree: 3);
        room.Stand(Clouds.CloudBench, 54, 4);
        room.Stand(Cottage.Seats.Pouf, 68, 44);
        room.Stand(Sweets.RosePresent, 44, 16);
        return room;
    }

    /// <summary>A kitchen that plays café.</summary>
    public static RoomPlan TeaRoom()
    {
        var room = new RoomPlan(Walls.StrawberryStripes, Floors.CandyHoneycomb);
        room.HangRight(Cafe.Menu, 62, 27);
        room.HangLeft(Cottage.Windows.Window, 30, 24);
        room.HangLeft(Cottage.OnWalls.PlantShelf, 6, 37);
        room.Stand(Cafe.CakeBar, 14, 1);
        room.Stand(Cafe.TeaTable, 34, 44);
        room.Stand(Cafe.RoseCafeChair, 38, 31);
        room.Stand(Cafe.HoneyCafeChair, 21, 48, degree: 3);
        room.Stand(Sweets.IceCart, 60, 30, degree: 3);
        room.Stand(Cottage.Plants.Monstera, 4, 70);
        room.Stand(Cottage.Plants.SnakePlant, 74, 3);
        return room;
    }
}
