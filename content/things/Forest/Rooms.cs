/*
 * Furnishes two rooms of the forest set. Each method opens a plan with walls and a floor, places
 * things by passing the methods that build them along with a position, and returns the plan. A
 * thing that carries another must be placed first, as Top needs the placement that Stand or
 * HangRight returns.
 */
using Casolet.Content.Things.Papers;

namespace Casolet.Content.Things.Forest;

public static class Rooms
{
    /// <summary>Outdoors, but with a wall to lean on.</summary>
    public static RoomPlan WinterGarden()
    {
        var room = new RoomPlan(Walls.Woodland, Floors.Meadow);
        room.Stand(Park.GardenBench, 30, 2);
        room.Stand(Park.GardenLantern, 20, 3);
        room.Stand(Park.Fountain, 30, 32);
        room.Stand(Garden.Sunflowers, 4, 30, degree: 3);
        room.Stand(Garden.FlowerBarrow, 62, 8);
        room.Stand(Park.VegetableBed, 4, 54, degree: 3);
        room.Stand(Garden.WateringCan, 18, 64);
        room.Stand(Toadstools.ToadstoolLamp, 6, 6);
        room.Stand(Toadstools.ToadstoolSeat, 64, 44);
        room.Stand(Toadstools.ToadstoolSeat, 52, 66);
        room.Stand(Cottage.Picnic.PicnicBlanket, 24, 66);
        room.Stand(Cottage.Picnic.PicnicBasket, 28, 70);
        return room;
    }

    /// <summary>Where someone sleeps through the winter, with a view.</summary>
    public static RoomPlan Burrow()
    {
        var room = new RoomPlan(Walls.IvyTrellis, Floors.MossyStones);
        room.Stand(Dwellers.MossRug, 30, 38);
        room.HangLeft(Dwellers.BurrowWindow, 30, 26);
        room.HangLeft(Dwellers.BirdHouse, 60, 34);
        room.HangRight(Dwellers.OwlPicture, 62, 34);
        var shelf = room.HangRight(Dwellers.BranchShelf, 32, 40);
        room.Top(shelf, Dwellers.BranchMoon, 4, 0);
        // Lines up the back row by width: the shelf ends at 2 + 26 = 28, the bed at 30 + 32 = 62,
        // and the wardrobe starts at 64.
        room.Stand(Timber.TreeShelf, 2, 1);
        room.Stand(Timber.LeafBed, 30, 1);
        room.Stand(Timber.HollowWardrobe, 64, 1);
        room.Stand(Timber.LogSofa, 1, 28, degree: 3);
        var table = room.Stand(Timber.StumpTable, 22, 40);
        // Counts 5, 5 from the table's corner, within the area from 4 to 16 that StumpTable lets
        // things stand on.
        room.Top(table, Dwellers.HedgehogPlush, 5, 5);
        room.Stand(Timber.AcornStool, 46, 46);
        room.Stand(Dwellers.LeafTent, 60, 52);
        room.Stand(Dwellers.MossNest, 34, 68);
        room.Stand(Dwellers.BirchTree, 3, 70);
        room.Stand(Timber.SoupStove, 68, 20);
        return room;
    }
}
