using SkiaSharp;

namespace Casolet.Figures;

/// <summary>The bones of a figure. Left and right are as seen by the viewer. The second line contains the bones of pets.</summary>
enum Bone
{
    Hips, Chest, Head, ArmL, ArmR, ForearmL, ForearmR, HandL, HandR, LegL, LegR, ShinL, ShinR, FootL, FootR, Skirt,
    Trunk, Face, EarL, EarR, Tail, PawL, PawR,
}

/// <summary>The parts of a figure in drawing order, from back to front.</summary>
enum Layer
{
    BackHair, Tail, Inside, Leg, Sock, Shoe, Torso, Trousers, Skirt, Bodice, Apron, Paw, Arm, Forearm, Hand, Sleeve, Cuff, Collar,
    BackEar, Head, Face, Beard, Fringe, Ear, Brows, Glasses, Hat, FrontArm, FrontForearm, FrontHand, FrontSleeve, FrontCuff,
}

/// <summary>A part of a figure: a sprite or a vector drawing that is attached to a bone.</summary>
sealed record Slot(Layer Layer, Bone Bone, Action<SKCanvas> Paint)
{
    public Sprite? Sprite { get; private init; }

    /// <summary>The color of the sprite's white areas, as 0xRRGGBB.</summary>
    public uint Tint { get; private init; } = 0xFFFFFF;

    /// <summary>Distance to the parts behind this one. It determines the size of the shadow; 0 means no shadow.</summary>
    public float Lift { get; init; }

    /// <summary>The shadow is only visible below this y coordinate. Null to draw the whole shadow.</summary>
    public float? ShadowFadeStartY { get; init; }

    /// <summary>The place on the skeleton for this image. Null to choose the place by layer and bone.</summary>
    public string? Name { get; init; }

    /// <summary>Other looks of this part, such as closed eyes or a waving hand.</summary>
    public IReadOnlyList<(string Name, Slot Slot)> AlternativeLooks { get; init; } = [];

    public Slot(Layer layer, Bone bone, Sprite sprite, uint tint = 0xFFFFFF, float lift = 5, uint shine = 0xFFFFFF)
        : this(layer, bone, canvas => sprite.Draw(canvas, new SKColor(tint | 0xFF000000), new SKColor(shine | 0xFF000000)))
        => (Sprite, Tint, Lift) = (sprite, tint, lift);

    /// <summary>Draws the soft shadow that this part casts on the parts behind it.</summary>
    public void DrawShadow(SKCanvas canvas, SKBlendMode blend)
    {
        if (Sprite == null || Lift <= 0)
            return;
        if (ShadowFadeStartY is not { } from)
        {
            Sprite.DrawShadow(canvas, Lift, blend);
            return;
        }
        using var layer = new SKPaint { BlendMode = blend };
        using var fade = new SKPaint
        {
            BlendMode = SKBlendMode.DstIn,
            Shader = SKShader.CreateLinearGradient(new(0, from), new(0, from + 40), [SKColors.Transparent, SKColors.Black], SKShaderTileMode.Clamp),
        };
        canvas.SaveLayer(layer);
        Sprite.DrawShadow(canvas, Lift, SKBlendMode.SrcOver);
        canvas.DrawPaint(fade);
        canvas.Restore();
    }
}

/// <summary>Draws a figure from its parts. Each part is modeled in the rest pose with the feet at (0, 0), and rotates with its bone.</summary>
sealed class FigureModel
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

    /// <summary>The y coordinate of the eyes. The feet are at 0, and the y axis points down.</summary>
    public const float EyeLine = -646;

    public required IReadOnlyList<Slot> Slots { get; init; }
    public IReadOnlyDictionary<Bone, float> Pose { get; init; } = new Dictionary<Bone, float>();

    /// <summary>The bones of raised arms. Parts on these bones are drawn in front of the hair.</summary>
    public IReadOnlySet<Bone> Raised { get; init; } = new HashSet<Bone>();

    // Any color matrix limits the color channels to the alpha value, as premultiplied images require. This one has no other effect.
    static readonly SKColorFilter clamp = SKColorFilter.CreateColorMatrix(
    [
        .9999f, 0, 0, 0, 0,
        0, .9999f, 0, 0, 0,
        0, 0, .9999f, 0, 0,
        0, 0, 0, 1, 0,
    ]);

    public void Draw(SKCanvas canvas)
    {
        // Draw on a new layer, so that shadows fall on the figure but not on the background.
        using var layer = new SKPaint { ColorFilter = clamp };
        canvas.SaveLayer(layer);
        foreach (var slot in Slots.OrderBy(LayerOf))
        {
            canvas.Save();
            Follow(canvas, slot.Bone);
            slot.DrawShadow(canvas, SKBlendMode.SrcATop);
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
