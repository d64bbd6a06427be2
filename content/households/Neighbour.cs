using Casolet.Content.People;
using Casolet.Content.Things;

namespace Casolet.Content.Households;

/// <summary>A computer-controlled resident of the town. The same template and number always give the same neighbour.</summary>
public sealed class Neighbour
{
    const int NeighboursPerTemplate = 4;

    // For each new neighbour, move on by this many entries in the lists of faces, hair and colors.
    // If a step had a common divisor with the length of its list, the same entries would repeat too early.
    const int FaceStepPerNeighbour = 5, HairStepPerNeighbour = 7, SkinStepPerNeighbour = 7, DyeStepPerNeighbour = 5;

    static readonly (string Name, float Time)[] poses =
    [
        ("ani_Stand_Show", .75f), ("ani_Fashion001", 1.65f), ("ani_Stand_Idle", .4f), ("ani_Stand_Dance", .7f),
        ("ani_Stand_Task", .6f), ("ani_Fashion002", 3.02f), ("ani_Stand_Show", 1.75f), ("ani_Stand_Dance", .3f),
    ];

    // Bearded neighbours get short hair in the color of their beards, and trousers.
    static readonly string[] beards = ["Beard", "Moustache"], shortHair = ["Ruffled", "Parted", "Quiff", "Lamb"];
    static readonly string[] skirts = ["Pleats", "Tutu", "Corduroy", "Pinafore", "Meadow"];

    /// <summary>The position of the first dark color in <see cref="Wearables.SkinColors"/>. All colors after it are darker.</summary>
    const int FirstDarkSkin = 6;

    // Every neighbour wears one piece of each of these kinds.
    static readonly string[] feet = ["Socks", "Shoes"];

    readonly NeighbourTemplate template;
    readonly int number, variant;

    Neighbour(NeighbourTemplate template, int number)
    {
        (this.template, this.number, variant) = (template, number, number % NeighboursPerTemplate);
        Name = $"neighbour-{template.Occupation.ToLowerInvariant()}-{variant + 1}";
        Rooms = Furnish();
        Skin = (number * SkinStepPerNeighbour + number / Wearables.SkinColors.Count) % Wearables.SkinColors.Count;
        Clothes = Dress();
    }

    public static IReadOnlyList<Neighbour> All { get; } =
    [
        .. NeighbourTemplate.All.SelectMany((template, place) => Enumerable.Range(place * NeighboursPerTemplate, NeighboursPerTemplate)
            .Select(number => new Neighbour(template, number))),
    ];

    public string Name { get; }

    /// <summary>The rooms of the neighbour's home that are unlocked, in the order of their numbers.</summary>
    public IReadOnlyList<RoomPlan> Rooms { get; }

    /// <summary>The skin color, as an index in <see cref="Wearables.SkinColors"/>.</summary>
    public int Skin { get; }

    /// <summary>The clothes that the neighbour wears. The dye is null for clothes in their default color.</summary>
    public IReadOnlyList<(Wearable Piece, uint? Dye)> Clothes { get; }

    /// <summary>The name of the background in the neighbour's portrait. Players can choose the same backgrounds on the dress-up page.</summary>
    public string PortraitBackground => template.PortraitBackgrounds[variant % template.PortraitBackgrounds.Count];

    /// <summary>The pose in the neighbour's portrait: the name of an animation, and a time in it, in seconds.</summary>
    public (string Motion, float Time) Pose => poses[(number + number / poses.Length) % poses.Length];

    List<RoomPlan> Furnish()
    {
        int[] open = [2, 1, 3, 4];
        var dice = new Random(number);
        return [.. Enumerable.Range(0, Math.Min(open[variant], template.Rooms.Count)).Select(room =>
        {
            var plan = template.Rooms[(variant + room) % template.Rooms.Count];
            var own = new Furnisher(plan);
            own.Swap(dice, template.FavoriteItems);
            if (variant > 0)
                own.Paper(dice);
            // Several trades share a plan. Mirror every second room, so that it doesn't look like a copy.
            if ((NeighbourTemplate.All.TakeWhile(other => other != template).Count(other => other.Rooms.Contains(plan)) + room) % 2 == 1)
                own.Mirror();
            own.ClearEntrance();
            foreach (var loved in room == 0 ? template.FavoriteItems : [])
                if (!own.Put(loved, dice))
                    throw template.CreateError($"{plan.Name} has no free space for {loved.Name}");
            return own.HasSpaceForTwoPeople ? own.Room : throw template.CreateError($"there is no free space for two people in {plan.Name}");
        })];
    }

    List<(Wearable, uint?)> Dress()
    {
        var worn = new List<Wearable>();
        var extra = Pick(template.Accessories, variant);
        var isBearded = beards.Contains(extra.Name);
        // Each neighbour wears either a dress, or a top with trousers or a skirt.
        var body = Pick(template.Clothes.Where(piece => piece.Kind == "Top" || piece.Kind == "Dress" && !isBearded), variant);
        worn.Add(body);
        if (body.Kind == "Top")
            worn.Add(Pick(template.Clothes.Where(piece => piece.Kind == "Bottom" && !(isBearded && skirts.Contains(piece.Name))), variant));
        worn.AddRange(feet.Select(kind => Pick(template.Clothes.Where(piece => piece.Kind == kind), variant)));
        worn.Add(Chosen(
            Wearables.All.Where(piece => piece.Kind == "Hairdo" && (!isBearded || shortHair.Contains(piece.Name))), HairStepPerNeighbour));
        worn.Add(Chosen(Wearables.All.Where(static piece => piece.Kind == "Face"), FaceStepPerNeighbour));
        worn.Add(extra);
        // Moustaches can't be dyed: they are always dark. A brown beard would be hardly visible on dark skin.
        var beardColor = extra.Name == "Moustache" || Skin >= FirstDarkSkin ? 0x3C2A2Eu : 0x8E5636;
        return [.. worn.Select((piece, place) => (piece, HasBeardColor(piece) ? beardColor : GetDye(piece, place)))];

        bool HasBeardColor(Wearable piece) => isBearded && (piece.Kind == "Hairdo" || piece.Name == "Beard");
    }

    Wearable Pick(IEnumerable<Wearable> pieces, int place) => pieces.ToList() is { Count: > 0 } list
        ? list[place % list.Count]
        : throw template.CreateError("\"wears\" needs a top, a bottom (trousers if bearded), socks and shoes, and \"with\" needs a piece");

    Wearable Chosen(IEnumerable<Wearable> pieces, int step)
    {
        var all = pieces.ToList();
        return all[(number * step + number / all.Count) % all.Count];
    }

    uint? GetDye(Wearable piece, int place) => piece.Kind switch
    {
        "Hairdo" => number % 3 == 0
            ? null
            : Wearables.HairDyes[(number * DyeStepPerNeighbour + number / Wearables.HairDyes.Count) % Wearables.HairDyes.Count],
        "Dress" or "Top" or "Bottom" when variant > 0 => template.Colors[(variant + place) % template.Colors.Count],
        _ => null,
    };
}
