/*
 * Opens a raylib window and draws the bouncing sprites until FrameRate.Measure has printed its
 * result.
 */
using Raylib_cs;
using Color = Raylib_cs.Color;

namespace Casolet.Benchmarks.Engine.Sprites;

static class RaylibSprites
{
    public static void Run()
    {
        // Raylib logs to standard output, and messages about closing the window would follow the
        // result, which SpriteFrames.Compare expects in the last line.
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        Raylib.InitWindow(BouncingPositions.Width, BouncingPositions.Height, "Sprites");
        var texture = Raylib.LoadTextureFromImage(Raylib.GenImageColor(BouncingPositions.Side, BouncingPositions.Side, Color.White));
        var places = new BouncingPositions();
        FrameRate.Measure(() =>
        {
            places.Move();
            Raylib.BeginDrawing();
            Raylib.ClearBackground(Color.Black);
            for (var i = 0; i < BouncingPositions.Count; i++)
                Raylib.DrawTextureV(texture, places[i], Color.White);
            Raylib.EndDrawing();
        });
        Raylib.CloseWindow();
    }
}
