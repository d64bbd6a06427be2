using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Casolet.Content.People;
using Casolet.Figures;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>
/// Draws a person or pet at any moment of an animation, as in the game. Parts that swing in the game, such as hair, don't move here.
/// </summary>
public sealed partial class PosedFigure
{
    const int MaxBonesPerPoint = 4;

    readonly record struct Bone(string Name, int Parent, Vector2 At, Vector2 Tip);

    /// <summary>The keyframes of an animation for one property of a bone or a part of the figure.</summary>
    sealed record Track(string Name, string Field, string[] Keys);

    readonly Figure figure;
    readonly IReadOnlyList<SkeletonPart> parts;
    readonly IReadOnlyDictionary<string, Picture> pictures;
    readonly List<Bone> bones = [];
    readonly Dictionary<Picture, SKImage> images = [];

    public PosedFigure(Figure figure, PictureStore store)
    {
        (this.figure, parts, pictures) = (figure, FigureRenderer.GetParts(figure, store), FigureRenderer.GetPictures(figure, store));
        ReadBones();
    }

    public IEnumerable<string> Motions => MotionNamePattern().Matches(figure.MotionsText).Select(static name => name.Value);

    /// <summary>Draws the figure at full size. The point between its feet is at the origin of the canvas.</summary>
    /// <param name="tintOf">Returns the tint of a part. Null for the figure's own colors.</param>
    /// <param name="clothes">Additional clothes: the pictures that <see cref="ClothesRenderer"/> has drawn, and the dye of each piece.</param>
    public void Draw(SKCanvas canvas, string motion, float time,
        Func<SkeletonPart, uint>? tintOf = null, IReadOnlyList<(IReadOnlyDictionary<string, Picture> Pictures, uint Dye)>? clothes = null)
    {
        var lines = ReadTracks(motion);
        var matrices = ComputePose(lines, time);
        canvas.SaveLayer();
        foreach (var part in GetDrawingOrder(lines, time))
        {
            var bone = bones.FindIndex(bone => bone.Name == part.Bone);
            if (GetShownLook(part, lines, time) is { } look)
                Put(part, bone, pictures, look.Name, FigureRenderer.TrimImageSuffix, look.Shines, tintOf?.Invoke(part) ?? part.Tint);
            var shown = FindKeys(lines, part.Name, "show") is { } show ? FindNameAtTime(show, time) : null;
            foreach (var (piece, dye) in clothes ?? [])
                if ((shown != null && Has(piece, shown) ? shown : part.Name) is var name && Has(piece, name))
                {
                    var shines = piece.ContainsKey(name + ClothesRenderer.ShineSuffix);
                    Put(part, bone, piece, name, shines ? ClothesRenderer.ShineSuffix : ClothesRenderer.TrimImageSuffix, shines, dye);
                }
        }
        canvas.Restore();

        static bool Has(IReadOnlyDictionary<string, Picture> piece, string name) =>
            piece.ContainsKey(name) || piece.ContainsKey(name + ClothesRenderer.UndyedSuffix);

        void Put(SkeletonPart part, int bone, IReadOnlyDictionary<string, Picture> from, string name, string trimMark, bool shines, uint tint)
        {
            if (from.TryGetValue(name + FigureRenderer.ShadowSuffix, out var cast))
                DrawPart(canvas, part, bone, matrices, cast, FigureRenderer.ShadowDownscale, FigurePart.White, SKBlendMode.SrcATop);
            if (from.TryGetValue(name + ClothesRenderer.UndyedSuffix, out var undyed))
                DrawPart(canvas, part, bone, matrices, undyed, 1, FigurePart.White, SKBlendMode.SrcOver);
            else
                DrawPart(canvas, part, bone, matrices, from[name], 1, tint, SKBlendMode.SrcOver);
            if (from.TryGetValue(name + trimMark, out var trim))
                DrawPart(canvas, part, bone, matrices, trim, 1,
                    shines ? FigurePart.GetHighlightColor(tint) : FigurePart.White, shines ? SKBlendMode.Plus : SKBlendMode.SrcOver);
        }
    }

    /// <summary>Returns the figure's parts from back to front. Animations can change this order.</summary>
    List<SkeletonPart> GetDrawingOrder(List<Track> lines, float time)
    {
        var order = parts.ToList();
        foreach (var line in lines)
            if (line.Field == "over" && FindNameAtTime(line.Keys, time) is { } below && order.Exists(part => part.Name == below))
            {
                var part = order.Find(part => part.Name == line.Name)!;
                order.Remove(part);
                order.Insert(order.FindIndex(other => other.Name == below) + 1, part);
            }
        return order;
    }

