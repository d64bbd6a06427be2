using System.Numerics;

namespace Casolet.Engine;

/// <summary>The pictures of one part, which lie on each other. What trim, shine and shadow do, <see cref="Attachment"/> says.</summary>
public readonly record struct Layers(Sprite? Picture, Sprite? Trim = null, Sprite? Shine = null, Sprite? Shadow = null);

/// <summary>A picture on a figure: stiff on its slot's bone, or bent by several.</summary>
public sealed class Attachment
{
    /// <summary>Shadows are so soft that a quarter of the pixels a side will do.</summary>
    public const int ShadowStep = 4;

    Bend? bend;

    public required string Name { get; init; }

    /// <summary>The middle of the full picture on the resting figure.</summary>
    public Vector2 At { get; init; }

    public float Turn { get; init; }

    /// <summary>Of the full picture, with its empty rims.</summary>
    public Vector2 Size { get; private init; }

    public Sprite? Sprite { get; private init; }

    /// <summary>Lies on it, as large, and keeps its colors whatever dyes the slot: what is sewn on.</summary>
    public Sprite? Trim { get; internal set; }

    /// <summary>The same for light on it, which takes a part of the slot's color.</summary>
    public Sprite? Shine { get; internal set; }

    /// <summary>Falls on what is drawn of the figure before it, and never beside that.</summary>
    public Attachment? Shadow { get; internal set; }

    /// <summary>None is the one of the renderer.</summary>
    public Material? Material { get; set; }

    /// <summary>Follows several bones.</summary>
    public bool IsBent => BendData != null;

    internal BendData? BendData { get; private init; }

    /// <summary>Where the kept part of the picture lies on the resting figure, before it is turned.</summary>
    internal Rect Area { get; private init; }

    internal Matrix3x2 Place { get; private init; } = Matrix3x2.Identity;

    internal Bend? Bend => BendData == null ? null : bend ??= new Bend(BendData, Area, Place);

    internal static Attachment Make(string name, Sprite? sprite, Vector2 at, float turn, Vector2? size, BendData? bend)
    {
        var full = size ?? sprite?.FullSize ?? default;
        var scale = sprite == null ? default : full / sprite.FullSize;
        var corner = at - full / 2 + (sprite?.Offset ?? default) * scale;
        var kept = (sprite?.Area.Size ?? default) * scale;
        return new Attachment
        {
            Name = name,
            Sprite = sprite,
            At = at,
            Turn = turn,
            Size = full,
            BendData = bend,
            Area = new Rect(corner.X, corner.Y, kept.X, kept.Y),
            Place = Matrix3x2.CreateRotation(turn * (MathF.PI / 180), at),
        };
    }

    /// <summary>
    /// The same attachment with another picture. A bent one keeps its size and bends as before; a stiff one grows and shrinks
    /// with the picture. What lies on and under the old picture doesn't suit a new one.
    /// </summary>
    public Attachment With(Sprite? sprite, Material? material = null)
    {
        var isStretched = BendData == null && Sprite != null && sprite != null;
        var copy = Make(Name, sprite, At, Turn, isStretched ? Size / Sprite!.FullSize * sprite!.FullSize : BendData == null ? null : Size, BendData);
        copy.Material = material ?? Material;
        if (sprite == Sprite)
            (copy.Trim, copy.Shine, copy.Shadow) = (Trim, Shine, Shadow);
        return copy;
    }

    /// <summary>The same attachment with all that lies on and under another picture, on the same canvas.</summary>
    public Attachment With(in Layers layers, Material? material = null)
    {
        var copy = With(layers.Picture, material);
        (copy.Trim, copy.Shine) = (layers.Trim, layers.Shine);
        copy.Shadow = layers.Shadow == null ? null : Make(Name, layers.Shadow, At, Turn, layers.Shadow.FullSize * ShadowStep, BendData);
        return copy;
    }

    public Layers Layers => new(Sprite, Trim, Shine, Shadow?.Sprite);
}
