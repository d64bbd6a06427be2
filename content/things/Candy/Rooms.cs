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
        room.HangLeft(Cottage.OnWalls.PlantShelf, 6, 27);
        room.Stand(Cafe.CakeBar, 14, 1);
        room.Stand(Cafe.TeaTable, 34, 44);
        room.Stand(Cafe.RoseCafeChair, 38, 31);
        room.Stand(Cafe.HoneyCafeChair, 21, 48, degree: 3);
        room.Stand(Sweets.IceCart, 60, 30, degree: 3);
        room.Stand(Cottage.Plants.Monstera, 4, 70);
        room.Stand(Cottage.Plants.SnakePlant, 74, 3);
        return room;
    }

    /// <summary>Everything here may be nibbled.</summary>
    public static RoomPlan SugarParlour()
    {
        var room = new RoomPlan(Walls.StrawberryStripes, Floors.PaleBoards);
        room.Stand(Rugs.BittenBiscuit, 24, 25);
        room.HangLeft(Windows.IcingWindow, 26, 26);
        room.HangRight(OnWalls.BiscuitGarland, 24, 53);
        room.HangRight(OnWalls.BiscuitClock, 70, 32);
        room.HangLeft(OnWalls.CherryPicture, 66, 38);
        room.Stand(Storage.SweetShelf, 1, 1);
        room.Stand(Seats.WaferSofa, 28, 1);
        room.Stand(Lamps.LollipopLamp, 69, 2);
        var drawers = room.Stand(Storage.CakeDrawers, 1, 30, degree: 3);
        room.Top(drawers, Lamps.CupcakeLamp, 3, 2);
        room.Top(drawers, Plants.StrawberryCup, 2, 14);
        room.Stand(Seats.DoughnutChair, 3, 57, degree: 3);
        var table = room.Stand(Tables.GlazedTable, 36, 36);
        room.Top(table, Cottage.Trinkets.TeaSet, 5, 5);
        room.Stand(Seats.RaspberryMacaron, 60, 54);
        room.Stand(Seats.PistachioMacaron, 44, 68);
        room.Stand(Toys.GumballMachine, 3, 76);
        room.Stand(Toys.BiscuitTrain, 62, 76);
        return room;
    }

    /// <summary>Once upon a time it was bedtime.</summary>
    public static RoomPlan GingerbreadNight()
    {
        var room = new RoomPlan(Walls.LilacStars, Floors.PaleBoards);
        room.Stand(Rugs.BonbonMat, 54, 26);
        room.HangLeft(Windows.IcingWindow, 30, 26);
        room.HangLeft(Lamps.ConeSconce, 68, 32);
        room.HangRight(OnWalls.WaferShelf, 58, 38);
        room.Stand(Storage.GingerbreadHouse, 1, 2);
        room.Stand(Beds.GingerbreadBed, 25, 1);
        room.Stand(Plants.CandyflossTree, 72, 2);
        room.Stand(Tables.ChocolateDesk, 2, 32, degree: 3);
        room.Stand(Seats.BiscuitChair, 20, 44, degree: 1);
        room.Stand(Toys.GingerbreadMan, 60, 56);
        room.Stand(Pets.DoughnutNest, 30, 64);
        return room;
    }

    /// <summary>Flour on the table, cream in the bath.</summary>
    public static RoomPlan SundayBakery()
    {
        var room = new RoomPlan(Walls.Sprinkles, Floors.CandyHoneycomb);
        room.HangRight(OnWalls.CupcakePicture, 6, 36);
        room.HangRight(OnWalls.WaferShelf, 26, 38);
        room.HangLeft(Windows.IcingWindow, 12, 26);
        room.Stand(Kitchen.BiscuitOven, 4, 1);
        room.Stand(Storage.CakeDrawers, 26, 1);
        room.Stand(Storage.SweetShelf, 54, 1);
        var table = room.Stand(Tables.GingerbreadTable, 36, 34);
        room.Top(table, Kitchen.DoughBoard, 3, 6);
        room.Top(table, Cottage.Trinkets.Cakes, 21, 6);
        room.Stand(Seats.BiscuitChair, 45, 20);
        room.Stand(Seats.BiscuitChair, 70, 38, degree: 1);
        room.Stand(Bath.TeacupTub, 2, 50, degree: 3);
        room.Stand(Bath.CupcakeBasin, 2, 32, degree: 3);
        room.Stand(Seats.PistachioMacaron, 52, 68);
        return room;
    }
}
