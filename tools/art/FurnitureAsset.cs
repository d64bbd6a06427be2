using System.Globalization;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using Casolet.Content.Things;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>A sprite of the game. The pivot is the point around which it rotates, flips and bounces.</summary>
/// <param name="Pivot">In pixels from the upper left corner.</param>
public sealed record GameSprite(string Name, SKBitmap Bitmap, Vector2 Pivot, int PixelsPerUnit)
{
    public GameSprite(string name, Picture picture, int pixelsPerUnit)
        : this(name, picture.Bitmap, new(picture.Origin.X, picture.Origin.Y), pixelsPerUnit)
    { }
}

/// <summary>
/// Creates the game's files for a piece of furniture: its sprites, and a data asset that describes its size, outline, lights and seats.
/// </summary>
public sealed class FurnitureAsset
{
    /// <summary>Increase this when the code generates different data for the same item, so that stored data is generated again.</summary>
    public const int Version = 2;

    /// <summary>Increase this when the generated lights of lamps change, so that the stored data of all lamps is generated again.</summary>
    public const int LampLightCacheVersion = 9;

    const float SkeletonPixelsPerUnit = 100;

    static readonly string[] degreeNames = ["zeroDegree", "ninetyDegree", "oneEightyDegree", "twoSeventyDegree"];

    readonly RenderedFurniture rendered;
    readonly Model3D thing;

    // The sprites of the whole item, including its moving parts.
    readonly IReadOnlyList<GameSprite> wholeSprites;

    /// <summary>The item's sprites, without its moving parts.</summary>
    public IReadOnlyList<GameSprite> Sprites { get; }

    /// <summary>
    /// The item's moving parts in all poses, by rotation. Each rotation has a texture of its own, because the game only loads the one that it needs.
    /// </summary>
    public ILookup<int, GameSprite> PoseSprites { get; }

    /// <summary>The size in cells: from left to right, from back to front, and the height.</summary>
    public (int Length, int Depth, int Height) Size { get; }

    /// <param name="movingParts">The pictures of the item's moving parts in each rotation.</param>
    public FurnitureAsset(RenderedFurniture rendered, IReadOnlyDictionary<int, MovingPartPictures>? movingParts = null)
    {
        (this.rendered, thing) = (rendered, rendered.Model);
        Size = SizeOf(thing);
        movingParts ??= new Dictionary<int, MovingPartPictures>();
        wholeSprites = [.. rendered.PicturesByRotation.SelectMany(rotation => CreateSprites(rotation.Key, rotation.Value))];
        Sprites = movingParts.Count == 0 ? wholeSprites : [.. movingParts.SelectMany(rotation =>
            CreateSprites(rotation.Key, rendered[rotation.Key] with { Picture = rotation.Value.Still, Lit = rotation.Value.StillLit }))];
        PoseSprites = movingParts.SelectMany(rotation => rotation.Value.Poses.SelectMany((poses, part) => poses.Select((picture, pose) =>
                (Rotation: rotation.Key,
                Sprite: CreateSprite(rotation.Key, GetPoseSuffix(part, pose), picture, MovingPartPictures.GetCoarseness(thing))))))
            .ToLookup(static pose => pose.Rotation, static pose => pose.Sprite);
    }

    /// <summary>Returns the <see cref="Size"/> of an item without drawing it.</summary>
    public static (int Length, int Depth, int Height) SizeOf(Model3D thing)
    {
        var top = thing.Solids.Max(s => s.Shape.High.Z) * Model3D.CellsPerUnit;
        return (thing.Length, thing.Depth, thing.TopHeight > 0 ? thing.TopHeightInCells : Math.Max((int)MathF.Ceiling(top - .3f), 1));
    }

