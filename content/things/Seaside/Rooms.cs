using Casolet.Content.Things.Papers;

namespace Casolet.Content.Things.Seaside;

public static class Rooms
{
    /// <summary>A house on the dunes, all windows open.</summary>
    public static RoomPlan BeachHouse()
    {
        var room = new RoomPlan(Walls.SeasideBoards, Floors.DriftwoodPlanks);
        room.Stand(Rugs.ScallopRug, 26, 28);
        room.HangLeft(Windows.SeaWindow, 27, 24);
        room.HangLeft(OnWalls.Lifebuoy, 69, 32);
        room.HangRight(OnWalls.ShellNet, 22, 45);
        room.HangRight(OnWalls.LighthousePicture, 72, 33);
        room.Stand(Boats.BoatShelf, 2, 1);
        room.Stand(Seats.ShellSofa, 25, 1);
        room.Stand(Storage.ShellDrawers, 68, 1);
        return room;
    }
}