    static SkeletonPart.Look? GetShownLook(SkeletonPart part, List<Track> lines, float time) =>
        FindKeys(lines, part.Name, "show") is { } show && FindNameAtTime(show, time) is { } name
            ? part.Looks.FirstOrDefault(look => look.Name == name)
            : part.Looks.FirstOrDefault();

    static string[]? FindKeys(List<Track> lines, string name, string field) => lines.FindLast(line => line.Name == name && line.Field == field)?.Keys;

    static string? FindNameAtTime(string[] keys, float time) =>
        keys.LastOrDefault(key => Time(key) <= time) is { } key ? key[(key.IndexOf(':') + 1)..] : null;

    Matrix3x2[] ComputePose(List<Track> lines, float time)
    {
        var posed = new Matrix3x2[bones.Count];
        for (var i = 0; i < posed.Length; i++)
        {
            Vector2 Now(string field, Vector2 rest) => At(FindKeys(lines, bones[i].Name, field), time, rest);
            var (turn, move, scale) = (Now("turn", Vector2.Zero).X, Now("move", Vector2.Zero), Now("scale", Vector2.One));
            var (sin, cos) = MathF.SinCos(turn * (MathF.PI / 180));
            var own = new Matrix3x2(scale.X * cos, scale.X * sin, -scale.Y * sin, scale.Y * cos, 0, 0);
            own.Translation = bones[i].At + move - Vector2.Transform(bones[i].At, own);
            posed[i] = bones[i].Parent < 0 ? own : own * posed[bones[i].Parent];
        }
        return posed;
    }

    static Vector2 At(string[]? keys, float time, Vector2 rest)
    {
        if (keys == null)
            return rest;
        var times = Array.ConvertAll(keys, Time);
        var values = Array.ConvertAll(keys, Value);
        var next = Array.FindIndex(times, t => t > time);
        if (next <= 0)
            return next == 0 ? values[0] : values[^1];
        var length = times[next] - times[next - 1];
        var t = (time - times[next - 1]) / length;
        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * values[next - 1] + (t3 - 2 * t2 + t) * length * Slope(next - 1)
            + (3 * t2 - 2 * t3) * values[next] + (t3 - t2) * length * Slope(next);

        // Returns the slope of the animation curve at a keyframe, with the same formula as the engine.
        Vector2 Slope(int i)
        {
            var (last, isRing) = (times.Length - 1, values[0] == values[^1]);
            var before = i > 0 ? Rise(i - 1) : Rise(isRing ? last - 1 : 0);
            var after = i < last ? Rise(i) : Rise(isRing ? 0 : last - 1);
            return new(Mean(before.X, after.X), Mean(before.Y, after.Y));
        }

        Vector2 Rise(int from) => (values[from + 1] - values[from]) / (times[from + 1] - times[from]);

        static float Mean(float a, float b) => a * b <= 0 ? 0 : 2 * a * b / (a + b);
    }

    void DrawPart(SKCanvas canvas, SkeletonPart part, int bone, Matrix3x2[] posed, Picture picture, int step, uint dye, SKBlendMode blend)
    {
        var (bitmap, origin) = picture;
        using var filter = SKColorFilter.CreateBlendMode(new SKColor(dye | 0xFF000000), SKBlendMode.Modulate);
        if (!images.TryGetValue(picture, out var image))
        {
            // SKImage.FromBitmap copies the pixels, unless the bitmap is immutable.
            bitmap.SetImmutable();
            images.Add(picture, image = SKImage.FromBitmap(bitmap));
        }
        using var shader = image.ToShader(SKShaderTileMode.Decal, SKShaderTileMode.Decal, Scaling.Smooth);
        using var paint = new SKPaint { ColorFilter = filter, BlendMode = blend, Shader = shader };
        var net = MeshTextPattern().Match(part.Net);
        var (columns, rows) = net.Success ? (int.Parse(net.Groups[1].Value), int.Parse(net.Groups[2].Value)) : (1, 1);
        int[] pulling = net.Success ? [.. net.Groups[3].Value.Split(' ').Select(name => bones.FindIndex(b => b.Name == name))] : [bone];
        var (places, texture, corners) = (new SKPoint[(columns + 1) * (rows + 1)], new SKPoint[(columns + 1) * (rows + 1)], new List<ushort>());
        for (var row = 0; row <= rows; row++)
            for (var column = 0; column <= columns; column++)
            {
                var i = row * (columns + 1) + column;
                texture[i] = new(bitmap.Width * (float)column / columns, bitmap.Height * (float)row / rows);
                var at = new Vector2((texture[i].X - origin.X) * step, (origin.Y - texture[i].Y) * step);
                var bent = Deform(at, pulling, posed);
                places[i] = new(bent.X, -bent.Y);
                if (row < rows && column < columns)
                    corners.AddRange(
                    [
                        (ushort)i, (ushort)(i + 1), (ushort)(i + columns + 2),
                        (ushort)i, (ushort)(i + columns + 2), (ushort)(i + columns + 1),
                    ]);
            }
        using var vertices = SKVertices.CreateCopy(SKVertexMode.Triangles, places, texture, null, [.. corners]);
        canvas.DrawVertices(vertices, SKBlendMode.Dst, paint);
    }

