using System.Globalization;
using System.Numerics;

namespace Casolet.Engine;

/// <summary>
/// Reads a skeleton from its text format. Positions are in pixels from the skeleton's origin; y points up. Rotations are in degrees,
/// counter-clockwise. Keyframes have the form time:value. Slots are ordered from back to front.
/// <code>
/// pictures People/girl                    a folder of .png files, or an atlas with the extension .dyn
/// canvas 800x1000 at=0,450                size and center of the full drawing that images were cut out of
/// mix 0.2                                 duration of transitions between animations, in seconds
/// bone hips at=0,350
///   chest at=0,400                        a child of the hips
///     head at=0,524 tip=0,800             a bone from the neck to the top of the head
///       lock at=60,600                    two bones in a lock of hair
///         lock2 at=60,500
/// slot hair bone=head picture=hair at=0,600 columns=3 rows=6 bones=[head lock lock2]    a grid of 3 × 6 cells that bones deform
/// slot eyes bone=head picture=eyes at=0,646
///   closed picture=eyesClosed at=0,640    another image for the same slot
/// slot hat bone=head                      empty until a skin fills it
/// slot scarf bone=head picture=scarf at=0,500 trim=fringes shine=gloss    fringes and gloss are drawn on top of the scarf
/// skin winter
///   hat picture=cap at=0,800
/// sway hair bones=[lock lock2] stiffness=90 damping=7 limit=50    these bones swing like springs
/// animation ani_Stand_Idle events=[0.5:step]                      raises the event "step" after 0.5 seconds
///   chest turn=[0:0 1:2 2:0] move=[0:0,0 1:0,-3 2:0,0]
///   eyes show=[0:eyes 1.8:closed 1.9:eyes]
///   hair over=[0:hat]                     drawn in front of the hat
///   scarf show=[0:none] held=true         hidden when the transition to this animation is over
/// </code>
/// </summary>
sealed class SkeletonReader(string file)
{
    readonly List<Bone> bones = [];
    readonly List<SkeletonSlotData> slots = [];
    readonly List<Skin> skins = [new("default")];
    readonly List<SwayingPartData> swayingParts = [];
    readonly List<SkeletonAnimation> animations = [];
    string folder = "";
    Rect? canvas;

    sealed record Line(int Number, string Keyword, string Name, List<DataField> Fields, List<Line> Below);

    public SkeletonData Read(string text)
    {
        var mix = 0.15f;
        foreach (var line in Split(text))
            switch (line.Keyword)
            {
                case "pictures":
                    folder = line.Name + (line.Name.EndsWith(".dyn", StringComparison.Ordinal) ? "#" : "/");
                    break;
                case "canvas":
                    if (line.Name.Split('x') is not [var width, var height])
                        throw Error(line, "expected the size of the canvas, like 800x1000");
                    var size = new Vector2(Number(width, line), Number(height, line));
                    var corner = Fill<BoneDefinition>(line).At - size / 2;
                    canvas = new Rect(corner.X, corner.Y, size.X, size.Y);
                    break;
                case "mix":
                    mix = Number(line.Name, line);
                    break;
                case "bone":
                    ReadBone(line, -1);
                    break;
                case "slot":
                    ReadSlot(line);
                    break;
                case "skin":
                    ReadSkin(line);
                    break;
                case "sway":
                    var sway = Fill<SwayingPartDefinition>(line);
                    swayingParts.Add(new SwayingPartData
                    {
                        Name = line.Name,
                        Bones = FindBones(sway.Bones, line),
                        Stiffness = sway.Stiffness,
                        Damping = sway.Damping,
                        Limit = sway.Limit,
                    });
                    break;
                case "animation":
                    ReadAnimation(line);
                    break;
                default:
                    throw Error(line, $"\"{line.Keyword}\" is unknown; expected pictures, canvas, mix, bone, slot, skin, sway or animation");
            }
        return new SkeletonData
        {
            Name = Path.GetFileNameWithoutExtension(file),
            Bones = bones,
            Slots = slots,
            Skins = skins,
            SwayingParts = swayingParts,
            Animations = animations,
            TransitionDuration = mix,
            HasShadows = skins.Exists(static skin => skin.Entries.Any(static entry => entry.Attachment.Shadow != null)),
        };
    }

    List<Line> Split(string text)
    {
        var lines = new DataTextReader(file, text);
        var roots = new List<Line>();
        lines.ReadTree<Line>(above =>
        {
            var number = lines.Line;
            var keyword = above == null ? lines.ReadWord() : "";
            var line = new Line(number, keyword, lines.ReadWord(), lines.ReadFields(), []);
            (above?.Below ?? roots).Add(line);
            return line;
        });
        return roots;
    }

