/*
 * Keeps the places and speeds of 20,000 sprites and advances them by one step per call of Move;
 * callers read them through the indexer and do the drawing. The fixed seed gives each instance the
 * same motion.
 */
using System.Numerics;

namespace Casolet.Benchmarks.Engine.Sprites;

/// <summary>Positions of the sprites, in pixels from the window's upper left corner. The sprites bounce off its borders.</summary>
sealed class BouncingPositions
{
    public const int Count = 20_000;
    public const int Width = 540;
    public const int Height = 960;
    public const int Side = 4;

    public static readonly byte[] Pixels = [.. Enumerable.Repeat<byte>(255, Side * Side * 4)];

    readonly Vector2[] places = new Vector2[Count];
    readonly Vector2[] speeds = new Vector2[Count];

    public BouncingPositions()
    {
        var chance = new Random(1);
        for (var i = 0; i < Count; i++)
        {
            places[i] = new Vector2(chance.Next(Width - Side), chance.Next(Height - Side));
            speeds[i] = new Vector2(chance.NextSingle() - 0.5f, chance.NextSingle() - 0.5f) * 4;
        }
    }

    public Vector2 this[int index] => places[index];

    public void Move()
    {
        for (var i = 0; i < Count; i++)
        {
            // The new place is stored before the check, so a sprite can be outside for a step:
            // from X = 1 with speed -1.5 it goes to -0.5, then back to 1.
            var place = places[i] += speeds[i];
            if (place.X is < 0 or > Width - Side)
                speeds[i].X = -speeds[i].X;
            if (place.Y is < 0 or > Height - Side)
                speeds[i].Y = -speeds[i].Y;
        }
    }
}
