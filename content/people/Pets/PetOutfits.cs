using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>A piece of clothing for pets. It fits every pet, because all necks, heads and backs have the same size.</summary>
/// <param name="Name">The name by which tables refer to the piece.</param>
/// <param name="CreateSlots">Creates the parts of the piece. The argument is true for the view from behind.</param>
sealed record PetOutfit(string Name, Func<bool, IEnumerable<Slot>> CreateSlots);

/// <summary>All clothes for pets.</summary>
// Standing and lying pets are seen from the side, so clothes on the back have separate pictures for these poses.
static class PetOutfits
{
    public static readonly IReadOnlyList<PetOutfit> All =
    [
        new("Neckerchief", static behind => [Neckerchief(0xF0798D, behind)]),
        new("FlowerWreath", FlowerWreath),
        new("Raincoat", static behind => PetRaincoat.Parts(0xFFCF4A, behind)),
        new("WizardHat", WizardHat),
        new("Wings", PetBackwear.Wings),
        new("Scarf", static behind => [Scarf(0x6FA8DC, 0xFFF6E8, behind)]),
        new("Bow", Bow),
        new("Backpack", static behind => PetBackwear.Backpack(0x5FB8A4, 0xF6C455, behind)),
    ];

    /// <summary>Creates the collar with a bell that pets wear by default.</summary>
    public static Slot Collar(uint color, bool behind = false)
    {
        var part = new Part();
        part.Band(.6f, FigureMaterial.Cloth.In(color), (-45, -119, 5.5f), (0, -102, 6.5f), (45, -119, 5.5f));
        if (!behind)
            part.Cushion(Curves.Oval(0, -91, 8.5f, 8.5f), .6f, FigureMaterial.Shiny.In(0xF8C64E)).Lift(12)
                .Crease(1.6f, 2, .8f, Curves.Open((-5, -89), (5, -89)));
        return new(Layer.Collar, Bone.Trunk, part.Render(), lift: 3);
    }

    public static Slot Neckerchief(uint color, bool behind = false)
    {
        var part = new Part();
        var cloth = FigureMaterial.Cloth.In(color);
        if (behind)
        {
            foreach (var side in new[] { -1, 1 })
                part.Cushion(Curves.Closed(
                    (0, -100), (side * 12, -104), (side * 30, -88), (side * 26, -74), (side * 26, -74), (side * 10, -84)), .5f, cloth).Lift(6);
            part.Band(.6f, cloth, (-48, -120, 7), (0, -102, 8), (48, -120, 7)).Lift(8).PrintPattern(ClothPatterns.Dots(0xFFFFFF, 15, 2.6f));
            part.Cushion(Curves.Oval(0, -99, 9, 8), .8f, cloth).Lift(16);
        }
        else
            part.Cushion(Curves.Mirrored((0, -70), (0, -70), (27, -91), (52, -112), (48, -126), (0, -114)), .6f, cloth)
                .Crease(2.4f, 2.4f, 2, Curves.Open((-8, -110), (-4, -84)), Curves.Open((18, -112), (9, -86)), Curves.Open((-24, -112), (-16, -94)))
                .PrintPattern(ClothPatterns.Dots(0xFFFFFF, 15, 2.6f));
        return Worn("kerchief", part, 5);
    }

    static Slot Scarf(uint color, uint stripe, bool behind)
    {
        var part = new Part();
        var wool = FigureMaterial.Felt.In(color);
        if (!behind)
        {
            // The end of the scarf points to the side. If it hung down, it would reach below the floor when the pet lies down.
            var end = part.Band(.55f, wool, (24, -100, 10), (52, -92, 12), (84, -96, 13))
                .PrintPattern((u, _) => u is > 56 and < 64 or > 72 and < 80 ? ClothPatterns.ToPrintColor(stripe) : default);
            for (var i = 0; i < 5; i++)
                end.Crease(1.8f, 1.6f, 1.2f, Curves.Open((36 + i * 11, -112), (39 + i * 11, -94), (36 + i * 11, -78)));
            for (var i = 0; i < 4; i++)
                part.Band(.8f, FigureMaterial.Felt.In(stripe), (94, -105 + i * 6.4f, 2.8f), (106, -107 + i * 7.4f, 2.4f));
        }
        var ring = part.Band(.75f, wool, (-54, -122, 11), (-30, -106, 13), (0, -100, 14), (30, -106, 13), (54, -122, 11)).Lift(10);
        Knit(ring, 9, (-60, -126), (60, -92));
        if (!behind)
            part.Cushion(Curves.Closed((10, -114), (30, -116), (36, -100), (28, -88), (12, -92)), .7f, wool).Lift(22);
        return Worn("kerchief", part, 6);

        static void Knit(FigurePiece piece, float apart, (float X, float Y) from, (float X, float Y) to)
        {
            for (var x = from.X; x <= to.X; x += apart)
                piece.Crease(1.8f, 1.6f, 1.2f, Curves.Open((x, from.Y - 6), (x + 3, (from.Y + to.Y) / 2), (x, to.Y + 6)));
        }
    }

