using SkiaSharp;

namespace Casolet.Figures;

/// <summary>The bones, named for the viewer's left and right. The last ones are those of pets.</summary>
enum Bone
{
    Hips, Chest, Head, ArmL, ArmR, ForearmL, ForearmR, HandL, HandR, LegL, LegR, ShinL, ShinR, FootL, FootR, Skirt,
    Trunk, Face, EarL, EarR, Tail, PawL, PawR,
}

/// <summary>What lies over what, from back to front.</summary>
enum Layer
{
    BackHair, Tail, Inside, Leg, Sock, Shoe, Torso, Trousers, Skirt, Bodice, Apron, Paw, Arm, Forearm, Hand, Sleeve, Cuff, Collar,
    BackEar, Head, Face, Beard, Fringe, Ear, Brows, Glasses, Hat, FrontArm, FrontForearm, FrontHand, FrontSleeve, FrontCuff,
}

/// <summary>A sprite or a piece of vector art on a bone.</summary>
sealed record Slot(Layer Layer, Bone Bone, Action<SKCanvas> Paint)
{
    public Sprite? Sprite { get; private init; }

    /// <summary>How far it stands off what it covers.</summary>
    public float Lift { get; private init; }

    /// <summary>The same with closed eyes, where it has any.</summary>
    public Action<SKCanvas>? Asleep { get; init; }

    public Slot(Layer layer, Bone bone, Sprite sprite, uint tint = 0xFFFFFF, float lift = 5, uint shine = 0xFFFFFF)
        : this(layer, bone, canvas => sprite.Draw(canvas, new SKColor(tint | 0xFF000000), new SKColor(shine | 0xFF000000)))
        => (Sprite, Lift) = (sprite, lift);
}

/// <summary>Puts a figure together: every part is drawn in the rest pose, feet at (0, 0), and turned by its bones.</summary>
sealed class Doll
{
    internal static readonly Dictionary<Bone, (Bone? Parent, float X, float Y)> Joints = new()
    {
        [Bone.Hips] = (null, 0, -350),
        [Bone.Chest] = (Bone.Hips, 0, -400),
        [Bone.Head] = (Bone.Chest, 0, -524),
        [Bone.Skirt] = (Bone.Hips, 0, -405),
        [Bone.ArmL] = (Bone.Chest, -52, -490),
        [Bone.ForearmL] = (Bone.ArmL, -52, -402),
        [Bone.HandL] = (Bone.ForearmL, -52, -326),
        [Bone.ArmR] = (Bone.Chest, 52, -490),
        [Bone.ForearmR] = (Bone.ArmR, 52, -402),
        [Bone.HandR] = (Bone.ForearmR, 52, -326),
        [Bone.LegL] = (Bone.Hips, -27, -318),
        [Bone.ShinL] = (Bone.LegL, -27, -174),
        [Bone.FootL] = (Bone.ShinL, -27, -34),
        [Bone.LegR] = (Bone.Hips, 27, -318),
        [Bone.ShinR] = (Bone.LegR, 27, -174),
        [Bone.FootR] = (Bone.ShinR, 27, -34),
        [Bone.Trunk] = (null, 0, 0),
        [Bone.Face] = (Bone.Trunk, 0, -118),
        [Bone.EarL] = (Bone.Face, -46, -208),
        [Bone.EarR] = (Bone.Face, 46, -208),
        [Bone.Tail] = (Bone.Trunk, 40, -22),
        [Bone.PawL] = (Bone.Trunk, -20, -84),
        [Bone.PawR] = (Bone.Trunk, 20, -84),
    };

    /// <summary>Where the middle between the eyes lies.</summary>
    public const float EyeLine = -646;

    public required IReadOnlyList<Slot> Slots { get; init; }
    public IReadOnlyDictionary<Bone, float> Pose { get; init; } = new Dictionary<Bone, float>();

    /// <summary>Arms held up before the hair.</summary>
    public IReadOnlySet<Bone> Raised { get; init; } = new HashSet<Bone>();

    static readonly SKColor Shadow = new(0x4A8E3A42);

    // Shine can be brighter than the cover of an edge allows; a pass through unmultiplied colours cuts that off.
    static readonly SKColorFilter Clamp = SKColorFilter.CreateColorMatrix([.9999f, 0, 0, 0, 0, 0, .9999f, 0, 0, 0, 0, 0, .9999f, 0, 0, 0, 0, 0, 1, 0]);

    public void Draw(SKCanvas canvas)
    {
        // On a layer of its own, so that the parts' shadows fall on the figure only.
        using var layer = new SKPaint { ColorFilter = Clamp };
        canvas.SaveLayer(layer);
        foreach (var slot in Slots.OrderBy(LayerOf))
        {
            canvas.Save();
            Follow(canvas, slot.Bone);
            if (slot.Lift > 0)
                slot.Sprite?.Shade(canvas, slot.Lift * .35f, slot.Lift, slot.Lift * .75f, Shadow);
            slot.Paint(canvas);
            canvas.Restore();
        }
        canvas.Restore();
    }

    Layer LayerOf(Slot slot) => !Raised.Contains(slot.Bone) ? slot.Layer : slot.Layer switch
    {
        Layer.Arm => Layer.FrontArm,
        Layer.Forearm => Layer.FrontForearm,
        Layer.Hand => Layer.FrontHand,
        Layer.Sleeve => Layer.FrontSleeve,
        Layer.Cuff => Layer.FrontCuff,
        var layer => layer,
    };

    void Follow(SKCanvas canvas, Bone bone)
    {
        var (parent, x, y) = Joints[bone];
        if (parent is { } above)
            Follow(canvas, above);
        if (Pose.TryGetValue(bone, out var angle))
            canvas.RotateDegrees(angle, x, y);
    }
}
