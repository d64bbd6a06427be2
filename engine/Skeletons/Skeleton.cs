using System.Numerics;

namespace Casolet.Engine;

/// <summary>One animated character or object, with its own slots, skin and pose. The bones are only calculated while a camera sees it.</summary>
public sealed partial class Skeleton
{
    /// <summary>Skeletons that are scaled down further than this are drawn without shadows.</summary>
    const float MinSizeForShadows = 0.3f;

    static Vertex[] vertices = new Vertex[256];

    readonly Slot[] slots;
    readonly List<int> order = [];
    bool isReordered;

    public Skeleton(SkeletonData data)
    {
        Data = data;
        Animations = new AnimationPlayer(this);
        slots = [.. data.Slots.Select(slot => new Slot(this, slot))];
        swayingParts = [.. data.SwayingParts.Select(static sway => new SwayingPart(sway))];
        bones = new Matrix3x2[data.Bones.Count];
        poses = new BonePose[bones.Length];
        transitionStartPoses = new BonePose[bones.Length];
        Array.Fill(poses, BonePose.Rest);
        swayOfBone = new int[bones.Length];
        for (var i = 0; i < swayingParts.Length; i++)
            foreach (var bone in swayingParts[i].Bones)
                swayOfBone[bone] = i + 1;
        order.AddRange(Enumerable.Range(0, slots.Length));
        ResetToSetupPose();
    }

    public SkeletonData Data { get; }

    /// <summary>Ordered from back to front.</summary>
    public IReadOnlyList<Slot> Slots => slots;

    /// <summary>The indexes of the slots from back to front, as the current animation orders them.</summary>
    internal IReadOnlyList<int> DrawingOrder => order;

    public IReadOnlyList<SwayingPart> SwayingParts => swayingParts;

    public AnimationPlayer Animations { get; }

    /// <summary>Tint and opacity of the whole skeleton.</summary>
    public Color Color { get; set => Scene.Set(ref field, value); } = Color.White;

    /// <summary>A color that is mixed into all images, except their trim and shine. Its alpha is the strength.</summary>
    public Color MixColor { get; set => Scene.Set(ref field, value); } = Color.White.WithAlpha(0);

    /// <summary>The set of images that the skeleton currently uses. Null for the default set.</summary>
    public Skin? Skin
    {
        get;
        set
        {
            field = value;
            foreach (var slot in slots)
                slot.Attachment = FindAttachment(slot.Index, slot.Attachment?.Name ?? slot.Data.AttachmentName);
            Animations.ResetSlots();
            isPosed = false;
        }
    }

    public Slot? FindSlot(string name)
    {
        foreach (var slot in slots)
            if (slot.Name == name)
                return slot;
        return null;
    }

    public Attachment? FindAttachment(int slot, string name) => Skin?.Find(slot, name) ?? Data.DefaultSkin.Find(slot, name);

    public void ResetToSetupPose()
    {
        foreach (var slot in slots)
            slot.ResetToSetupPose();
    }

    /// <summary>Advances the animations. The bones are only calculated when a camera sees the skeleton.</summary>
    internal void Step(Renderer host)
    {
        var (plays, bends) = (Animations.IsMoving, IsInTransition || Array.Exists(swayingParts, static sway => sway.IsMoving));
        Animations.Advance(Clock.Delta);
        transitionTime += Clock.Delta;
        timeSincePose += Clock.Delta;
        if (!bends && (!plays || isPosed && Animations.Current is { IsResting: true }))
            return;
        isPosed = false;
        if (Camera.IsInView(host))
            Scene.Changed();
        else
            Appear();
    }

