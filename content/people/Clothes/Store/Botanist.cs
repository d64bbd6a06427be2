using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>A botanist's outfit, sold in the style store.</summary>
static class Botanist
{
    const float Y = FigureModel.EyeLine;

    static readonly FigureMaterial
        hide = FigureMaterial.Leather.In(0x9A6244), gold = FigureMaterial.Shiny.In(0xF3C65B),
        green = FigureMaterial.Felt.In(0x6DB36B), lightGreen = FigureMaterial.Felt.In(0x9CCB78);

    /// <summary>A jacket for collecting plants, with a specimen box.</summary>
    public static IEnumerable<Slot> FieldJacket(bool behind)
    {
        const uint thread = 0xFFF3D8;
        var linen = FigureMaterial.Cloth.In(0xE2BE8C);
        foreach (var slot in Bottoms.CreateTrousers(new() { Cloth = linen, End = -198, KneeHalfWidth = 32, HasTurnUps = true, ThreadColor = thread }))
            yield return slot;
        var part = new Part();
        part.Cushion(Tailor.GetLooseTopOutline(behind, 1.05f, -326, 10), .8f, FigureMaterial.Cloth).AddFolds()
            .Stitch(Curves.Open((-70, -337), (0, -330), (70, -337)), thread, 4, 3.5f, 1.3f);
        part.Band(.4f, hide, (-58, -399, 6), (0, -393, 6.5f), (58, -399, 6)).Lift(42);
        if (behind)
        {
            // A box for collected plants, with a strap
            part.Band(.4f, hide, (42, -506, 4.4f), (6, -452, 4.4f), (-26, -398, 4.4f)).Lift(56);
            part.Band(.9f, FigureMaterial.Shiny.In(0x57A184) with { Gloss = .4f }, (-36, -384, 24), (0, -380, 25), (36, -384, 24)).Lift(60);
            foreach (var side in new[] { -1, 1 })
                part.Band(.5f, gold, (side * 34, -406, 2.4f), (side * 36, -382, 2.4f), (side * 34, -360, 2.4f)).Lift(88);
            Trims.AddBlossom(part, 0, -381, 16, 0xFFFBF2, 0xF9CB62, 94);
        }
        else
        {
            part.Band(.3f, FigureMaterial.Cloth, (0, -486, 7), (0, -400, 7), (0, -334, 7)).Drape(1.4f);
            for (var i = 0; i < 5; i++)
                if (i != 3)
                    Trims.Button(part, 0, -464 + i * 25, 4, hide);
            part.Cushion(Curves.Closed((-9, -404), (9, -404), (9, -386), (-9, -386)), .4f, gold).Lift(56);
            // Plants that the botanist has collected
            AddSprig(part, 30, -446, 34, 4);
            AddSprig(part, 40, -446, 25, 22);
            Trims.AddBlossom(part, 21, -460, 10, 0xF7A3B4, 0xF9CB62, 74);
            foreach (var side in new[] { -1, 1 })
            {
                Tailor.Pocket(part, side * 32, -448, 15, 28, FigureMaterial.Cloth, thread, 48);
                Tailor.Pocket(part, side * 37, -376, 20, 36, FigureMaterial.Cloth, thread, 44);
            }
            part.Band(.8f, FigureMaterial.Leather.In(0xE8B078), (35, -402, 4.6f), (36, -380, 4)).Lift(38);
            part.Band(.4f, hide, (-42, -504, 4), (-6, -452, 4), (50, -404, 4)).Lift(62);
        }
        yield return new(Layer.Bodice, Bone.Chest, part.Render(), lift: 5);
        foreach (var slot in Tailor.Sleeves(SleeveLength.RolledUp, FigureMaterial.Cloth, wide: 1.08f, cuff: FigureMaterial.Cloth.In(0xFFF6E4)))
            yield return slot;
        var collar = new Part();
        Tailor.AddShirtCollar(collar, FigureMaterial.Cloth, behind, thread);
        if (!behind)
        {
            // A magnifying glass on a cord
            foreach (var side in new[] { -1, 1 })
                collar.Band(.7f, hide, (side * 16, -486, 1.8f), (side * 10, -464, 1.8f), (side * 1, -447, 1.8f)).Lift(46);
            collar.Cushion(Curves.Oval(0, -432, 14, 14), .2f, FigureMaterial.Shiny.In(0xD4F0F0)).Lift(40);
            collar.Cushion(Curves.Oval(0, -432, 16, 16).Op(Curves.Oval(0, -432, 11, 11), SKPathOp.Difference), .9f, gold).Lift(46);
        }
        yield return new(Layer.Collar, Bone.Chest, collar.Render(), lift: 3);
    }