    /// <summary>Returns the item's data asset as text.</summary>
    /// <param name="pathOf">Returns the path of a sprite in the game, by its name. The path must not contain spaces.</param>
    /// <param name="pathOfPattern">Returns the path of the pattern that lamps of a style throw on the walls.</param>
    public string WriteAsset(Func<string, string> pathOf, Func<LightStyle, string> pathOfPattern)
    {
        var text = new StringBuilder("IsoObjectAsset {\n");
        text.Append($"  barycenterType={(thing.Place == Place.Wall ? "Wall" : "Ground")} maxInteractCount={thing.Seats.Count}\n");
        text.Append($"  frontColliderPoints=[{Outline(0, 3)}]\n  backColliderPoints=[{Outline(2, 1)}]\n");
        if (thing.Sound != "")
            text.Append($"  soundType=BGM unMuteSoundName={thing.Sound}_UnMute muteSoundName={thing.Sound}_Mute\n");
        else if (thing.Lamps.Count > 0)
            text.Append("  unMuteSoundName=SFX_P005HomeDecor_LampOn muteSoundName=SFX_P005HomeDecor_LampOff\n");
        if (thing.Effect is { } effect)
        {
            if (!rendered.PicturesByRotation.Keys.Any(shown => FurnitureRenderer.IsVisible(thing, effect.At, shown)))
                throw new InvalidDataException($"content/things/{thing.Style}: {thing.Name} hides its effect {effect.Name} in all rotations");
            text.Append($"  effectPath=Particles/NonUI/House/Gfx_House_{effect.Name}.blueprint effectSize={Write(effect.Size)}\n");
        }
        if (thing.MovingParts.Count > 0)
            text.Append($"  boneweaveAnimPath=Blueprints/Things/{thing.Name}.blueprint\n");
        for (var degree = 0; degree < 4; degree++)
            WriteAsset(text, degree, pathOf, pathOfPattern);
        return text.Append("}\n").ToString();
    }

    void WriteAsset(StringBuilder text, int degree, Func<string, string> pathOf, Func<LightStyle, string> pathOfPattern)
    {
        var shown = rendered.GetPictureRotation(degree);
        var (length, depth, height) = GetExtentInCells(degree);
        text.Append($"  {degreeNames[degree]}={{\n");
        text.Append($"    size={length},{depth},{height} localBottom={Write(GetLowestCornerFromPivot(degree))}{(shown % 2 == 1 ? " flipX" : "")}\n");
        text.Append($"    normalSprite={pathOf(NameOf(shown, ""))} shadowSprite={pathOf(NameOf(shown, "_Shadow"))}\n");
        if (rendered.PicturesByRotation[shown].Lit is not null)
            text.Append($"    lightSprite={pathOf(NameOf(shown, "_Light"))}\n");
        if (thing.Effect is { } effect && FurnitureRenderer.IsVisible(thing, effect.At, shown))
            text.Append($"    effectPosition={Write(Project(effect.At, shown) - Pivot(shown))}\n");
        if (thing.MovingParts.Count > 0)
            text.Append($"    boneweaveDataPath={GetSkeletonPath(thing, shown)}\n");
        if (WindowWeather.IsVisibleThrough(thing))
            text.Append($"    rainSprite={pathOf(NameOf(shown, "_Rain"))} snowSprite={pathOf(NameOf(shown, "_Snow"))}\n");
        if (thing.TopSurfaces.Count > 0)
        {
            var surfaces = thing.TopSurfaces.Select(t => GetExtentInCells(t, degree)).Select(t => $"{t.X},{t.Y},{t.EndX},{t.EndY}");
            text.Append($"    tops=[{string.Join(' ', surfaces)}]\n");
        }
        if (thing.Lamps.Count > 0)
            text.Append($"    lightModels=[{string.Join(' ', thing.Lamps.SelectMany(lamp => FormatLights(lamp, shown, pathOfPattern)))}]\n");
        if (thing.Seats.Count > 0)
            text.Append($"    boneweavePoints=[{string.Join(' ', thing.Seats.Select(seat => FormatSeat(seat, degree)))}]\n");
        text.Append("  }\n");
    }

    /// <summary>Returns the skeleton that shows the item's moving parts in one rotation. Its animation is called "loop".</summary>
    /// <param name="atlas">The path of the atlas with the <see cref="PoseSprites"/> of this rotation.</param>
    public string WriteSkeleton(int rotation, string atlas)
    {
        var text = new StringBuilder($"pictures {atlas}\nmix 0\nbone item\n");
        for (var part = 0; part < thing.MovingParts.Count; part++)
        {
            text.Append($"slot {part} bone=item\n");
            foreach (var sprite in PoseSprites[rotation].Where(sprite => sprite.Name.Contains(GetPartSuffix(part))))
            {
                var size = new Vector2(sprite.Bitmap.Width, sprite.Bitmap.Height);
                var scale = SkeletonPixelsPerUnit / sprite.PixelsPerUnit;
                text.Append($"  {sprite.Name} picture={sprite.Name} at={Write((size / 2 - sprite.Pivot) * new Vector2(scale, -scale))}"
                    + $" size={Write(size * scale)}\n");
            }
        }
        text.Append($"animation loop length={Write((float)thing.MovingParts[0].Duration)}\n");
        foreach (var (i, part) in thing.MovingParts.Index())
        {
            var frames = part.Frames.Select(frame => $"{Write((float)frame.Start)}:{NameOf(rotation, GetPoseSuffix(i, frame.Pose))}");
            text.Append($"  {i} show=[{string.Join(' ', frames)}]\n");
        }
        return text.ToString();
    }