    /// <summary>A wreath of daisies, roses and forget-me-nots.</summary>
    static IEnumerable<Slot> FlowerWreath(bool behind)
    {
        var part = new Part();
        static (float X, float Y) At(float along) => (along * 74, -234 + along * along * 24);
        for (var i = -7; i <= 7; i++)
        {
            var (x, y) = At(i / 7f);
            part.Cushion(Curves.Oval(x, y + (i & 1) * 7 - 3, 13, 6.5f, i * 8 + ((i & 1) == 0 ? 36 : -36)),
                .5f, FigureMaterial.Felt.In((i & 1) == 0 ? 0x7DBE6Eu : 0x67AB62)).Lift(14);
        }
        foreach (var (along, size, petal, heart) in new (float, float, uint, uint)[]
        {
            (-.94f, 10, 0xFFFFFF, 0xF6C044), (-.62f, 12, 0xF58FA6, 0xFFE08A), (-.30f, 10, 0xA9C6F5, 0xFFF3C4), (.02f, 14, 0xFFFFFF, 0xF6C044),
            (.35f, 10, 0xC9A9EE, 0xFFF3C4), (.66f, 12, 0xF58FA6, 0xFFE08A), (.95f, 10, 0xFFFFFF, 0xF6C044),
        })
        {
            var (x, y) = At(along);
            Trims.AddBlossom(part, x, y, size * 1.1f, petal, heart, 24);
        }
        yield return Worn("hat", part, 6);
    }

    /// <summary>A large wizard's hat with a bent tip.</summary>
    static IEnumerable<Slot> WizardHat(bool behind)
    {
        var part = new Part();
        var side = behind ? -1 : 1;
        var felt = FigureMaterial.Felt.In(0x7C66C8);
        (float, float) At(float x, float y) => (side * x, y);
        part.Cushion(Curves.Closed(
            At(-82, -214), At(-58, -230), At(0, -240), At(58, -232), At(84, -216), At(58, -203), At(0, -199), At(-58, -202)), .45f, felt).Lift(24);
        part.Cushion(Curves.Closed(
                At(-52, -220), At(-38, -262), At(-16, -306), At(14, -338), At(46, -346), At(62, -332),
                At(62, -332), At(44, -326), At(34, -304), At(44, -262), At(54, -220), At(0, -210)), .7f, felt).Lift(30)
            .Crease(4, 4, 4, Curves.Open(At(-18, -304), At(8, -298), At(32, -304)), Curves.Open(At(-34, -262), At(-6, -270)))
            .Paint(c =>
            {
                foreach (var (x, y, size) in new[] { (-24f, -252f, 9f), (22f, -262f, 7f), (0f, -290f, 6f), (16f, -322f, 5f), (34f, -238f, 4f) })
                    c.PaintPatch(Trims.Star(side * x, y, size), 0xFFD964, .3f);
            });
        part.Band(.4f, FigureMaterial.Felt.In(0xF6C455), (side * -54, -222, 7), (0, -212, 8), (side * 55, -222, 7)).Lift(50);
        part.Cushion(Curves.Closed((-9, -222), (9, -222), (10, -203), (-10, -203)), .3f, FigureMaterial.Shiny.In(0xFFE9A8)).Lift(58)
            .Without(Curves.Closed((-4, -217), (4, -217), (4, -208), (-4, -208)));
        yield return Worn("hat", part, 8);
    }

    static IEnumerable<Slot> Bow(bool behind)
    {
        var part = new Part();
        Trims.AddBow(part, behind ? -38 : 38, -234, 46, FigureMaterial.Cloth.In(0xF0637E), tails: false);
        yield return Worn("hat", part, 6);
    }

    /// <summary>Attaches a part to one of the skeleton's slots for clothes.</summary>
    /// <param name="place">The name of the slot, such as "hat".</param>
    public static Slot Worn(string place, Part part, float lift)
    {
        var (layer, bone) = place switch
        {
            "hat" => (Layer.Hat, Bone.Face),
            "kerchief" => (Layer.Collar, Bone.Trunk),
            "back" => (Layer.BackHair, Bone.Trunk),
            _ => (Layer.Cuff, Bone.Trunk),
        };
        return new(layer, bone, part.Render(), lift: lift) { Name = place };
    }
}
