using System.Numerics;
using Casolet.Engine;

namespace Casolet.Gallery.Entries;

/// <summary>The main character and her cat as the content build makes them. A tap is another motion; the buttons turn them round and dye them.</summary>
sealed class Figures : Entry
{
    public override void Show(StageObject root)
    {
        Engine.Assets.Source = BuiltContent.Load;
        var scene = new StageObject("scene", root) { LocalPosition = new Vector3(0, 2.4f, 10) };
        scene.Add<SpriteRenderer>().Sprite = Engine.Assets.Load<Sprite>("Atlas/Scenes/Quilt.dyn#Quilt");
        var canvas = Ui.Canvas(root);
        Model[] models = [Add(root, canvas, "Main", new(-1.2f, -5.6f)), Add(root, canvas, "Pet_Garden_GingeCat", new(2.9f, -5.8f))];
        AddButton(canvas, "Turn round", -250, () => Array.ForEach(models, static model => model.TurnRound()));
        AddButton(canvas, "Dye", 250, () => Array.ForEach(models, static model => model.Dye()));
    }

    static Model Add(StageObject root, StageObject canvas, string name, Vector2 at)
    {
        var thing = new StageObject(name, root) { LocalPosition = new Vector3(at, 0) };
        thing.Add<SkeletonRenderer>();
        thing.Add<PolygonCollider2D>();
        var model = thing.Add<Model>();
        model.Label = Ui.Text(canvas, "", at.X * 100, -700, 500, 60, 36);
        model.TurnRound();
        return model;
    }

    static void AddButton(StageObject canvas, string text, float x, Action pressed)
    {
        var area = Ui.Area(canvas, x, -840, 440, 110, "#FFF9F1");
        area.Object.Add<Press>().Pressed = pressed;
        Ui.Text(area.Object, text, 0, 0, 400, 80, 44);
    }
}

/// <summary>All motions of both at the same time.</summary>
sealed class FigureMotions : Entry
{
    public override void Show(StageObject root)
    {
        Engine.Assets.Source = BuiltContent.Load;
        var canvas = Ui.Canvas(root);
        var count = 0;
        foreach (var name in new[] { "Main", "Main_B", "Pet_Garden_GingeCat", "Pet_Garden_GingeCat_B" })
        {
            var data = Engine.Assets.Load<SkeletonData>($"Boneweave/{name}/{name}.skeleton")!;
            foreach (var animation in data.Animations)
            {
                var at = new Vector2(count % 6 * 1.75f - 4.4f, 6.3f - count / 6 * 3f);
                count++;
                var figure = new StageObject(animation.Name, root) { LocalPosition = new Vector3(at, 0), LocalScale = new Vector3(0.3f, 0.3f, 1) }.Add<SkeletonRenderer>();
                (figure.Data, figure.Animation) = (data, animation.Name);
                Ui.Text(canvas, animation.Name[4..], at.X * 100, at.Y * 100 - 18, 170, 26, 22, "#4A2C2A");
            }
        }
    }
}

sealed class Press : Component, IPointerClick
{
    public Action? Pressed { get; set; }

    public void OnPointerClick(PointerEvent e) => Pressed?.Invoke();
}

sealed class Model : Component, IPointerClick
{
    // Skin, hair, clothes.
    static readonly string[][] dyes = [["#FFDDC8", "#CB7648", "#8FD3C1"], ["#D9A07A", "#5A3A34", "#86B4E8"], ["#8E5A3E", "#3C2A2E", "#F9D36E"], ["#FFE6D4", "#F3CF7A", "#F2A2B0"]];

    int motion, dye;
    bool isBehind = true;

    public Text? Label { get; set; }

    public void OnPointerClick(PointerEvent e) => Play(motion + 1);

    public void TurnRound()
    {
        isBehind = !isBehind;
        var name = Object.Name + (isBehind ? "_B" : "");
        var figure = Get<SkeletonRenderer>()!;
        figure.Data = Engine.Assets.Load<SkeletonData>($"Boneweave/{name}/{name}.skeleton");
        Get<PolygonCollider2D>()!.Points = figure.GetOutline();
        Play(0);
    }

    public void Dye()
    {
        dye = (dye + 1) % dyes.Length;
        foreach (var slot in Get<SkeletonRenderer>()!.Skeleton!.Slots)
            if (GroupOf(slot.Name) is >= 0 and var group)
                slot.Color = Color.Parse(dyes[dye][group]);
    }

    static int GroupOf(string slot) => slot switch
    {
        "tou" or "er" or "shenti" or ['s', 'b', ..] or ['t', 'u', 'i', ..] => 0,
        ['f', 'a', 'H' or 'Q', ..] => 1,
        "skirt" or "bodice" or "neckline" or "sleeveLS" or "sleeveRS" => 2,
        _ => -1,
    };

    void Play(int number)
    {
        var skeleton = Get<SkeletonRenderer>()!.Skeleton!;
        motion = number % skeleton.Data.Animations.Count;
        var name = skeleton.Data.Animations[motion].Name;
        skeleton.Animations.Play(name, loops: true);
        Label?.Value = name;
    }
}
