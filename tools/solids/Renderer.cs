using System.Numerics;
using SkiaSharp;

namespace Casolet.Solids;

/// <summary>
/// Walks rays to the solids and gathers light as a camera would: sun with a soft edge, sky through every gap,
/// one bounce from whatever stands near. That bounce is what makes the shade rosy instead of grey.
/// </summary>
public sealed class Renderer
{
    /// <summary>Goes up whenever the same model comes out looking different, so that kept pictures are made anew.</summary>
    public const int Version = 2;

    const int Margin = 3;

    /// <summary>How far a shadow may reach beyond the model's own, in pixels of the picture.</summary>
    const int ShadowReach = 52;

    /// <summary>The variance of a pixel's light below which more rays would change nothing one could see.</summary>
    const float CleanEnough = .006f;

    /// <summary>A mirror that is weaker shows the sky wherever it looks.</summary>
    const float Faint = .02f;

    static readonly Vector3 shadowInk = Paint.Rgb(0x4A2C2A);
    static readonly Vector3 floorColor = Paint.Rgb(0xE3B98C);

    /// <summary>Warm, but not yellow: a shade is no lemon.</summary>
    public static readonly Vector3 LampLight = new(1.75f, 1.16f, .98f);

    readonly Scene scene;
    readonly Camera camera;
    readonly Light light;
    readonly int rays;
    readonly int drawn, seen;
    readonly Grounds grounds;
    readonly Shape[] shapes;

    /// <summary>Whether lamps shine.</summary>
    public bool LampsOn { get; init; }

    /// <param name="rays">For each pixel: 4 for a sketch, 12 for a finished picture.</param>
    /// <param name="hiding">Solids that hide and shade the model without being drawn, as a face does the hair behind it.</param>
    /// <param name="shading">Solids that only shade it, as a head does its neck.</param>
    public Renderer(IReadOnlyList<Solid> model, Camera camera, Light light, int rays, Grounds grounds = Grounds.None,
        IReadOnlyList<Solid>? hiding = null, IReadOnlyList<Solid>? shading = null)
    {
        scene = new([.. model, .. hiding ?? [], .. shading ?? []], grounds.HasFlag(Grounds.Floor), .08f / camera.PixelsPerUnit);
        shapes = [.. model.Select(s => s.Shape)];
        drawn = model.Count;
        seen = drawn + (hiding?.Count ?? 0);
        (this.camera, this.light, this.rays, this.grounds) = (camera, light, rays, grounds);
    }

    /// <param name="window">The part worth drawing, in pixels from the model's zero point.</param>
    public Picture Draw(SKRectI? window = null)
    {
        var area = Area(Corners().Select(camera.Project), Margin);
        if (window is { } part)
            area.Intersect(part);
        return new Picture(Film.Develop(Expose(area), area.Size), new(-area.Left, -area.Top)).Trimmed();
    }

    /// <summary>How much light the model takes from floor and wall, as ink; half the size of the picture, since shadows are soft.</summary>
    public Picture Shadow()
    {
        var area = Area(Corners().SelectMany(Thrown).Select(camera.Project), ShadowReach);
        area = new(area.Left & ~1, area.Top & ~1, area.Right, area.Bottom);
        var half = new SKBitmap(area.Width / 2, area.Height / 2, SKColorType.Rgba8888, SKAlphaType.Premul);
        var (wide, pixels) = (half.Width, half.GetPixels());
        Parallel.For(0, half.Height, y =>
        {
            for (var x = 0; x < wide; x++)
            {
                var pixel = new Vector2(area.Left + x * 2, area.Top + y * 2);
                Film.Put(pixels, y * wide + x, shadowInk, ShadowAt(pixel, new Cup(x, y)) * Inside(area, pixel));
            }
        });
        return new Picture(Softened(half), new(-area.Left / 2, -area.Top / 2)).Trimmed();
    }

    IEnumerable<Vector3> Corners() => shapes.SelectMany(s => s.Corners());

    /// <summary>The shadow of a corner falls where its line to the sun meets the floor or the wall.</summary>
    IEnumerable<Vector3> Thrown(Vector3 corner)
    {
        if (grounds.HasFlag(Grounds.Floor))
        {
            yield return corner with { Z = 0 };
            yield return corner - light.Sun * (corner.Z / light.Sun.Z);
        }
        if (grounds.HasFlag(Grounds.Wall))
        {
            yield return corner with { Y = 0 };
            if (light.Sun.Y > .2f)
                yield return corner - light.Sun * (corner.Y / light.Sun.Y);
        }
    }

