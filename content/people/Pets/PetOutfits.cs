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

    /// <summary>Creates a neckerchief that is tied at the throat. Its corner hangs over the back.</summary>
    public static Slot Neckerchief(uint color, bool behind = false)
    {
        var part = new Part();
        var cloth = FigureMaterial.Cloth.In(color);
        var dots = ClothPatterns.Dots(0xFFFFFF, 15, 2.6f);
        if (behind)
            part.Cushion(Curves.Mirrored((0, -70), (0, -70), (27, -91), (52, -112), (48, -126), (0, -114)), .6f, cloth)
                .Crease(2.4f, 2.4f, 2, Curves.Open((-8, -110), (-4, -84)), Curves.Open((18, -112), (9, -86)), Curves.Open((-24, -112), (-16, -94)))
                .PrintPattern(dots);
        else
        {
            AddInside(part, cloth, 7);
            foreach (var side in new[] { -1, 1 })
                part.Cushion(Curves.Closed(
                    (0, -100), (side * 14, -106), (side * 36, -92), (side * 44, -70), (side * 44, -70), (side * 14, -82)), .5f, cloth)
                    .Lift(12).PrintPattern(dots);
            part.Band(.6f, cloth, (-48, -122, 8), (0, -104, 10), (48, -122, 8)).Lift(8).PrintPattern(dots);
            part.Cushion(Curves.Oval(0, -99, 11, 10), .8f, cloth).Lift(20);
        }
        return Worn("kerchief", part, 5);
    }

    static Slot Scarf(uint color, uint stripe, bool behind)
    {
        var part = new Part();
        var wool = FigureMaterial.Felt.In(color);
        if (!behind)
        {
            AddInside(part, wool, 11);
            // Both ends point to the sides. If they hung down, they would reach below the floor when the pet lies down.
            foreach (var side in new[] { -1, 1 })
            {
                (float, float) At(float along, float across) => (side * (along * .93f - across * .37f), -101 + along * .37f + across * .93f);
                for (var i = -2; i <= 2; i++)
                    part.Band(.8f, FigureMaterial.Felt.In(stripe), Strand(At(46, i * 5)), Strand(At(55, i * 5.4f))).Lift(12);
                part.Cushion(Curves.Closed(At(0, -8), At(0, -8), At(48, -12), At(48, -12), At(48, 12), At(48, 12), At(0, 8), At(0, 8)), .5f, wool)
                    .PrintPattern((x, y) => side * x * .93f + (y + 101) * .37f is > 23 and < 30 or > 36 and < 43
                        ? ClothPatterns.ToPrintColor(stripe) : default)
                    .Lift(16).Knitted();
            }
        }
        part.Band(.75f, wool, (-54, -122, 11), (-30, -106, 13), (0, -100, 14), (30, -106, 13), (54, -122, 11)).Lift(10).Knitted();
        if (!behind)
            part.Cushion(Curves.Oval(0, -98, 15, 15), .7f, wool).Lift(26);
        return Worn("kerchief", part, 6);

        static (float, float, float) Strand((float X, float Y) at) => (at.X, at.Y, 2.6f);
    }

    /// <summary>Adds the inside of a scarf, behind the neck. It is only visible while nobody wears the scarf.</summary>
    static void AddInside(Part part, FigureMaterial cloth, float width) =>
        part.Band(.3f, cloth with { Color = cloth.Color * .8f }, (-46, -124, width), (0, -142, width), (46, -124, width));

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