    void ReadBone(Line line, int parent)
    {
        var bone = Fill<BoneDefinition>(line);
        var index = bones.Count;
        // A bone without a tip ends at its first child. If it has no children, it gets the length and direction of its parent.
        var onward = parent < 0 ? bone.At : 2 * bone.At - bones[parent].At;
        var tip = bone.Tip ?? (line.Below.Count > 0 ? Fill<BoneDefinition>(line.Below[0]).At : onward);
        bones.Add(new Bone { Name = line.Name, Parent = parent, At = bone.At, Tip = tip });
        foreach (var below in line.Below)
            ReadBone(below, index);
    }

    void ReadSlot(Line line)
    {
        var slot = Fill<SkeletonSlotDefinition>(line);
        var first = slot.Picture != null ? line.Name : line.Below.FirstOrDefault()?.Name ?? "";
        var data = new SkeletonSlotData
        {
            Name = line.Name,
            Index = slots.Count,
            Bone = FindBone(slot.Bone, line),
            Color = slot.Color,
            // By default, a slot shows its first image. If it has none, a skin can add an image with the slot's name.
            AttachmentName = slot.Shows ?? (first.Length > 0 ? first : line.Name),
        };
        slots.Add(data);
        if (slot.Picture != null)
            skins[0].Set(data.Index, line.Name, Make(line.Name, slot, line));
        foreach (var below in line.Below)
            skins[0].Set(data.Index, below.Name, Make(below.Name, Fill<AttachmentDefinition>(below), below));
    }

    void ReadSkin(Line line)
    {
        var skin = new Skin(line.Name);
        skins.Add(skin);
        foreach (var below in line.Below)
        {
            // The line begins with the name of a slot, optionally followed by "/" and the name of an attachment.
            var cut = below.Name.IndexOf('/');
            var slot = FindSlot(cut < 0 ? below.Name : below.Name[..cut], below);
            var name = cut < 0 ? slot.AttachmentName : below.Name[(cut + 1)..];
            skin.Set(slot.Index, name, Make(name, Fill<AttachmentDefinition>(below), below));
        }
    }

    Attachment Make(string name, AttachmentDefinition picture, Line line)
    {
        var bend = picture.Columns < 1 || picture.Rows < 1
            ? null
            : new DeformedMeshData(picture.Columns, picture.Rows, FindBones(picture.Bones, line), bones);
        if (bend is { Bones: [] })
            throw Error(line, "a picture with columns and rows needs bones=[…] that deform it");
        var made = Place(name, Find(picture.Picture, line), picture.At, picture.Turn, picture.Size, bend);
        made.Trim = Find(picture.Trim, line);
        made.Shine = Find(picture.Shine, line);
        if (picture.Shadow != null)
            made.Shadow = Place(name, Find(picture.Shadow, line), picture.ShadowAt, picture.Turn, picture.ShadowSize, bend);
        return made;
    }

    Attachment Place(string name, Sprite? sprite, Vector2 at, float turn, Vector2? size, DeformedMeshData? bend)
    {
        if (canvas is not { } all || sprite == null)
            return Attachment.Make(name, sprite, at, turn, size, bend);
        var scale = (size ?? sprite.UntrimmedSize) / sprite.UntrimmedSize;
        var cut = new Sprite(sprite.Texture, sprite.TextureArea)
        {
            Name = sprite.Name,
            UntrimmedSize = all.Size / scale,
            Offset = (at - all.Min) / scale - sprite.UntrimmedSize / 2 + sprite.Offset,
        };
        return Attachment.Make(name, cut, all.Center, turn, all.Size, bend);
    }

    Sprite? Find(string? picture, Line line)
    {
        if (picture == null)
            return null;
        var path = $"{folder}{picture}{(Path.HasExtension(picture) || folder.EndsWith('#') ? "" : ".png")}";
        var sprite = Assets.Load<Sprite>(path) ?? throw Error(line, $"there is no picture at \"{path}\"");
        // Use mipmaps, because the same skeleton can fill the screen or be small in a room.
        sprite.Texture.HasMipmaps = true;
        return sprite;
    }

    void ReadAnimation(Line line)
    {
        var own = Fill<SkeletonAnimationDefinition>(line);
        var (boneMotions, slotMotions) = (new List<BoneMotion>(), new List<SlotMotion>());
        var events = own.Events.Select(key => Key(key, line)).ToArray();
        var length = events.Select(static key => key.Time).Append(own.Length).Max();
        foreach (var below in line.Below)
        {
            var motion = Fill<SkeletonMotionDefinition>(below);
            if (motion.MovesBone)
                boneMotions.Add(new BoneMotion(FindBone(below.Name, below),
                    Values(motion.Turn, 1, below), Values(motion.Move, 2, below), Values(motion.Scale, 2, below)));
            if (motion.ChangesSlot)
                slotMotions.Add(new SlotMotion(FindSlot(below.Name, below).Index,
                    Values(motion.Color, 4, below), Names(motion.Show, below), Names(motion.Over, below), motion.Held));
        }
        foreach (var motion in boneMotions)
            length = Math.Max(length, Math.Max(motion.Turn?.End ?? 0, Math.Max(motion.Move?.End ?? 0, motion.Scale?.End ?? 0)));
        foreach (var motion in slotMotions)
            length = Math.Max(length, Math.Max(motion.Color?.End ?? 0, Math.Max(motion.Show?.End ?? 0, motion.Over?.End ?? 0)));
        animations.Add(new SkeletonAnimation(line.Name, length) { Bones = [.. boneMotions], Slots = [.. slotMotions], Events = events });
    }

