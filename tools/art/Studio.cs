using Casolet.Content.Things;
using Casolet.Solids;

namespace Casolet.Art;

/// <summary>Takes the pictures of things: every turn under the same sun.</summary>
static class Studio
{
    public const int FinishedRays = 10;

    /// <param name="degree">Quarter turns, as the game counts them: 0 looks to the lower left, 3 to the lower right.</param>
    public static Turn Take(Thing thing, int degree, int rays = FinishedRays)
    {
        int quarters = (4 - degree) % 4;
        var (camera, light) = (Camera.Room.Taller(Stretch(thing)).Turned(quarters), Light.Room.Turned(quarters));
        // Like the floor itself, rugs leave room for the sunlight that will lie on them.
        if (thing.Place == Place.Carpet)
            light = light with { SunColour = light.SunColour * .62f };
        var renderer = new Renderer(thing.Solids, camera, light, rays, thing.Place == Place.Wall ? Grounds.Wall : Grounds.Floor);
        var lit = thing.Lamps.Count == 0 ? null : new Renderer(thing.Solids, camera, light, rays, Grounds.Floor) { LampsOn = true }.Draw();
        return new(renderer.Draw(), renderer.Shadow(), lit);
    }

    /// <summary>
    /// Whatever stands on a thing stands a whole number of cells high, so the thing is stretched by the few percent
    /// that bring its top there.
    /// </summary>
    static float Stretch(Thing thing) => thing.TopHeight == 0 ? 1 : TopCells(thing) * Cell.Rise / (thing.TopHeight * Cell.ModelRise);

    public static int TopCells(Thing thing) => Math.Max((int)MathF.Round(thing.TopHeight * Cell.ModelRise / Cell.Rise), 1);
}
