using System.Numerics;
using SkiaSharp;

namespace Casolet.Solids;

/// <summary>
/// Renders a model by ray marching, with soft sunlight, light from the sky and one bounce
/// of indirect light. The indirect light gives shadows a warm color.
/// </summary>
public sealed class Renderer
{
    /// <summary>Increase this when the same model renders differently, so that all stored pictures are rendered again.</summary>
    public const int Version = 2;

    const int Margin = 3;

    /// <summary>Space around the projected corners of a shadow for its soft edge, in pixels.</summary>
    const int ShadowReach = 52;

    /// <summary>Variance of a pixel's light below which no more rays are needed.</summary>
    const float MaxPixelVariance = .006f;

    /// <summary>Reflections weaker than this always show the sky, to save time.</summary>
    const float MinReflection = .02f;

    static readonly Vector3 shadowInk = ColorMath.Rgb(0x4A2C2A);
    static readonly Vector3 floorColor = ColorMath.Rgb(0xE3B98C);

    /// <summary>The color of lamplight: warm, but not yellow.</summary>
    public static readonly Vector3 LampLight = new(1.75f, 1.16f, .98f);

    readonly Scene scene;
    readonly Camera camera;
    readonly Light light;
    readonly int raysPerPixel;
    readonly int drawn, seen;
    readonly ShadowReceivers shadowReceivers;
    readonly Shape[] shapes;

    public bool LampsOn { get; init; }

    /// <param name="raysPerPixel">Rays per pixel: 4 for a draft, 12 for a finished picture.</param>
    /// <param name="hiding">Solids that cover and shade the model but aren't drawn, such as the face in front of hair.</param>
    /// <param name="shading">Solids that only shade the model, such as the head above a neck.</param>
    public Renderer(IReadOnlyList<SolidBody> model, Camera camera, Light light,
        int raysPerPixel, ShadowReceivers shadowReceivers = ShadowReceivers.None,
        IReadOnlyList<SolidBody>? hiding = null, IReadOnlyList<SolidBody>? shading = null)
    {
        scene = new([.. model, .. hiding ?? [], .. shading ?? []], shadowReceivers.HasFlag(ShadowReceivers.Floor), .08f / camera.PixelsPerUnit);
        shapes = [.. model.Select(s => s.Shape)];
        drawn = model.Count;
        seen = drawn + (hiding?.Count ?? 0);
        (this.camera, this.light, this.raysPerPixel, this.shadowReceivers) = (camera, light, raysPerPixel, shadowReceivers);
    }

    /// <param name="window">The area to draw, in pixels relative to the model's origin. Null for the whole model.</param>
    public Picture Draw(SKRectI? window = null)
    {
        var area = GetPixelBounds(Corners().Select(camera.Project), Margin);
        if (window is { } part)
            area.Intersect(part);
        return new Picture(PostProcessing.CreateBitmap(RenderPixels(area), area.Size), new(-area.Left, -area.Top)).Trimmed();
    }

    /// <summary>Returns the shadow on the floor and the wall. Its resolution is half that of the picture, because shadows are soft.</summary>
    public Picture Shadow()
    {
        var area = GetPixelBounds(Corners().SelectMany(GetShadowPoints).Select(camera.Project), ShadowReach);
        area = new(area.Left & ~1, area.Top & ~1, area.Right, area.Bottom);
        var half = new SKBitmap(area.Width / 2, area.Height / 2, SKColorType.Rgba8888, SKAlphaType.Premul);
        var (wide, pixels) = (half.Width, half.GetPixels());
        Parallel.For(0, half.Height, y =>
        {
            for (var x = 0; x < wide; x++)
            {
                var pixel = new Vector2(area.Left + x * 2, area.Top + y * 2);
                PostProcessing.Put(pixels, y * wide + x, shadowInk, GetShadowStrength(pixel, new PixelRandomNumbers(x, y)) * Inside(area, pixel));
            }
        });
        return new Picture(Softened(half), new(-area.Left / 2, -area.Top / 2)).Trimmed();
    }

    IEnumerable<Vector3> Corners() => shapes.SelectMany(s => s.Corners());

    /// <summary>
    /// Returns the points on floor and wall where the shadow of one corner of the model can fall. The image of the shadow must contain them.
    /// </summary>
    IEnumerable<Vector3> GetShadowPoints(Vector3 corner)
    {
        if (shadowReceivers.HasFlag(ShadowReceivers.Floor))
        {
            yield return corner with { Z = 0 };
            yield return corner - light.SunDirection * (corner.Z / light.SunDirection.Z);
        }
        if (shadowReceivers.HasFlag(ShadowReceivers.Wall))
        {
            yield return corner with { Y = 0 };
            if (light.SunDirection.Y > .2f)
                yield return corner - light.SunDirection * (corner.Y / light.SunDirection.Y);
        }
    }