    KeyframeCurve? Values(string[] keys, int parts, Line line)
    {
        if (keys.Length == 0)
            return null;
        var times = new float[keys.Length];
        var values = new Vector4[keys.Length];
        for (var i = 0; i < keys.Length; i++)
        {
            (times[i], var text) = Key(keys[i], line);
            if (i > 0 && times[i] <= times[i - 1])
                throw Error(line, $"the key {keys[i]} must have a later time than {keys[i - 1]}");
            if (parts == 4)
            {
                if (!Color.TryParse(text, out var color))
                    throw Error(line, $"\"{text}\" is not a color");
                values[i] = new Vector4(color.R, color.G, color.B, color.A);
                continue;
            }
            // A single number applies to both x and y.
            var numbers = text.Split(',');
            if (numbers.Length > parts)
                throw Error(line, $"the key {keys[i]} has too many numbers");
            values[i] = new Vector4(Number(numbers[0], line), Number(numbers[^1], line), 0, 0);
        }
        return new KeyframeCurve(times, values);
    }

    AnimatedName? Names(string[] keys, Line line)
    {
        var pairs = Array.ConvertAll(keys, key => Key(key, line));
        return keys.Length == 0
            ? null
            : new AnimatedName(Array.ConvertAll(pairs, static key => key.Time), Array.ConvertAll(pairs, static key => key.Value));
    }

    (float Time, string Value) Key(string key, Line line)
    {
        var cut = key.IndexOf(':');
        return cut > 0 ? (Number(key[..cut], line), key[(cut + 1)..]) : throw Error(line, $"the key \"{key}\" doesn't have the form time:value");
    }

    float Number(string text, Line line) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number)
            ? number
            : throw Error(line, $"\"{text}\" is not a number");

    int[] FindBones(string[] names, Line line) => Array.ConvertAll(names, name => FindBone(name, line));

    int FindBone(string name, Line line) =>
        bones.FindIndex(bone => bone.Name == name) is >= 0 and var index ? index : throw Error(line, $"there is no bone \"{name}\" above this line");

    SkeletonSlotData FindSlot(string name, Line line) =>
        slots.Find(slot => slot.Name == name) ?? throw Error(line, $"there is no slot \"{name}\" above this line");

    T Fill<T>(Line line) where T : new()
    {
        var made = new T();
        DataValueConverter.Fill(made, Kinds.Find(typeof(T))!, line.Fields);
        return made;
    }

    DataTextException Error(Line line, string problem) => new(file, line.Number, problem);
}

[DataInclude]
sealed class BoneDefinition
{
    public Vector2 At { get; set; }
    public Vector2? Tip { get; set; }
}

[DataInclude]
class AttachmentDefinition
{
    public string? Picture { get; set; }
    public string? Trim { get; set; }
    public string? Shine { get; set; }
    public string? Shadow { get; set; }
    public Vector2 ShadowAt { get; set; }
    public Vector2? ShadowSize { get; set; }
    public Vector2 At { get; set; }
    public float Turn { get; set; }
    public Vector2? Size { get; set; }
    public int Columns { get; set; }
    public int Rows { get; set; }
    public string[] Bones { get; set; } = [];
}

[DataInclude]
sealed class SkeletonSlotDefinition : AttachmentDefinition
{
    public string Bone { get; set; } = "";
    public Color Color { get; set; } = Color.White;

    /// <summary>Name of the slot's initial image. Only needed if it isn't the first one in the file.</summary>
    public string? Shows { get; set; }
}

[DataInclude]
sealed class SwayingPartDefinition
{
    public string[] Bones { get; set; } = [];
    public float Stiffness { get; set; } = 90;
    public float Damping { get; set; } = 7;
    public float Limit { get; set; } = 50;
}

[DataInclude]
sealed class SkeletonAnimationDefinition
{
    /// <summary>Duration in seconds. Only needed if the animation continues after its last keyframe.</summary>
    public float Length { get; set; }

    public string[] Events { get; set; } = [];
}

/// <summary>The animated properties of a bone or slot. Keyframes are written as time:value.</summary>
[DataInclude]
sealed class SkeletonMotionDefinition
{
    public string[] Turn { get; set; } = [];
    public string[] Move { get; set; } = [];
    public string[] Scale { get; set; } = [];
    public string[] Color { get; set; } = [];
    public string[] Show { get; set; } = [];
    public string[] Over { get; set; } = [];
    public bool Held { get; set; }

    public bool MovesBone => Turn.Length + Move.Length + Scale.Length > 0;
    public bool ChangesSlot => Color.Length + Show.Length + Over.Length > 0;
}