    /// <summary>Returns the path of the skeleton from <see cref="WriteSkeleton"/> in the game.</summary>
    public static string GetSkeletonPath(Model3D thing, int rotation) => $"Boneweave/Things/{thing.Name}_{rotation}.skeleton";

    static string GetPoseSuffix(int part, int pose) => $"{GetPartSuffix(part)}{pose}";

    static string GetPartSuffix(int part) => $"_Part{part}_";

    string FormatSeat(Seat seat, int degree) =>
        $"{{type={(seat.ForPet ? "Pet" : "Person")} localPosition={Write(Project(seat.At, degree) - GetLowestCorner(degree))}}}";

    const float CellSize = .076f;

    // A disc that fades towards its edge, as the outline of a light.
    static readonly string disc = FormatDisc(corners: 16);

    static string FormatDisc(int corners)
    {
        var edge = Enumerable.Range(0, corners).Select(i => MathF.SinCos(i * MathF.Tau / corners)).Select(p => $" {Write(p.Cos)},{Write(p.Sin)},0");
        var triangles = Enumerable.Range(0, corners).Select(i => $"0 {i + 1} {(i + 1) % corners + 1}");
        return $"vertices=[0,0,0{string.Concat(edge)}] triangles=[{string.Join(' ', triangles)}] uvs=[1,0]";
    }

    IEnumerable<string> FormatLights(LightSource lamp, int degree, Func<LightStyle, string> pathOfPattern)
    {
        // The first light must be the lamp itself, because the game only draws a glow around that one. Its color is paler than the lamp.
        // Ripples are only visible on a darker light.
        var paler = lamp.Style == LightStyle.Water ? 0x8FCDEB : MixWithWhite(lamp.Color);
        var at = $"localPosition={Write(LocateInSprite(lamp, degree))},0 globalEffect=1";
        var place = $"{at} color=#{paler:X6}" + (lamp.Style == LightStyle.Fire ? " breath=.2" : "");
        var reach = lamp.Reach * CellSize * 2;
        yield return lamp.Shade == LampshadeType.None ? Light(reach, 1, "lightPower=1.5 lightStrength=.3") : Light(reach, .9f, "");
        if (lamp.Shade != LampshadeType.None)
            yield return Light(reach * 1.15f, .9f, "lightPower=1.2 spotAngleInner=40 spotAngleOuter=130");
        if (lamp.Shade == LampshadeType.Cloth)
            yield return Light(reach * 1.45f, .95f, "lightPower=1.2 spotAngleInner=60 spotAngleOuter=150 localRotation=0,0,180");
        if (lamp.Style == LightStyle.Water)
            yield return $"{{{at} lightType=FreeUVFlow sprite={pathOfPattern(lamp.Style)} color=#F2FFFF size={Write(reach * 1.25f)}"
                + $" freeFormPoint=1.6 uvMoveSpeed=.35,.2 freeFormPoints={{{disc}}} meshMode={{shader=Alpha alpha=1}}}}";
        if (lamp.Style == LightStyle.Stars)
            yield return Pattern("color=#FFF3C8 meshMode={shader=Alpha alpha=.8}");
        // A black light is as dark as the evening, so it looks like a shadow.
        if (lamp.Style == LightStyle.Hares)
            yield return Pattern("color=#000000 meshMode={shader=Alpha alpha=.45}");
        // The last light makes the lamp's own surface almost as bright as in daylight. White would show as a disc on the wall behind it.
        var (middle, radius) = FindLitCircle(lamp, degree);
        yield return $"{{localPosition={Write(middle)},0 color=#{MixWithWhite(MixWithWhite(lamp.Color)):X6} size={Write(radius * 1.6f)}"
            + " lightPower=1.5 lightStrength=1 globalEffect=1 meshMode={shader=Alpha alpha=1}}";

        string Light(float size, float strength, string form) =>
            $"{{{place} size={Write(size)} {form} meshMode={{shader=Alpha alpha={Write(strength)}}}}}";

        string Pattern(string look) => $"{{{at} lightType=Sprite sprite={pathOfPattern(lamp.Style)} size=3.125 {look}}}";

        static uint MixWithWhite(uint color) => (color >> 1 & 0x7F7F7F) + 0x808080;
    }

