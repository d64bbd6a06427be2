using Casolet.Content.Things;

namespace Casolet.Content.Interface;

/// <summary>
/// 3D models for the icons of the settings and of the decorating page. They are about 10 units high, with the origin in their center.
/// </summary>
static class Signs
{
    static readonly Surface white = Surfaces.Painted(0xFFFAF2);

    /// <summary>Two connected notes: the icon for the music's volume.</summary>
    public static Model3D MusicNotesIcon()
    {
        var icon = Model3D.Part(10, 10);
        var clay = Surfaces.Painted(0xF4798D) with { Gloss = 1 };
        icon.Add(clay, Blend(.4f,
            Egg(Vector3.Zero, V(2, 1.5f, 1.6f)).Turn(Vector3.UnitY, -18).Move(-2.7f, 0, -3.4f),
            Egg(Vector3.Zero, V(2, 1.5f, 1.6f)).Turn(Vector3.UnitY, -18).Move(2.9f, 0, -2.6f),
            Rod(V(-1.1f, 0, -3), V(-1.1f, 0, 3.4f), .6f), Rod(V(4.5f, 0, -2.2f), V(4.5f, 0, 4.3f), .6f),
            Block(V(-1.6f, -.9f, 2.6f), V(5, .9f, 4.8f), .7f).Turn(Vector3.UnitY, -8)));
        return icon;
    }

    /// <summary>A small trumpet: the icon for the volume of sounds.</summary>
    public static Model3D TrumpetIcon()
    {
        var icon = Model3D.Part(10, 10);
        var horn = Lathe(Vector3.Zero, .3f, (.9f, -4), (1.1f, -1), (1.7f, 1.4f), (3.9f, 3.6f), (3.4f, 3.8f), (1, 1.6f)).Turn(Vector3.UnitY, 76);
        icon.Add(Surfaces.Painted(0xF9C452) with { Gloss = 1.2f }, horn.Move(-.2f, 0, .4f));
        icon.Add(white, Ball(V(-4.8f, 0, -1), 1.2f));
        icon.Add(Surfaces.Painted(0xF4798D), Rod(V(-2.4f, 0, -.8f), V(-2.4f, 0, -3.6f), .9f));
        return icon;
    }

    /// <summary>A shaking phone: the icon for vibration.</summary>
    public static Model3D VibrationIcon()
    {
        var icon = Model3D.Part(10, 10);
        icon.Put(Toys.Phone(), Vector3.Zero, .82f);
        var wave = Surfaces.Painted(0xFFC75A);
        foreach (var side in new[] { -1f, 1 })
            icon.Add(wave,
                BentRod(V(side * 3.7f, 0, 2), V(side * 4.9f, 0, 0), V(side * 3.7f, 0, -2), .36f, .36f),
                BentRod(V(side * 5, 0, 3), V(side * 6.8f, 0, 0), V(side * 5, 0, -3), .36f, .36f));
        return icon;
    }

    public static Model3D Globe()
    {
        var icon = Model3D.Part(10, 10);
        var world = new Surface(Rgb(0x7CC4EE))
        {
            Gloss = 1.2f,
            Roughness = .15f,
            Pattern = p => Rgb(Noise(p * .55f + V(3, 7, 1)) > .53f ? 0x8FD08Au : 0x7CC4EEu),
        };
        icon.Add(world, Ball(V(0, 0, .9f), 3.7f));
        icon.Add(Surfaces.Gold, Ring(Vector3.Zero, 4.4f, .32f).Turn(Vector3.UnitX, 90).Move(0, 0, .9f));
        icon.Add(Wood.Honey, Rod(V(0, 0, -3.4f), V(0, 0, -4.4f), .6f), Lathe(V(0, 0, -5.2f), .3f, (2.6f, 0), (1.2f, 1.1f)));
        return icon;
    }

