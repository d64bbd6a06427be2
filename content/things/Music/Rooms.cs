using Casolet.Content.Things.Papers;

namespace Casolet.Content.Things.Music;

public static class Rooms
{
    public static RoomPlan PianoAfternoon()
    {
        var room = new RoomPlan(Walls.SheetMusic, Floors.ConcertParquet);
        room.Stand(Cottage.Rugs.BlossomRug, 22, 30);
        room.HangLeft(Cottage.Windows.Window, 30, 24);
        room.HangRight(Cottage.OnWalls.Clock, 70, 38);
        room.Stand(Cottage.Storage.Bookshelf, 2, 1);
        var piano = room.Stand(Instruments.Piano, 30, 1);
        room.Top(piano, Trinkets.Metronome, 3, 2);
        room.Top(piano, Cottage.Trinkets.Tulips, 27, 1);
        room.Stand(Seats.PianoStool, 40, 18);
        room.Stand(Cottage.Lamps.FloorLamp, 70, 3);
        room.Stand(Cottage.Armchairs.RoseArmchair, 3, 50, degree: 3);
        room.Stand(Cottage.Plants.Monstera, 4, 72);
        return room;
    }
}