    /// <summary>Returns the position of a lamp relative to the sprite's pivot. It is mirrored for rotations 1 and 3, like their sprites.</summary>
    Vector2 LocateInSprite(LightSource lamp, int degree) => (Project(lamp.At, degree) - Pivot(degree)) * new Vector2(degree % 2 == 1 ? -1 : 1, 1);

    /// <summary>Returns the circle that a lamp lights up on its own item, relative to the pivot of the item's sprite.</summary>
    (Vector2 Middle, float Radius) FindLitCircle(LightSource lamp, int degree)
    {
        var (dark, lit) = (Find(degree, ""), Find(degree, "_Light"));
        var places = thing.Lamps.Select(one => (lamp: one, At: LocateInSprite(one, degree))).ToArray();
        var shift = dark.Pivot - lit.Pivot;
        var (darkPixels, litPixels) = (dark.Bitmap.Pixels, lit.Bitmap.Pixels);
        var bright = new List<(Vector2 At, float Weight)>();
        for (var y = 0; y < lit.Bitmap.Height; y += 2)
            for (var x = 0; x < lit.Bitmap.Width; x += 2)
            {
                var more = Light(lit.Bitmap, litPixels, x, y) - Light(dark.Bitmap, darkPixels, x + (int)shift.X, y + (int)shift.Y);
                var at = new Vector2(x - lit.Pivot.X, lit.Pivot.Y - y) / lit.PixelsPerUnit;
                if (more > 0 && places.MinBy(place => Vector2.Distance(place.At, at)).lamp == lamp)
                    bright.Add((at, more * more));
            }
        var whole = bright.Sum(static one => one.Weight);
        if (whole == 0)
            return (places.First(place => place.lamp == lamp).At, .2f);
        var middle = bright.Aggregate(Vector2.Zero, (sum, one) => sum + one.At * (one.Weight / whole));
        // The mean squared distance to the center of a disc is half of its squared radius.
        return (middle, MathF.Min(.7f, MathF.Sqrt(2 * bright.Sum(one => Vector2.DistanceSquared(one.At, middle) * one.Weight / whole))));

        static float Light(SKBitmap picture, SKColor[] pixels, int x, int y)
        {
            if (x < 0 || y < 0 || x >= picture.Width || y >= picture.Height)
                return 0;
            var color = pixels[y * picture.Width + x];
            return color.Alpha * (color.Red + color.Green + color.Blue) / (3f * 255 * 255);
        }
    }

    string NameOf(int degree, string kind) => $"{thing.Name}_{degree}{kind}";

    GameSprite Find(int degree, string kind) => wholeSprites.First(sprite => sprite.Name == NameOf(degree, kind));

    IEnumerable<GameSprite> CreateSprites(int degree, RotationPictures turn)
    {
        yield return CreateSprite(degree, "", turn.Picture, 1);
        yield return CreateSprite(degree, "_Shadow", turn.Shadow, 2);
        if (turn.Lit is { } lit)
            yield return CreateSprite(degree, "_Light", lit, 1);
        if (WindowWeather.Of(rendered, degree) is not { } weather)
            yield break;
        yield return CreateSprite(degree, "_Rain", weather.Rain, 1);
        yield return CreateSprite(degree, "_Snow", weather.Snow, 1);
    }

    GameSprite CreateSprite(int degree, string kind, Picture picture, int coarse)
    {
        var (bitmap, origin) = (picture.Bitmap, picture.Origin);
        var pivot = new Vector2(origin.X, origin.Y) + Pivot(degree) * new Vector2(1, -1) * RenderedFurniture.PixelsPerUnit / coarse;
        // The game mirrors the sprites for rotations 1 and 3. Mirror them here first, so that the game shows them correctly.
        if (degree % 2 == 1)
        {
            pivot.X = bitmap.Width - pivot.X;
            bitmap = new SKBitmap(bitmap.Info);
            using var canvas = new SKCanvas(bitmap);
            canvas.Scale(-1, 1, bitmap.Width / 2f, 0);
            canvas.DrawBitmap(picture.Bitmap, 0, 0, SKSamplingOptions.Default);
        }
        return new(NameOf(degree, kind), bitmap, pivot, RenderedFurniture.PixelsPerUnit / coarse);
    }

