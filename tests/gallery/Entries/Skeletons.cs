using System.Numerics;

namespace Casolet.Gallery.Entries;

/// <summary>
/// Demonstrates skeletal animation with a girl who waves, and who changes her dress when she is tapped. The UI shows a second
/// figure with the same skeleton.
/// </summary>
sealed class Skeletons : Entry
{
    public override void Show(StageObject root)
    {
        Engine.Assets.Source = static (type, path) =>
            AssetFormats.Read(new(path, File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, path))), type);
        var data = Engine.Assets.Load<SkeletonData>("girl/girl.skeleton")!;

        var girl = new StageObject("girl", root) { LocalPosition = new Vector3(-1.2f, -5, 0) }.Add<SkeletonRenderer>();
        girl.Data = data;
        girl.Animation = "ani_Stand_Idle";
        var wardrobe = girl.Add<Wardrobe>();
        wardrobe.Girl = girl;
        wardrobe.Change();
        girl.Add<PolygonCollider2D>().Points = girl.GetOutline();

        var canvas = UiBuilder.Canvas(root);
        UiBuilder.AddRectangle(canvas, 330, -330, 300, 420, "#FFF9F1");
        var small = UiBuilder.AddObject(canvas, "small", 330, -520, 10, 10).Add<SkeletonGraphic>();
        small.Object.LocalScale = new Vector3(-.42f, .42f, 1);
        (small.Data, small.Animation) = (data, "ani_Fashion001");
        small.Skeleton!.Skin = data.FindSkin("lilac");
        UiBuilder.Text(canvas, "Tap her", -120, -640, 400, 60, 40);
    }
}

sealed class Wardrobe : Component, IPointerClick
{
    static readonly string[] hatColors = ["#F6C455", "#EF9BAA", "#8FD3C1", "#C9B2EC"];
    int next;

    public SkeletonRenderer? Girl { get; set; }

    public void OnPointerClick(PointerEvent e)
    {
        Girl!.Skeleton!.Animations.Play("ani_Fashion001");
        Girl.Skeleton.Animations.Queue("ani_Stand_Idle", loops: true);
        Change();
    }

    // Shows the next skin of the skeleton. After the last one, it creates a new skin with parts of two others.
    public void Change()
    {
        var skeleton = Girl!.Skeleton!;
        var skins = skeleton.Data.Skins;
        next = next % skins.Count + 1;
        if (next < skins.Count)
            skeleton.Skin = skins[next];
        else
        {
            var mixed = new Skin("mixed");
            mixed.Add(skins[1]);
            foreach (var (slot, name, attachment) in skins[2].Entries)
                if (skeleton.Slots[slot].Name is "skirt")
                    mixed.Set(slot, name, attachment);
            skeleton.Skin = mixed;
        }
        skeleton.FindSlot("hat")!.Color = Color.Parse(hatColors[next % hatColors.Length]);
    }
}