    static SKRectI GetPixelBounds(IEnumerable<Vector2> points, int margin)
    {
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var at in points)
            (low, high) = (Vector2.Min(low, at), Vector2.Max(high, at));
        return new((int)low.X - margin, (int)low.Y - margin, (int)high.X + margin, (int)high.Y + margin);
    }

    PixelResult[] RenderPixels(SKRectI area)
    {
        var film = new PixelResult[area.Width * area.Height];
        Parallel.For(0, area.Height, y =>
        {
            for (var x = 0; x < area.Width; x++)
                film[y * area.Width + x] = Look(new(area.Left + x, area.Top + y), new PixelRandomNumbers(x, y));
        });
        return film;
    }

    /// <summary>Returns the opacity that fades a shadow out towards the edges of its image, so that they are invisible.</summary>
    static float Inside(SKRectI area, Vector2 pixel)
    {
        var near = MathF.Min(MathF.Min(pixel.X - area.Left, area.Right - pixel.X), MathF.Min(pixel.Y - area.Top, area.Bottom - pixel.Y));
        return ColorMath.SmoothStep(2, ShadowReach * 1.2f, near);
    }

    static SKBitmap Softened(SKBitmap shadow)
    {
        var soft = new SKBitmap(shadow.Info);
        using var canvas = new SKCanvas(soft);
        using var blur = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(1.5f, 1.5f) };
        canvas.DrawBitmap(shadow, 0, 0, SKSamplingOptions.Default, blur);
        return soft;
    }

    /// <summary>A point of the model that is visible in a pixel.</summary>
    readonly record struct SurfaceHit(Vector3 Point, Vector3 Color, Vector3 Detail, Vector3 Normal, int SolidIndex);

    float GetBrightness(Vector3 normal) => .8f + .6f * MathF.Max(Vector3.Dot(normal, light.SunDirection), -.5f);

    /// <summary>Renders one pixel. A few view rays find the visible points of the model; the other rays only collect light at these points.</summary>
    PixelResult Look(Vector2 pixel, PixelRandomNumbers pixelRandom)
    {
        const int first = 4, most = 16;
        Span<SurfaceHit> spots = stackalloc SurfaceHit[most];
        var (colors, normals) = (new Vector3(1e-3f), Vector3.Zero);
        int sent = 0, found = 0;
        var edge = false;
        // Pixels on an outline get more view rays, for smooth edges.
        while (sent < first || sent < most && found > 0 && (edge || found < sent))
        {
            // The rays have the same positions in every pixel, so that outlines look even.
            var start = Start(pixel + new Vector2((sent * .7548777f + .11f) % 1, (sent * .5698403f + .37f) % 1));
            sent++;
            if (!scene.Hit(start, camera.Forward, seen, out var far, out var index) || index >= drawn)
                continue;
            var point = start + camera.Forward * far;
            var solid = scene[index];
            var smooth = solid.Normal(point, scene.Skin);
            var normal = solid.ApplyBumps(smooth, point, scene.Skin);
            // The noise filter blurs only the light, so shade small bumps in the color.
            var color = solid.Color(point);
            var detail = color * (GetBrightness(normal) / GetBrightness(smooth));
            spots[found++] = new(point, color, detail, normal, index);
            edge |= index != spots[0].SolidIndex;
            (colors, normals) = (colors + detail, normals + smooth);
        }
        if (found == 0)
            return default;

        var (shown, weights) = (Vector3.Zero, new Vector3(1e-3f));
        float bright = 0, squares = 0, grain = 0;
        // Noisy pixels get up to three times as many rays.
        for (var i = 0; i < raysPerPixel || i < raysPerPixel * 3 && grain > MaxPixelVariance; i++)
        {
            ref readonly var spot = ref spots[i % found];
            var ray = Shade(spot.Point, spot.Normal, spot.Color, camera.Forward, spot.SolidIndex, pixelRandom[i], first: true);
            (shown, weights) = (shown + ray, weights + spot.Detail);
            var light = ray.Y / (spot.Detail.Y + .02f);
            (bright, squares) = (bright + light, squares + light * light);
            grain = MathF.Max(squares / (i + 1) - bright / (i + 1) * (bright / (i + 1)), 0) / (i + 1);
        }
        return new(colors / found, shown / weights, Vector3.Normalize(normals), grain, found / (float)sent);
    }

    Vector3 Start(Vector2 pixel) => camera.Unproject(pixel) - camera.Forward * scene.ViewRayStartDistance;

    Vector3 Shade(Vector3 point, Vector3 normal, Vector3 color, Vector3 ahead, int index, RayRandomNumbers rayRandom, bool first)
    {
        var surface = scene[index].Surface;
        var outside = point + normal * scene.Skin * 10;
        var itself = scene[index].Shape.IsConvex ? index : Scene.NoSolid;
        var sun = RandomDirections.Around(light.SunDirection, rayRandom.C, rayRandom.D, light.SunSize);
        var facing = Vector3.Dot(normal, sun);
        var received = new Vector3(surface.Emission);
        var inSun = facing > 0 && !scene.IsBlocked(outside, sun, itself);
        if (inSun)
            received += light.SunColor * facing;
        else if (facing < 0 && surface.Translucency > 0 && !scene.IsBlocked(point, sun, except: index))
            received += light.SunColor * (-facing * surface.Translucency);
        if (!first)
            return color * (received + light.GetSkyColor(normal) * .55f + (LampsOn ? LampLight * surface.ShareOfLightFromLamps : Vector3.Zero));

        var away = RandomDirections.SampleHemisphere(normal, rayRandom.E, rayRandom.F);
        if (!scene.Hit(outside, away, Scene.All, out var far, out var other, itself))
            received += light.GetSkyColor(away);
        else if (other == Scene.Floor)
            received += floorColor * FloorLight(outside + away * far, rayRandom);
        else
        {
            var there = outside + away * far;
            received += Shade(there, scene[other].Normal(there, scene.Skin), scene[other].Color(there), away, other, rayRandom.Next(), first: false);
        }

        if (LampsOn)
            received = Vector3.Lerp(received, LampLight, surface.ShareOfLightFromLamps);

        var rim = 1 - MathF.Max(-Vector3.Dot(normal, ahead), 0);
        var shown = color * received;
        if (surface.Fuzz > 0)
            shown += (color * .6f + new Vector3(.4f)) * received * (rim * rim * rim * surface.Fuzz);
        if (surface.Gloss > 0)
        {
            var strength = surface.Gloss * (.04f + .55f * rim * rim * rim * rim);
            shown += GetReflection(outside, normal, ahead, surface, itself, rayRandom, inSun, isClear: strength > MinReflection) * strength;
        }
        return shown;
    }

    Vector3 FloorLight(Vector3 point, RayRandomNumbers rayRandom)
    {
        var shaded = scene.IsBlocked(point + Vector3.UnitZ * scene.Skin * 10,
            RandomDirections.Around(light.SunDirection, rayRandom.D, rayRandom.C, light.SunSize));
        return light.GetSkyColor(Vector3.UnitZ) * .6f + (shaded ? Vector3.Zero : light.SunColor * light.SunDirection.Z);
    }

    Vector3 GetReflection(Vector3 point, Vector3 normal, Vector3 ahead,
        Surface surface, int itself, RayRandomNumbers rayRandom, bool inSun, bool isClear)
    {
        var straight = Vector3.Reflect(ahead, normal);
        var way = RandomDirections.Around(straight, rayRandom.F, rayRandom.E, surface.Roughness);
        var around = !isClear || !scene.Hit(point, way, Scene.All, out var far, out var other, itself) ? light.GetSkyColor(way)
            : other == Scene.Floor ? floorColor : scene[other].Color(point + way * far) * .7f;
        // The reflection of the sun is wide and weak on rough surfaces, and small and bright on smooth ones.
        var blur = .05f + surface.Roughness * surface.Roughness * 1.1f;
        var gleam = inSun ? ColorMath.SmoothStep(1 - blur, 1 - blur * .15f, Vector3.Dot(straight, light.SunDirection)) * 1.1f / (blur + .06f) : 0;
        return around + light.SunColor * gleam;
    }

    /// <summary>Returns how much of the light on the floor or wall the model blocks at this pixel, from 0 to 1.</summary>
    float GetShadowStrength(Vector2 pixel, PixelRandomNumbers pixelRandom)
    {
        const int first = 8;
        // Where the model hides its own shadow, a rough result from a few rays is enough.
        var most = scene.Hit(Start(pixel + Vector2.One), camera.Forward, drawn, out _, out _) ? first : Math.Max(raysPerPixel * 3, 12);
        float lost = 0, whole = 0;
        for (var i = 0; i < most; i++)
        {
            // If the first rays are all blocked or all free, the pixel needs no more rays.
            if (i == first && (lost == 0 || lost == whole))
                break;
            var rayRandom = pixelRandom[i];
            var start = Start(pixel + new Vector2(rayRandom.A, rayRandom.B) * 2);
            var point = start - camera.Forward * (start.Z / camera.Forward.Z);
            var normal = Vector3.UnitZ;
            if (!shadowReceivers.HasFlag(ShadowReceivers.Floor) || shadowReceivers.HasFlag(ShadowReceivers.Wall) && point.Y < 0)
            {
                if (!shadowReceivers.HasFlag(ShadowReceivers.Wall))
                    continue;
                point = start - camera.Forward * (start.Y / camera.Forward.Y);
                normal = Vector3.UnitY;
            }
            point += normal * scene.Skin * 10;
            float sun = light.SunColor.Y * MathF.Max(Vector3.Dot(normal, light.SunDirection), 0), sky = light.GetSkyColor(normal).Y;
            // The factor 1.9 makes shadows on walls weaker, because the floor reflects light onto walls.
            whole += sun + sky * (normal.Z > 0 ? 1 : 1.9f);
            if (sun > 0 && scene.IsBlocked(point, RandomDirections.Around(light.SunDirection, rayRandom.C, rayRandom.D, light.SunSize)))
                lost += sun;
            if (scene.IsBlocked(point, RandomDirections.SampleHemisphere(normal, rayRandom.E, rayRandom.F)))
                lost += sky;
        }
        // Remove very weak shadows, because they would make the edges of the image visible.
        return whole == 0 ? 0 : MathF.Max(lost / whole - .04f, 0) * .85f;
    }
}