    /// <summary>Projects a point of the model onto the screen. Returns world units relative to the model's origin, with y pointing up.</summary>
    Vector2 Project(Vector3 point, int degree) =>
        FurnitureRenderer.CameraFor(thing, degree).Project(point) * new Vector2(1, -1) / RenderedFurniture.PixelsPerUnit;

    /// <summary>Returns the pivot of the item's sprites: the center of its footprint or, on walls, the center of the item itself.</summary>
    Vector2 Pivot(int degree)
    {
        var middle = Project(new(thing.Length / 2f, thing.Depth / 2f, 0), degree);
        return thing.Place == Place.Wall ? middle + new Vector2(0, Size.Height * Cell.VerticalStep / 200) : middle;
    }

    /// <summary>Returns the lowest corner of the footprint on the screen. The game counts cells from there.</summary>
    Vector2 GetLowestCorner(int degree) => Project(degree switch
    {
        1 => new(thing.Length, 0, 0),
        2 => new(0, 0, 0),
        3 => new(0, thing.Depth, 0),
        _ => new(thing.Length, thing.Depth, 0),
    }, degree);

    Vector2 GetLowestCornerFromPivot(int degree) => GetLowestCorner(degree) - Pivot(degree);

    (int, int, int) GetExtentInCells(int degree) => degree % 2 == 0 ? Size : (Size.Depth, Size.Length, Size.Height);

    /// <summary>Returns the area of the item's top where other items can stand, in cells from its front corner.</summary>
    (int X, int Y, int EndX, int EndY) GetExtentInCells(TopSurface top, int degree)
    {
        var (length, depth) = (thing.Length, thing.Depth);
        return degree switch
        {
            1 => (length - top.EndX, top.Y, length - top.X, top.EndY),
            2 => (top.Y, top.X, top.EndY, top.EndX),
            3 => (top.X, depth - top.EndY, top.EndX, depth - top.Y),
            _ => (depth - top.EndY, length - top.EndX, depth - top.Y, length - top.X),
        };
    }

    /// <summary>
    /// Returns the polygon in which the player can tap the item, based on the highest and lowest visible pixels in a few columns.
    /// The same polygon is used for both given rotations, so it covers the pictures of both.
    /// </summary>
    string Outline(int degree, int mirrored)
    {
        const int columns = 9;
        // Alpha is the highest byte of a pixel. Pixels that are at least half opaque belong to the item.
        const uint faintest = 128u << 24;
        GameSprite[] pictures = [.. new[] { degree, mirrored }.Select(rendered.GetPictureRotation).Distinct().Select(shown => Find(shown, ""))];
        float left = pictures.Min(p => -p.Pivot.X), right = pictures.Max(p => p.Bitmap.Width - p.Pivot.X);
        var (upper, lower) = (new List<Vector2>(), new List<Vector2>());
        for (var i = 0; i < columns; i++)
        {
            float from = left + (right - left) * i / columns, to = left + (right - left) * (i + 1) / columns;
            float high = float.MaxValue, low = float.MinValue;
            foreach (var picture in pictures)
            {
                var (width, height) = (picture.Bitmap.Width, picture.Bitmap.Height);
                var (start, end) = (Math.Clamp((int)(from + picture.Pivot.X), 0, width), Math.Clamp((int)(to + picture.Pivot.X), 0, width));
                var pixels = MemoryMarshal.Cast<byte, uint>(picture.Bitmap.GetPixelSpan());
                for (var y = 0; y < height; y++)
                    if (pixels.Slice(y * width + start, end - start).ContainsAnyInRange(faintest, uint.MaxValue))
                        (high, low) = (MathF.Min(high, y - picture.Pivot.Y), MathF.Max(low, y + 1 - picture.Pivot.Y));
            }
            if (high > low)
                continue;
            var middle = i == 0 ? from : i == columns - 1 ? to : (from + to) / 2;
            upper.Add(new Vector2(middle, -high) / RenderedFurniture.PixelsPerUnit);
            lower.Add(new Vector2(middle, -low) / RenderedFurniture.PixelsPerUnit);
        }
        lower.Reverse();
        return string.Join(' ', upper.Concat(lower).Select(Write));
    }

    static string Write(Vector2 point) => $"{Write(point.X)},{Write(point.Y)}";

    static string Write(float number) => MathF.Round(number, 4).ToString("0.####", CultureInfo.InvariantCulture);
}
