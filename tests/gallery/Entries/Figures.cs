/*
 * Shows skeleton figures that react to taps, and a grid with every animation of four skeletons
 * running at once. In Figures, buttons and taps reach a Model, whose Next and ToggleBackView
 * choose what to display. Both go through Show, which loads the skeleton, puts on a skin, renews
 * the tap area and restarts at the first animation. Both entries set the asset source before they
 * load anything.
 */
using System.Numerics;
using Casolet.Core;
using Casolet.Wearers;

namespace Casolet.Gallery.Entries;

/// <summary>
/// Demonstrates the player's characters and the pets, in the outfits that are packaged with the game. A tap on
/// a figure plays its next animation. The buttons turn the figures around or show the next ones.
/// </summary>
sealed class Figures : Entry
{
    public override void Show(StageObject root)
    {
        Engine.Assets.Source = BuiltContent.Load;
        var scene = new StageObject("scene", root) { LocalPosition = new Vector3(0, 2.4f, 10) };
        scene.Add<SpriteRenderer>().Sprite = Engine.Assets.Load<Sprite>("Atlas/Scenes/Quilt.dyn#Quilt");
        var canvas = UiBuilder.Canvas(root);
        Model[] models =
        [
            Add(root, canvas, new(-1.2f, -5.6f), ("Main", "Player"), ("Main", "Partner")),
            Add(root, canvas, new(2.9f, -5.8f), [.. GameConst.PetList.Select(static pet => ($"{pet}", $"{pet}"))]),
        ];
        AddButton(canvas, "Turn round", -250, () => Array.ForEach(models, static model => model.ToggleBackView()));
        AddButton(canvas, "Another", 250, () => Array.ForEach(models, static model => model.Next()));
    }

    /// <summary>
    /// The renderer, the collider and the cast must be in place before Next is called, because Next
    /// shows the first figure at once and reads all three.
    /// </summary>
    static Model Add(StageObject root, StageObject canvas, Vector2 at, params (string Figure, string Wearer)[] cast)
    {
        var thing = new StageObject("figure", root) { LocalPosition = new Vector3(at, 0) };
        thing.Add<SkeletonRenderer>();
        thing.Add<PolygonCollider2D>();
        var model = thing.Add<Model>();
        model.Cast = cast;
        // The canvas uses 100 units for one world unit, so a figure at x -1.2 gets its label at
        // -120.
        model.AnimationLabel = UiBuilder.Text(canvas, "", at.X * 100, -700, 500, 60, 36);
        model.Next();
        return model;
    }

    static void AddButton(StageObject canvas, string text, float x, Action pressed)
    {
        var area = UiBuilder.AddRectangle(canvas, x, -840, 440, 110, "#FFF9F1");
        area.Object.Add<Press>().OnClick = pressed;
        UiBuilder.Text(area.Object, text, 0, 0, 400, 80, 44);
    }
}

/// <summary>Demonstrates all animations of a character and a pet at the same time.</summary>
sealed class CharacterAnimations : Entry
{
    public override void Show(StageObject root)
    {
        Engine.Assets.Source = BuiltContent.Load;
        var canvas = UiBuilder.Canvas(root);
        // The count runs on across the skeletons, so they fill one common grid.
        var count = 0;
        foreach (var name in new[] { "Main", "Main_B", "Pet_Garden_GingeCat", "Pet_Garden_GingeCat_B" })
        {
            var data = Engine.Assets.Load<SkeletonData>($"Boneweave/{name}/{name}.skeleton")!;
            foreach (var animation in data.Animations)
            {
                // Six figures fit in a row, and the integer division gives the row. Count 7 is
                // column 1 of row 1, so x is 1.75 - 4.4 = -2.65 and y is 6.3 - 3 = 3.3.
                var at = new Vector2(count % 6 * 1.75f - 4.4f, 6.3f - count / 6 * 3f);
                count++;
                var thing = new StageObject(animation.Name, root) { LocalPosition = new Vector3(at, 0), LocalScale = new Vector3(0.3f, 0.3f, 1) };
                var figure = thing.Add<SkeletonRenderer>();
                (figure.Data, figure.Animation) = (data, animation.Name);
                // The label leaves out the first four characters of the name. A shorter name would
                // throw here.
                UiBuilder.Text(canvas, animation.Name[4..], at.X * 100, at.Y * 100 - 18, 170, 26, 22, "#4A2C2A");
            }
        }
    }
}

/// <summary>
/// Passes clicks on to a delegate, and ignores them while OnClick is null.
/// </summary>
sealed class Press : Component, IPointerClick
{
    public Action? OnClick { get; set; }

    public void OnPointerClick(PointerEvent e) => OnClick?.Invoke();
}

sealed class Model : Component, IPointerClick
{
    /// <summary>
    /// Shown starts at -1 so that the first call of Next arrives at index 0.
    /// </summary>
    int motion, shown = -1;
    bool isBackVisible;

    /// <summary>The characters or pets to show. Figure is the skeleton's name, Wearer the name of the character or pet.</summary>
    public (string Figure, string Wearer)[] Cast { get; set; } = [];

    public Text? AnimationLabel { get; set; }

    /// <summary>
    /// Play wraps the number, so a tap on the last animation returns to the first.
    /// </summary>
    public void OnPointerClick(PointerEvent e) => Play(motion + 1);

    public void ToggleBackView()
    {
        isBackVisible = !isBackVisible;
        Show();
    }

    public void Next()
    {
        // Wraps at the end of the cast. An empty cast would divide by zero, so set Cast before
        // calling this.
        shown = (shown + 1) % Cast.Length;
        Show();
    }

    void Show()
    {
        var (name, wearer) = Cast[shown];
        // Only pets have the same name as their skeleton.
        var isPet = name == wearer;
        // Front and back are separate skeletons, so turning a figure loads other data and does not
        // just mirror it.
        var file = name + (isBackVisible ? "_B" : "");
        var figure = Get<SkeletonRenderer>()!;
        figure.Data = null;
        figure.Data = Engine.Assets.Load<SkeletonData>($"Boneweave/{file}/{file}.skeleton");
        // The entry ("Main", "Player") uses skin PlayerHead with skeleton Main, and skin
        // PlayerBack with Main_B. A pet's skin has the pet's plain name.
        var skin = isPet ? wearer : wearer + (isBackVisible ? "Back" : "Head");
        // A pet seen from behind gets no skin from the dynamic atlas.
        if (!(isPet && isBackVisible))
        {
            var info = new MemoryStream(Engine.Assets.Load<TextAsset>($"DynamicAtlasData/{skin}_skin.bytes")!.Bytes);
            var picture = Engine.Assets.Load<Texture>($"DynamicAtlasData/{skin}.PNG")!;
            if (BoneweaveDynamicAtlas.DeserializeSkinInfo(skin, new BinaryReader(info), picture, out var worn))
                BoneweaveDynamicAtlas.SetSkin(figure.Skeleton!, null, skin, worn!);
        }
        // The outline is taken after the skeleton and skin have changed, so that taps match the
        // figure now on display.
        Get<PolygonCollider2D>()!.Points = figure.GetOutline();
        Play(0);
    }

    void Play(int number)
    {
        var skeleton = Get<SkeletonRenderer>()!.Skeleton!;
        motion = number % skeleton.Data.Animations.Count;
        var name = skeleton.Data.Animations[motion].Name;
        skeleton.Animations.Play(name, loops: true);
        AnimationLabel?.Value = name;
    }
}
