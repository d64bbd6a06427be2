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
}
