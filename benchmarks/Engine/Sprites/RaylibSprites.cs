using Raylib_cs;

namespace Casolet.Benchmarks.Engine.Sprites;

static class RaylibSprites
{
    public static void Run()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        Raylib.InitWindow(MovingPlaces.Width, MovingPlaces.Height, "Sprites");
        var texture = Raylib.LoadTextureFromImage(Raylib.GenImageColor(MovingPlaces.Side, MovingPlaces.Side, Color.White));
        var places = new MovingPlaces();
        FrameRate.Measure(() =>
        {
            places.Move();
            Raylib.BeginDrawing();
            Raylib.ClearBackground(Color.Black);
            for (var i = 0; i < MovingPlaces.Count; i++)
                Raylib.DrawTextureV(texture, places[i], Color.White);
            Raylib.EndDrawing();
        });
        Raylib.CloseWindow();
    }
}
