/*
 * Lays out the room in which players start, by placing furniture in a plan with its own wall and
 * floor. Things are hung on the left or right wall, stood on the floor, or put on top of furniture
 * that already stands.
 */
using Casolet.Content.Things.Music;
using Casolet.Content.Things.Papers;

namespace Casolet.Content.Things.Cottage;

public static class LivingRoom
{
    /// <summary>Where every new player begins: tea for two, a cat's toys, and one last box to clear away.</summary>
    public static RoomPlan Room()
    {
        var room = new RoomPlan(Walls.MintBlossoms, Floors.HoneyBoards);
        room.Stand(Rugs.BlossomRug, 24, 24);
        room.Stand(Rugs.Doormat, 78, 36);

        room.HangLeft(Windows.Window, 27, 24);
        room.HangLeft(OnWalls.PlantShelf, 6, 37);
        room.HangRight(Pictures.HillsPicture, 34, 34);
        room.HangRight(Pictures.CatPicture, 49, 38);
        room.HangRight(OnWalls.Clock, 71, 40);
        room.HangRight(OnWalls.Bunting, 32, 55);

        room.Stand(Storage.Bookshelf, 4, 1);
        // Stand returns the placed piece, which Top needs, so the piano has to come first.
        // Positions on top count from the piano, not from the room, so its items follow when it
        // moves.
        var piano = room.Stand(Instruments.Piano, 32, 1);
        room.Top(piano, Music.Trinkets.Metronome, 3, 2);
        room.Top(piano, Trinkets.PhotoStand, 20, 3);
        room.Top(piano, Trinkets.Tulips, 28, 1);
        room.Stand(Music.Seats.PianoStool, 42, 18);
        room.Stand(Lamps.FloorLamp, 2, 11);
        room.Stand(Seats.Sofa, 1, 24, degree: 3);
        var table = room.Stand(Tables.LowTable, 22, 34);
        room.Top(table, Trinkets.TeaSet, 3, 4);
        room.Top(table, Trinkets.Cakes, 11, 11);
        room.Stand(Plants.Monstera, 3, 70);
        room.Stand(Seats.Pouf, 22, 70);
        room.Stand(Pets.YarnBall, 66, 74);
        room.Stand(Pets.CatBowls, 40, 81);
        // The snake plant stands on this stool, not on the floor.
        var stool = room.Stand(Stools.CreamStool, 76, 2);
        room.Top(stool, Plants.SnakePlant, 0, 0);
        room.Stand(Moving.MovingBox, 72, 18);
        return room;
    }
}