    /// <summary>A pencil: the icon for a text that can be edited.</summary>
    public static Model3D Pencil()
    {
        var icon = Model3D.Part(10, 10);
        Shape Leaning(Shape shape) => shape.Turn(Vector3.UnitY, 40);
        icon.Add(Surfaces.Painted(0xF9C452), Leaning(Drum(V(0, 0, -2.4f), 1.25f, 5.2f, .2f)));
        icon.Add(Surfaces.Painted(0xF6DDBB), Leaning(Lathe(V(0, 0, -4.7f), .1f, (.35f, 0), (1.2f, 2.3f))));
        icon.Add(Surfaces.Ink, Leaning(Lathe(V(0, 0, -5.3f), .1f, (.05f, 0), (.5f, 1))));
        icon.Add(Surfaces.Painted(0xF1ECF2) with { Gloss = 2 }, Leaning(Drum(V(0, 0, 2.7f), 1.32f, 1, .2f)));
        icon.Add(Surfaces.Painted(0xF4798D), Leaning(Drum(V(0, 0, 3.6f), 1.25f, 1.6f, .6f)));
        return icon;
    }

    public static Model3D Camera()
    {
        var icon = Model3D.Part(10, 10);
        icon.Add(Surfaces.Painted(0xFFF6E8),
            Block(V(-4.9f, -1.7f, -3.4f), V(4.9f, 1.5f, 3), .9f), Block(V(-2.2f, -1.2f, 2), V(2.2f, 1.2f, 4.4f), .7f));
        icon.Add(Surfaces.Painted(0xF2889B), Block(V(-5, -1.8f, -1.9f), V(5, 1.6f, .6f), .5f));
        icon.Add(Surfaces.Gold, Drum(V(3.6f, 0, 2.8f), .8f, 1, .25f));
        static Shape Disc(float radius, float from, float to) =>
            Drum(Vector3.Zero, radius, to - from, .25f).Turn(Vector3.UnitX, -90).Move(0, from, -.6f);
        icon.Add(white, Disc(2.9f, 1, 2.7f));
        icon.Add(Surfaces.Ink, Disc(2.2f, 2, 2.9f));
        icon.Add(Surfaces.China(0x6FA6E0), Egg(V(0, 2.7f, -.6f), V(1.7f, .7f, 1.7f)));
        return icon;
    }

    /// <summary>A broom: the icon for clearing a room.</summary>
    public static Model3D BroomIcon()
    {
        var icon = Model3D.Part(10, 10);
        icon.Add(Wood.Honey, Rod(V(0, 0, -.6f), V(0, 0, 6.6f), .52f));
        icon.Add(Surfaces.Painted(0xEE7F8C), Lathe(V(0, 0, -1.6f), .3f, (1.9f, 0), (.9f, 1.8f)));
        var straw = Surfaces.Painted(0xF6C455) with { Gloss = .2f, Grain = static p => .16f * MathF.Sin(MathF.Atan2(p.X, p.Y + 9) * 90) };
        icon.Add(straw, Both(Lathe(V(0, 0, -6), .4f, (3.9f, 0), (2, 4.6f)), Block(V(-6, -1.7f, -7), V(6, 1.7f, 0), .5f), .4f));
        return icon;
    }

    /// <summary>A curved arrow: the icon for undoing changes.</summary>
    public static Model3D Back()
    {
        var icon = Model3D.Part(10, 10);
        const float radius = 2.7f, thick = 1.05f, right = 1.2f, above = 2.2f, below = above - 2 * radius;
        icon.Add(white, Blend(.2f,
            Rod(V(-1.6f, 0, above), V(right, 0, above), thick),
            BentRod(V(right, 0, above), V(right + radius, 0, above), V(right + radius, 0, above - radius), thick, thick),
            BentRod(V(right + radius, 0, above - radius), V(right + radius, 0, below), V(right, 0, below), thick, thick),
            Rod(V(right, 0, below), V(-1.4f, 0, below), thick)));
        icon.Add(white, Slab(new([new(-5.4f, 2.2f), new(-1.4f, 5.4f), new(-1.4f, -1)]), 2.1f, .8f));
        return icon;
    }
}
