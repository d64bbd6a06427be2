namespace Casolet.Content.Things.Gifts;

/// <summary>
/// Creates glass containers with visible contents. The renderer doesn't support transparency, so the contents are painted onto the glass, as seen
/// by the camera of the rooms.
/// </summary>
static class GlassSurfaces
{
    // The camera looks diagonally down. This is the vertical component of its direction if the components along x and y are 1.
    const float Down = .8165f;

    /// <summary>Creates round glass with visible contents. It can't be rotated, so use <see cref="Model3D.MarkAsRound"/>.</summary>
    /// <param name="air">The color of the glass where nothing is behind it.</param>
    public static Surface Around(Model3D inside, uint air) => Filled(inside, air, static _ => new(-1, -1, -Down));

    /// <summary>Creates the glass of a bottle that lies along the x axis.</summary>
    /// <param name="air">The color of the glass where nothing is behind it.</param>
    public static Surface CreateLyingBottle(Model3D inside, Vector3 middle, uint air) =>
        Filled(inside, air, p => new(0, p.Y > middle.Y ? -1 : 1, -Down));

    static Surface Filled(Model3D inside, uint air, Func<Vector3, Vector3> inwards)
    {
        var empty = Rgb(air);
        return new(empty)
        {
            Gloss = 1.8f,
            Roughness = .08f,
            Emission = .15f,
            Pattern = p =>
            {
                var way = Vector3.Normalize(inwards(p));
                for (var far = .05f; far < 14;)
                {
                    var at = p + way * far;
                    var (near, solid) = (float.MaxValue, inside.Solids[0]);
                    foreach (var other in inside.Solids)
                        if (other.Shape.Distance(at) is var distance && distance < near)
                            (near, solid) = (distance, other);
                    if (near < .04f)
                    {
                        // Surfaces that face upwards are brighter.
                        var up = Math.Clamp((solid.Shape.Distance(at + new Vector3(0, 0, .1f)) - near) * 10, -1, 1);
                        return solid.Surface.At(at) * (.8f + .25f * up);
                    }
                    far += near;
                }
                return empty;
            },
        };
    }
}
