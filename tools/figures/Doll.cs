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

    /// <summary>What colors the white parts of the sprite.</summary>
    public uint Tint { get; private init; } = 0xFFFFFF;

    /// <summary>How far it stands off what it covers.</summary>
    public float Lift { get; init; }

    /// <summary>Where its shadow begins, when it grows out of another part above.</summary>
    public float? ShadowFrom { get; init; }

    /// <summary>What the game calls its place, where layer and bone don't say it.</summary>
    public string? Name { get; init; }

    /// <summary>What else its place can show: closed eyes, a hand that waves.</summary>
    public IReadOnlyList<(string Name, Slot Slot)> Looks { get; init; } = [];

    public Slot(Layer layer, Bone bone, Sprite sprite, uint tint = 0xFFFFFF, float lift = 5, uint shine = 0xFFFFFF)
        : this(layer, bone, canvas => sprite.Draw(canvas, new SKColor(tint | 0xFF000000), new SKColor(shine | 0xFF000000)))
        => (Sprite, Tint, Lift) = (sprite, tint, lift);

    /// <summary>The soft shadow that it throws on what lies behind it.</summary>
    public void Shade(SKCanvas canvas, SKBlendMode blend)
    {
        if (Sprite == null || Lift <= 0)
            return;
        if (ShadowFrom is not { } from)
        {
            Sprite.Shade(canvas, Lift, blend);
            return;
        }
        using var layer = new SKPaint { BlendMode = blend };
        using var fade = new SKPaint
        {
            BlendMode = SKBlendMode.DstIn,
            Shader = SKShader.CreateLinearGradient(new(0, from), new(0, from + 40), [SKColors.Transparent, SKColors.Black], SKShaderTileMode.Clamp),
        };
        canvas.SaveLayer(layer);
        Sprite.Shade(canvas, Lift, SKBlendMode.SrcOver);
        canvas.DrawPaint(fade);
        canvas.Restore();
    }
}

/// <summary>Puts a figure together: every part is drawn in the rest pose, feet at (0, 0), and turned by its bones.</summary>
sealed class Doll
{
    static readonly Dictionary<Bone, (Bone? Parent, float X, float Y)> joints = new()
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

    // Shine can be brighter than the cover of an edge allows; a pass through unmultiplied colors cuts that off.
    static readonly SKColorFilter clamp = SKColorFilter.CreateColorMatrix(
    [
        .9999f, 0, 0, 0, 0,
        0, .9999f, 0, 0, 0,
        0, 0, .9999f, 0, 0,
        0, 0, 0, 1, 0,
    ]);

    public void Draw(SKCanvas canvas)
    {
        // On a layer of its own, so that the parts' shadows fall on the figure only.
        using var layer = new SKPaint { ColorFilter = clamp };
        canvas.SaveLayer(layer);
        foreach (var slot in Slots.OrderBy(LayerOf))
        {
            canvas.Save();
            Follow(canvas, slot.Bone);
            slot.Shade(canvas, SKBlendMode.SrcATop);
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
        var (parent, x, y) = joints[bone];
        if (parent is { } above)
            Follow(canvas, above);
        if (Pose.TryGetValue(bone, out var angle))
            canvas.RotateDegrees(angle, x, y);
    }
}