    static SKRectI Area(IEnumerable<Vector2> points, int around)
    {
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var at in points)
            (low, high) = (Vector2.Min(low, at), Vector2.Max(high, at));
        return new((int)low.X - around, (int)low.Y - around, (int)high.X + around, (int)high.Y + around);
    }

    Seen[] Expose(SKRectI area)
    {
        var film = new Seen[area.Width * area.Height];
        Parallel.For(0, area.Height, y =>
        {
            for (var x = 0; x < area.Width; x++)
                film[y * area.Width + x] = Look(new(area.Left + x, area.Top + y), new Cup(x, y));
        });
        return film;
    }

    /// <summary>Fades shadows out towards the rim of their picture, so that it never shows as a box.</summary>
    static float Inside(SKRectI area, Vector2 pixel)
    {
        var near = MathF.Min(MathF.Min(pixel.X - area.Left, area.Right - pixel.X), MathF.Min(pixel.Y - area.Top, area.Bottom - pixel.Y));
        return Paint.Smooth(2, ShadowReach * 1.2f, near);
    }

    static SKBitmap Softened(SKBitmap shadow)
    {
        var soft = new SKBitmap(shadow.Info);
        using var canvas = new SKCanvas(soft);
        using var blur = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(1.5f, 1.5f) };
        canvas.DrawBitmap(shadow, 0, 0, SKSamplingOptions.Default, blur);
        return soft;
    }

    /// <summary>A place of the model that a pixel shows.</summary>
    readonly record struct Spot(Vector3 Point, Vector3 Color, Vector3 Detail, Vector3 Normal, int Solid);

    float Relief(Vector3 normal) => .8f + .6f * MathF.Max(Vector3.Dot(normal, light.Sun), -.5f);

    /// <summary>A few rays find out what the pixel shows; the others share these spots and only ask for their light.</summary>
    Seen Look(Vector2 pixel, Cup cup)
    {
        const int first = 4, most = 16;
        Span<Spot> spots = stackalloc Spot[most];
        var (colors, normals) = (new Vector3(1e-3f), Vector3.Zero);
        int sent = 0, found = 0;
        var edge = false;
        // Where an outline crosses the pixel, more rays make it smooth.
        while (sent < first || sent < most && found > 0 && (edge || found < sent))
        {
            // The same places in every pixel: outlines then run evenly.
            var start = Start(pixel + new Vector2((sent * .7548777f + .11f) % 1, (sent * .5698403f + .37f) % 1));
            sent++;
            if (!scene.Hit(start, camera.Ahead, seen, out var far, out var index) || index >= drawn)
                continue;
            var point = start + camera.Ahead * far;
            var solid = scene[index];
            var smooth = solid.Normal(point, scene.Skin);
            var normal = solid.Grained(smooth, point, scene.Skin);
            // What the grain does to the light counts as color, which stays sharp when neighbours share their light.
            var color = solid.Color(point);
            var detail = color * (Relief(normal) / Relief(smooth));
            spots[found++] = new(point, color, detail, normal, index);
            edge |= index != spots[0].Solid;
            (colors, normals) = (colors + detail, normals + smooth);
        }
        if (found == 0)
            return default;

        var (shown, weights) = (Vector3.Zero, new Vector3(1e-3f));
        float bright = 0, squares = 0, grain = 0;
        // Half shades take up to three times the rays of plain surfaces.
        for (var i = 0; i < rays || i < rays * 3 && grain > CleanEnough; i++)
        {
            ref readonly var spot = ref spots[i % found];
            var ray = Shade(spot.Point, spot.Normal, spot.Color, camera.Ahead, spot.Solid, cup[i], first: true);
            (shown, weights) = (shown + ray, weights + spot.Detail);
            var light = ray.Y / (spot.Detail.Y + .02f);
            (bright, squares) = (bright + light, squares + light * light);
            grain = MathF.Max(squares / (i + 1) - bright / (i + 1) * (bright / (i + 1)), 0) / (i + 1);
        }
        return new(colors / found, shown / weights, Vector3.Normalize(normals), grain, found / (float)sent);
    }

    Vector3 Start(Vector2 pixel) => camera.Unproject(pixel) - camera.Ahead * scene.Reach;

    Vector3 Shade(Vector3 point, Vector3 normal, Vector3 color, Vector3 ahead, int index, Dice dice, bool first)
    {
        var surface = scene[index].Surface;
        var outside = point + normal * scene.Skin * 10;
        var itself = scene[index].Shape.IsConvex ? index : Scene.Nobody;
        var sun = Rays.Around(light.Sun, dice.C, dice.D, light.SunSize);
        var facing = Vector3.Dot(normal, sun);
        var received = new Vector3(surface.Bright);
        var inSun = facing > 0 && !scene.Blocked(outside, sun, itself);
        if (inSun)
            received += light.SunColor * facing;
        else if (facing < 0 && surface.Glow > 0 && !scene.Blocked(point, sun, except: index))
            received += light.SunColor * (-facing * surface.Glow);
        if (!first)
            return color * (received + light.Sky(normal) * .55f + (LampsOn ? LampLight * surface.Lamp : Vector3.Zero));

        var away = Rays.Cosine(normal, dice.E, dice.F);
        if (!scene.Hit(outside, away, Scene.All, out var far, out var other, itself))
            received += light.Sky(away);
        else if (other == Scene.Floor)
            received += floorColor * FloorLight(outside + away * far, dice);
        else
        {
            var there = outside + away * far;
            received += Shade(there, scene[other].Normal(there, scene.Skin), scene[other].Color(there), away, other, dice.Next(), first: false);
        }

        if (LampsOn)
            received = Vector3.Lerp(received, LampLight, surface.Lamp);

        var rim = 1 - MathF.Max(-Vector3.Dot(normal, ahead), 0);
        var shown = color * received;
        if (surface.Fuzz > 0)
            shown += (color * .6f + new Vector3(.4f)) * received * (rim * rim * rim * surface.Fuzz);
        if (surface.Gloss > 0)
        {
            var strength = surface.Gloss * (.04f + .55f * rim * rim * rim * rim);
            shown += Mirror(outside, normal, ahead, surface, itself, dice, inSun, isClear: strength > Faint) * strength;
        }
        return shown;
    }

    Vector3 FloorLight(Vector3 point, Dice dice)
    {
        var shaded = scene.Blocked(point + Vector3.UnitZ * scene.Skin * 10, Rays.Around(light.Sun, dice.D, dice.C, light.SunSize));
        return light.Sky(Vector3.UnitZ) * .6f + (shaded ? Vector3.Zero : light.SunColor * light.Sun.Z);
    }

    Vector3 Mirror(Vector3 point, Vector3 normal, Vector3 ahead, Surface surface, int itself, Dice dice, bool inSun, bool isClear)
    {
        var straight = Vector3.Reflect(ahead, normal);
        var way = Rays.Around(straight, dice.F, dice.E, surface.Rough);
        var around = !isClear || !scene.Hit(point, way, Scene.All, out var far, out var other, itself) ? light.Sky(way)
            : other == Scene.Floor ? floorColor : scene[other].Color(point + way * far) * .7f;
        // The sun as a soft window: wide and weak on clay, small and bright on china.
        var blur = .05f + surface.Rough * surface.Rough * 1.1f;
        var gleam = inSun ? Paint.Smooth(1 - blur, 1 - blur * .15f, Vector3.Dot(straight, light.Sun)) * 1.1f / (blur + .06f) : 0;
        return around + light.SunColor * gleam;
    }

    /// <summary>How much light the model takes from the floor or wall at this pixel, from 0 to 1.</summary>
    float ShadowAt(Vector2 pixel, Cup cup)
    {
        const int first = 8;
        // Nobody sees the ground behind the model itself.
        var most = scene.Hit(Start(pixel + Vector2.One), camera.Ahead, drawn, out _, out _) ? first : Math.Max(rays * 3, 12);
        float lost = 0, whole = 0;
        for (var i = 0; i < most; i++)
        {
            // Light that reaches the place at every one of the first rays, or at none, does so at the others, too.
            if (i == first && (lost == 0 || lost == whole))
                break;
            var dice = cup[i];
            var start = Start(pixel + new Vector2(dice.A, dice.B) * 2);
            var point = start - camera.Ahead * (start.Z / camera.Ahead.Z);
            var normal = Vector3.UnitZ;
            if (!grounds.HasFlag(Grounds.Floor) || grounds.HasFlag(Grounds.Wall) && point.Y < 0)
            {
                if (!grounds.HasFlag(Grounds.Wall))
                    continue;
                point = start - camera.Ahead * (start.Y / camera.Ahead.Y);
                normal = Vector3.UnitY;
            }
            point += normal * scene.Skin * 10;
            float sun = light.SunColor.Y * MathF.Max(Vector3.Dot(normal, light.Sun), 0), sky = light.Sky(normal).Y;
            // A wall also sees the bright floor, which no picture on it can hide.
            whole += sun + sky * (normal.Z > 0 ? 1 : 1.9f);
            if (sun > 0 && scene.Blocked(point, Rays.Around(light.Sun, dice.C, dice.D, light.SunSize)))
                lost += sun;
            if (scene.Blocked(point, Rays.Cosine(normal, dice.E, dice.F)))
                lost += sky;
        }
        // A breath of shade everywhere would show where the picture ends.
        return whole == 0 ? 0 : MathF.Max(lost / whole - .04f, 0) * .85f;
    }
}
