using Casolet.Content.Things.Music;
using Casolet.Content.Things.Papers;

namespace Casolet.Content.Things.Cottage;

public static class LivingRoom
{
    public static RoomPlan Room()
    {
        var room = new RoomPlan(Walls.MintBlossoms, Floors.HoneyBoards);
        room.HangLeft(Windows.Window, 27, 24);
        room.Stand(Storage.Bookshelf, 4, 1);
        room.Stand(Instruments.Piano, 32, 1);
        room.Stand(Lamps.FloorLamp, 2, 11);
        room.Stand(Seats.Sofa, 1, 24, degree: 3);
        room.Stand(Tables.LowTable, 24, 34);
        room.Stand(Plants.Monstera, 3, 70);
        room.Stand(Seats.Pouf, 22, 68);
        room.Stand(Seats.HeartChair, 56, 60, degree: 1);
        room.Stand(Seats.CatChair, 64, 34, degree: 1);
        return room;
    }
}