    Vector2 Deform(Vector2 at, int[] pulling, Matrix3x2[] posed)
    {
        if (pulling.Length == 1)
            return Vector2.Transform(at, posed[pulling[0]]);
        var near = pulling.Select(index =>
        {
            var (from, to) = (bones[index].At, bones[index].Tip);
            var soft = MathF.Max(Vector2.DistanceSquared(from, to) / 16, 1);
            var along = Math.Clamp(Vector2.Dot(at - from, to - from) / MathF.Max(Vector2.DistanceSquared(from, to), 1e-6f), 0, 1);
            var far = Vector2.DistanceSquared(at, Vector2.Lerp(from, to, along));
            return (index, Weight: MathF.Pow(soft / (far + soft), 2));
        }).OrderByDescending(static pull => pull.Weight).Take(MaxBonesPerPoint).ToList();
        return near.Aggregate(Vector2.Zero, (sum, pull) => sum + Vector2.Transform(at, posed[pull.index]) * pull.Weight)
            / near.Sum(static pull => pull.Weight);
    }

    void ReadBones()
    {
        var open = new Stack<(int Indent, int Index)>();
        var lines = figure.BonesText.Split('\n').Select(static line => line.Replace("bone ", ""))
            .Where(static line => !line.StartsWith("sway")).ToList();
        var tips = new List<Vector2?>();
        foreach (var line in lines)
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var indent = line.Length - line.TrimStart().Length;
            while (open.TryPeek(out var last) && last.Indent >= indent)
                open.Pop();
            bones.Add(new(words[0], open.TryPeek(out var above) ? above.Index : -1, Place(words[1]), default));
            tips.Add(words.Length > 2 ? Place(words[2]) : null);
            open.Push((indent, bones.Count - 1));
        }
        for (var i = 0; i < bones.Count; i++)
        {
            var (bone, child) = (bones[i], bones.FindIndex(other => other.Parent == i));
            var end = child >= 0 ? bones[child].At : bone.Parent < 0 ? bone.At : 2 * bone.At - bones[bone.Parent].At;
            bones[i] = bone with { Tip = tips[i] ?? end };
        }

        static Vector2 Place(string word) => Value(":" + word[(word.IndexOf('=') + 1)..]);
    }

    List<Track> ReadTracks(string name)
    {
        var lines = figure.MotionsText.Split('\n').Select(static line => line.Trim())
            .SkipWhile(line => line != $"animation {name}").Skip(1)
            .TakeWhile(static line => !line.StartsWith("animation", StringComparison.Ordinal))
            .SelectMany(static line => FieldPattern().Matches(line).Select(field =>
                new Track(line.Split(' ')[0], field.Groups[1].Value, field.Groups[2].Value.Split(' ', StringSplitOptions.RemoveEmptyEntries))))
            .ToList();
        return lines.Count > 0 ? lines : throw new ArgumentException($"{figure.Name} has no motion {name}");
    }

    static float Time(string key) => float.Parse(key[..key.IndexOf(':')], CultureInfo.InvariantCulture);

    static Vector2 Value(string key)
    {
        var numbers = key[(key.IndexOf(':') + 1)..].Split(',');
        return new(float.Parse(numbers[0], CultureInfo.InvariantCulture), float.Parse(numbers[^1], CultureInfo.InvariantCulture));
    }

    [GeneratedRegex(@"(?<=^animation )\w+", RegexOptions.Multiline)]
    private static partial Regex MotionNamePattern();

    [GeneratedRegex(@"(\w+)=\[([^\]]*)\]")]
    private static partial Regex FieldPattern();

    [GeneratedRegex(@"columns=(\d+) rows=(\d+) bones=\[([^\]]*)\]")]
    private static partial Regex MeshTextPattern();
}