    internal void Draw(DrawList list, in Matrix3x2 place, Color tint, Material? material)
    {
        Pose(place);
        tint *= Color;
        var isShaded = Data.HasShadows && MathF.Abs(place.GetDeterminant()) * 10_000 > MinSizeForShadows * MinSizeForShadows
            && list.BeginCharacterShadows();
        foreach (var index in order)
        {
            var slot = slots[index];
            if (!IsShown(slot))
                continue;
            var shown = slot.Attachment!;
            var own = tint * slot.Tint;
            var dye = own * slot.Color;
            if (dye.A <= 0)
                continue;
            if (isShaded)
            {
                if (shown.Shadow is { } shadow)
                {
                    list.Material = null;
                    list.PrepareCharacterPart(isShadow: true);
                    Draw(list, slot, shadow, shadow.Sprite, new Color(1, 1, 1, dye.A), place);
                }
                list.PrepareCharacterPart(isShadow: false);
            }
            list.Material = slot.Material ?? shown.Material ?? material;
            Draw(list, slot, shown, shown.Sprite, dye, place, MixColor.A > 0 ? ShadingMode.ColorMixed : ShadingMode.Picture);
            Draw(list, slot, shown, shown.Trim, own with { A = dye.A }, place);
            Draw(list, slot, shown, shown.Shine, GetHighlightColor(dye), place, ShadingMode.Additive);
        }
        if (isShaded)
            list.EndCharacterShadows();
    }

    void Draw(DrawList list, Slot slot, Attachment shown, Sprite? sprite, Color color, in Matrix3x2 place, ShadingMode paint = ShadingMode.Picture)
    {
        if (sprite == null || !sprite.Texture.Exists())
            return;
        if (shown.DeformedMesh is not { } bend)
        {
            list.AddQuad(
                sprite.Texture, shown.Place * bones[slot.Data.Bone] * place, shown.TrimmedArea, sprite.UvMin, sprite.UvMax, (Color32)color, paint,
                paint == ShadingMode.ColorMixed ? (Color32)MixColor : default);
            return;
        }
        if (vertices.Length < bend.Count)
            vertices = new Vertex[bend.Count];
        bend.Fill(vertices, bones, sprite, (Color32)color, paint);
        list.Triangles(sprite.Texture, vertices.AsSpan(0, bend.Count), bend.Triangles, place);
    }

    /// <summary>
    /// Returns the color of highlights: half white, half the given color. Darker for dark colors, so that black hair doesn't look gray.
    /// </summary>
    public static Color GetHighlightColor(Color dye)
    {
        var most = Math.Max(Math.Max(dye.R, dye.G), Math.Max(dye.B, 0.01f));
        var strength = 0.4f + 0.6f * Math.Min(most / 0.8f, 1);
        return new Color(Half(dye.R), Half(dye.G), Half(dye.B), dye.A);

        float Half(float part) => strength * (1 + part / most) / 2;
    }

    internal void ApplySlotChanges(AnimationPlayback playback)
    {
        for (var i = 0; i < playback.Animation.Slots.Length; i++)
        {
            var motion = playback.Animation.Slots[i];
            var slot = slots[motion.Slot];
            if (motion.Color?.At(playback.ShownTime) is { } dye)
                slot.Tint = new Color(dye.X, dye.Y, dye.Z, dye.W);
            if (motion.Show?.FindKeyframeIndex(playback.ShownTime) is { } index && index != playback.Shown[i]
                && !(motion.AppearsAfterTransition && IsInTransition))
            {
                playback.Shown[i] = index;
                slot.Attachment = FindAttachment(slot.Index, index < 0 ? slot.Data.AttachmentName : motion.Show[index]);
            }
        }
    }

    /// <summary>Changes the order in which the skeleton's images are drawn, as the animation requires.</summary>
    internal void ApplySlotOrder(AnimationPlayback playback)
    {
        foreach (var motion in playback.Animation.Slots)
            if (motion.Over?.FindKeyframeIndex(playback.ShownTime) is >= 0 and var over && FindSlot(motion.Over[over]) is { } below)
            {
                order.Remove(motion.Slot);
                order.Insert(order.IndexOf(below.Index) + 1, motion.Slot);
                isReordered = true;
            }
    }

    /// <summary>Resets the images and colors that an animation has changed.</summary>
    internal void ResetSlots(AnimationPlayback playback)
    {
        for (var i = 0; i < playback.Animation.Slots.Length; i++)
        {
            var slot = slots[playback.Animation.Slots[i].Slot];
            slot.Tint = Color.White;
            if (playback.Shown[i] >= 0)
                slot.ResetAttachment();
        }
    }

    static bool IsShown(Slot slot) => slot.Attachment?.Sprite is { } sprite && sprite.Exists() && sprite.Texture.Exists();
}
