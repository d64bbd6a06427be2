/*
 * Furnishes two ready-made rooms, one around a piano and one for a band. Each method starts a new
 * plan from a wall and a floor design, adds pieces with Stand, HangLeft and HangRight, and returns
 * the filled plan. Top puts a small thing on a piece that already stands, so it needs the value
 * that Stand returned for that piece.
 */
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
        // The result is kept because the metronome and the tulips below both name this piano as
        // their carrier.
        var piano = room.Stand(Instruments.Piano, 30, 1);
        room.Top(piano, Trinkets.Metronome, 3, 2);
        room.Top(piano, Cottage.Trinkets.Tulips, 27, 1);
        room.Stand(Seats.PianoStool, 40, 18);
        room.Stand(Cottage.Lamps.FloorLamp, 70, 3);
        room.Stand(Cottage.Armchairs.RoseArmchair, 3, 50, degree: 3);
        room.Stand(Cottage.Plants.Monstera, 4, 72);
        return room;
    }

    /// <summary>The band comes at eight.</summary>
    public static RoomPlan Rehearsal()
    {
        var room = new RoomPlan(Walls.VelvetRoses, Floors.ConcertParquet);
        room.Stand(Lounge.VinylRug, 28, 30);
        room.HangLeft(Lounge.StageCurtain, 28, 24);
        room.HangLeft(Lounge.TrumpetOnWall, 64, 36);
        room.HangRight(Lounge.RecordsOnWall, 30, 38);
        room.Stand(Lounge.PianoShelf, 2, 1);
        var cabinet = room.Stand(Lounge.RecordCabinet, 29, 1);
        room.Top(cabinet, Players.Gramophone, 0, 0);
        room.Stand(Lounge.Speaker, 61, 1);
        room.Stand(Lounge.TubaPlant, 73, 2);
        room.Stand(Lounge.VelvetSofa, 1, 28, degree: 3);
        // The drum table has to stand before the xylophone can be put on it.
        var drum = room.Stand(Lounge.DrumTable, 23, 38);
        room.Top(drum, Players.Xylophone, 1, 4);
        room.Stand(Players.DrumKit, 54, 22);
        room.Stand(Players.Harp, 62, 60, degree: 3);
        room.Stand(Players.Cello, 36, 66);
        room.Stand(Players.GuitarOnStand, 16, 72);
        room.Stand(Lounge.MusicStand, 46, 56);
        room.Stand(Lounge.NoteLamp, 3, 72);
        return room;
    }
}
