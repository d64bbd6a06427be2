using Casolet.Content.Things.Papers;

namespace Casolet.Content.Things.Seaside;

public static class Rooms
{
    /// <summary>A house on the dunes; half the beach has moved in.</summary>
    public static RoomPlan BeachHouse()
    {
        var room = new RoomPlan(Walls.SeasideBoards, Floors.PaleBoards);
        room.Stand(Rugs.ScallopRug, 22, 24);
        room.Stand(Rugs.BeachTowel, 70, 54);
        room.HangLeft(Windows.SeaWindow, 19, 25);
        room.HangLeft(OnWalls.Lifebuoy, 71, 42);
        room.HangRight(OnWalls.ShellNet, 22, 44);
        room.Stand(Boats.BoatShelf, 1, 1);
        room.Stand(Seats.ShellSofa, 23, 1);
        room.Stand(Plants.Palm, 68, 1);
        room.Stand(Lamps.LighthouseLamp, 76, 25);
        var drawers = room.Stand(Storage.ShellDrawers, 1, 25, degree: 3);
        room.Top(drawers, Plants.SeaPinks, 2, 2);
        room.Top(drawers, Lamps.ShipLantern, 3, 16);
        room.Stand(Seats.BeachBasket, 2, 58, degree: 3);
        var table = room.Stand(Tables.RaftTable, 33, 31);
        room.Top(table, Toys.ToySailboat, 8, 4);
        room.Stand(Seats.RopePouf, 28, 56);
        room.Stand(Toys.Sandcastle, 52, 70);
        return room;
    }

    /// <summary>Good nights for small captains.</summary>
    public static RoomPlan CaptainsCabin()
    {
        var room = new RoomPlan(Walls.SeasideBoards, Floors.HoneyBoards);
        room.HangLeft(Windows.Porthole, 26, 34);
        room.HangLeft(Windows.Porthole, 54, 34);
        room.HangRight(OnWalls.OarShelf, 58, 38);
        room.HangLeft(OnWalls.KnotPicture, 8, 40);
        room.Stand(Boats.BoatBed, 21, 1);
        room.Stand(Storage.BathingHut, 1, 2);
        room.Stand(Storage.SeaChest, 54, 2);
        room.Stand(Lamps.PearlLamp, 76, 4);
        room.Stand(Seats.DeckChair, 4, 47, degree: 3);
        room.Stand(Pets.ClamBed, 4, 67, degree: 3);
        room.Stand(Rugs.ScallopRug, 32, 44);
        room.Stand(Toys.PlushWhale, 48, 60);
        room.Stand(Toys.ToySailboat, 68, 48);
        room.Stand(Seats.BuoyStool, 70, 30);
        return room;
    }

    /// <summary>Cook with the window open, bathe with the duck.</summary>
    public static RoomPlan HarbourKitchen()
    {
        var room = new RoomPlan(Walls.Scallops, Floors.BathMosaic);
        room.HangRight(OnWalls.LighthousePicture, 14, 34);
        room.HangRight(OnWalls.OarShelf, 32, 36);
        room.HangLeft(Windows.SeaWindow, 40, 25);
        room.HangLeft(Lamps.ShellSconce, 16, 36);
        var counter = room.Stand(Galley.GalleyCounter, 18, 1);
        room.Top(counter, Plants.SeaPinks, 32, 2);
        room.Stand(Galley.IceBox, 64, 3);
        room.Stand(Plants.Palm, 2, 2);
        room.Stand(Bath.ShellTub, 2, 40, degree: 3);
        room.Stand(Bath.ShellWashstand, 2, 20, degree: 3);
        room.Stand(Tables.HelmTable, 44, 38);
        room.Stand(Seats.BuoyStool, 50, 24);
        room.Stand(Seats.BuoyStool, 50, 66);
        room.Stand(Seats.RopePouf, 72, 42);
        return room;
    }
}