    // Adds a stalk with pairs of leaves.
    static void AddSprig(Part part, float x, float y, float high, float turn)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
        (float X, float Y) At(float up, float across) => (x + sin * up + cos * across, y - cos * up + sin * across);
        part.Band(.7f, green, (x, y, 1.8f), (At(high, 0).X, At(high, 0).Y, 1.4f)).Lift(62);
        for (var i = 1; i <= 3; i++)
            foreach (var side in new[] { -1, 1 })
                part.Cushion(
                    Curves.Oval(At(high * i / 3, side * 5.4f).X, At(high * i / 3, side * 5.4f).Y, 6.6f - i * .5f, 3.4f, turn - side * 38),
                    .5f, i == 3 ? FigureMaterial.Felt.In(0xCBE39A) : FigureMaterial.Felt.In(0x4F9A5C)).Lift(64 + i);
    }

    /// <summary>A hat that looks like a flowerpot with a plant.</summary>
    public static IEnumerable<Slot> Flowerpot(bool behind)
    {
        var part = new Part();
        var way = behind ? -1 : 1;
        float X(float x) => way * x;
        float low = behind ? 36 : 0;
        var clay = FigureMaterial.Felt.In(0xDE8A5F) with { Fuzz = .06f };
        foreach (var (fromX, toX, toY, size) in new[] { (-6f, -54f, -322f, 38f), (4f, 46f, -334f, 42f), (0f, -6f, -368f, 34f) })
        {
            part.Band(.8f, green, (X(fromX), Y - 236, 5), (X((fromX + toX) * .4f), Y - 284, 4.6f), (X(toX), Y + toY, 4)).Lift(60);
            var lean = toX * .9f;
            var leaf = Curves.Closed(
                (0, size), (0, size), (-size * .62f, size * .2f), (-size * .5f, -size * .5f),
                (0, -size), (0, -size), (size * .5f, -size * .5f), (size * .62f, size * .2f));
            leaf.Transform(SKMatrix.CreateRotationDegrees(way * lean).PostConcat(SKMatrix.CreateTranslation(X(toX), Y + toY)));
            var vein = Curves.Open((0, size * .9f), (0, -size * .7f));
            vein.Transform(SKMatrix.CreateRotationDegrees(way * lean).PostConcat(SKMatrix.CreateTranslation(X(toX), Y + toY)));
            part.Cushion(leaf, .4f, toX < -20 ? lightGreen : green).Lift(66).Crease(2.6f, 3, 1.8f, vein);
        }
        part.Cushion(Curves.Mirrored(
            (0, Y - 262), (112, Y - 258), (124, Y - 246), (148, Y - 190),
            (162, Y - 120), (90, Y - 104 + low), (0, Y - 98 + low)), .75f, clay).Lift(56);
        part.Cushion(Curves.Mirrored(
            (0, Y - 158 + low), (90, Y - 161 + low * .8f), (166, Y - 170 + low * .3f), (180, Y - 154 + low * .3f),
            (180, Y - 106 + low * .3f), (168, Y - 90 + low * .3f), (90, Y - 92 + low * .8f), (0, Y - 96 + low)), .7f, clay).Lift(104);
        if (!behind)
        {
            part.Cushion(Curves.Closed(
                (-38, Y - 232), (-38, Y - 232), (38, Y - 232), (38, Y - 232), (36, Y - 182),
                (36, Y - 182), (-36, Y - 182), (-36, Y - 182)), .15f, FigureMaterial.Felt.In(0xFFF6E4)).Lift(144);
            part.Cushion(Trims.Heart(0, Y - 207, 15), .4f, FigureMaterial.Felt.In(0xE9705F)).Lift(154);
        }
        // A ladybird on the edge of the flowerpot
        part.Cushion(Curves.Oval(X(104), Y - 136 + low * .7f, 15, 12, way * 12), .8f, FigureMaterial.Shiny.In(0xE4483F)).Lift(156)
            .Crease(2, 2, 1, Curves.Open((X(104), Y - 148 + low * .7f), (X(103), Y - 124 + low * .7f)))
            .PrintPattern(ClothPatterns.Dots(0x4A2C2A, 10, 2.4f));
        part.Cushion(Curves.Oval(X(89), Y - 139 + low * .7f, 6, 7), .8f, FigureMaterial.Shiny.In(0x4A2C2A)).Lift(156);
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 10);
    }

    public static IEnumerable<Slot> LeafGlasses(bool behind) => GlassesAndStickers.Frame(behind,
        Curves.Closed(
            (-42, 22), (-42, 22), (-40, -12), (-12, -36), (24, -40), (54, -54), (54, -54), (52, -14), (38, 20), (8, 38), (-22, 36)),
        8, FigureMaterial.Shiny.In(0x5FA862) with { Gloss = .4f }, 0x30D8F0A8, 0x7088C878, more: static part =>
    {
        foreach (var side in new[] { -1, 1 })
            part.Cushion(Curves.Oval(side * 122, Y - 40, 9, 5, side * -40), .5f, lightGreen).Lift(12);
        part.Cushion(Curves.Oval(0, Y - 2, 6, 6), .8f, FigureMaterial.Shiny.In(0xE4483F)).Lift(18);
    });

    /// <summary>Knee socks with ivy.</summary>
    public static IEnumerable<Slot> Ivy(bool behind) => SocksAndTights.Knitted(-158, ribbed: false, print: static (u, v) =>
    {
        var x = u - MathF.Sign(u) * 27.5f;
        float Stem(float at) => 7 * MathF.Sin(at * .075f);
        var step = MathF.Floor(v / 17);
        float way = step % 2 == 0 ? 1 : -1, middle = (step + .5f) * 17, dx = (x - Stem(middle)) * way - 8, dy = v - middle + dx * .5f;
        // An ivy leaf is broad at the stalk and pointed at the other end.
        if (MathF.Abs(dx) < 7 && MathF.Abs(dy) < 5.4f * MathF.Sqrt(MathF.Max(0, (7 - dx) / 14)))
            return ClothPatterns.ToPrintColor(MathF.Abs(dy) < .8f ? 0xBFE0A0u : way > 0 ? 0x6DB36Bu : 0x86C27Au);
        return MathF.Abs(x - Stem(v)) < 1.3f ? ClothPatterns.ToPrintColor(0x5A9A58) : default;
    }, rim: static (part, side) =>
    {
        SocksAndTights.Cuff(part, side, -158, FigureMaterial.Felt, 13);
        foreach (var turn in new[] { -1, 1 })
            part.Cushion(Curves.Closed(
                (side * 27.5f, -144), (side * 27.5f, -144), (side * 27.5f + turn * 8, -154), (side * 27.5f + turn * 20, -150),
                (side * 27.5f + turn * 20, -150), (side * 27.5f + turn * 12, -139)), .4f, turn < 0 ? green : lightGreen).Lift(32);
        part.Cushion(Curves.Oval(side * 27.5f, -145, 4, 4), .9f, FigureMaterial.Shiny.In(0xE4576A)).Lift(40);
    });
}
