/*
 * Sets up a furnished room with lamps and, below it, sample cards for the light types and blend
 * modes. AddWallOrFloor and AddItem fill the room, and AddSample completes a light model and binds
 * it to one or two lights. CameraLighting adds the shared render feature to the camera, and the
 * slider changes the global light colour of that same feature.
 */
using System.Numerics;
using Casolet.Light;
using Casolet.Rooms;

namespace Casolet.Gallery.Entries;

/// <summary>Demonstrates lights: a furnished room at an adjustable time of day, and samples of all light types and blend modes.</summary>
sealed class Lights : Entry
{
    // Steps from one floor cell to the next, in world units.
    static readonly Vector2 right = new(.05375f, -.026875f), left = new(-.05375f, -.026875f);
    /// <summary>
    /// World position of the room, where the two walls meet the floor. The positions in the room
    /// are relative to it.
    /// </summary>
    static readonly Vector2 corner = new(0, 4.3f);
    static readonly Color night = Color.Parse("#7D82CF");

    /// <summary>
    /// Right and Left count floor steps from the back corner, and the floor is 88 steps long on
    /// each side. The rug at 46, 46 has x 0 and y 92 * -.026875 = -2.4725. Higher orders are drawn
    /// later.
    /// </summary>
    static readonly (string Name, float Right, float Left, int Order)[] things =
    [
        ("BlossomRug", 46, 46, 1), ("FloorLamp", 10, 26, 3), ("Bookshelf", 28, 8, 2), ("Sofa", 16, 52, 4),
        ("LowTable", 42, 42, 5), ("Monstera", 12, 78, 6), ("Pouf", 62, 68, 7),
    ];

    public override string Subtitle => "Light2D, Light2DRenderFeature";

    public override void Show(StageObject root)
    {
        Engine.Assets.Source = BuiltContent.Load;
        var room = new StageObject("room", root) { LocalPosition = new Vector3(corner, 0) };
        AddWallOrFloor(room, "Floor_PurpleBedRoom", "Floor", new(0, -2.365f));
        AddWallOrFloor(room, "Wall_Ins", "LeftWall", new(-2.365f, .5375f));
        AddWallOrFloor(room, "Wall_Ins", "RightWall", new(2.365f, .5375f));
        // Outlines the floor and both walls as one shape, going round from the front corner of the
        // floor.
        room.Add<LightBorder>().Points =
            [new(0, -4.73f), new(4.73f, -2.365f), new(4.73f, 1.075f), new(0, 3.44f), new(-4.73f, 1.075f), new(-4.73f, -2.365f)];
        foreach (var thing in things)
            AddItem(room, thing.Name, right * thing.Right + left * thing.Left, thing.Order);

        var names = Enum.GetValues<LightType>();
        var canvas = UiBuilder.Canvas(root);
        // Five samples fit in a row. Index 5 starts the second row at x -4.2 and y -6, the row
        // where the blend modes begin at x -2.1.
        for (var i = 0; i < names.Length; i++)
            AddSample(root, canvas, $"{names[i]}", new(i % 5 * 2.1f - 4.2f, -3.4f - i / 5 * 2.6f),
                new() { lightType = names[i], meshMode = new() { shader = MeshModeShader.Alpha, alpha = 1 } });
        var modes = (MeshModeShader[])[MeshModeShader.Additive, MeshModeShader.Alpha, MeshModeShader.Mask];
        for (var i = 0; i < modes.Length; i++)
            AddSample(root, canvas, $"{modes[i]}", new(i * 2.1f - 2.1f, -6),
                new() { meshMode = new() { shader = modes[i], alpha = 1 } }, isPair: true);

        root.Add<CameraLighting>();
        UiBuilder.Text(canvas, "Evening falls: lamps show, and end at the walls", 0, -790, 1000, 60, 34);
        // The value 0 gives white light and 1 the full night colour. The slider starts at .85,
        // well into the evening.
        Slider.Add(canvas, "Hour", -870, 0, 1, .85f,
            static hour => Light2DRenderFeature.Instance.globalLightColor = Color.Lerp(Color.White, night, hour));
    }

    /// <summary>
    /// The name is used both for the object and for the sprite within the file, so it must match
    /// the sprite exactly.
    /// </summary>
    static void AddWallOrFloor(StageObject room, string file, string name, Vector2 at)
    {
        var paper = new StageObject(name, room) { LocalPosition = new Vector3(at, 0) }.Add<SpriteRenderer>();
        paper.Sprite = Engine.Assets.Load<Sprite>($"Atlas/Casolet/BasicImage/Img_House_{file}_11x11.dyn#{name}");
    }

    static void AddItem(StageObject room, string name, Vector2 at, int order)
    {
        // An item whose asset can't be loaded is left out, and the rest of the room still appears.
        if (Engine.Assets.Load<IsoObjectAsset>($"IsoAssets/{name}.asset") is not { } asset)
            return;
        var turn = asset.zeroDegree;
        var thing = new StageObject(name, room) { LocalPosition = new Vector3(at, 0) };
        // The shadows share order 1 and the pictures start at 2, so no shadow covers a piece of
        // furniture.
        var shadow = new StageObject("shadow", thing).Add<SpriteRenderer>();
        (shadow.Sprite, shadow.OrderInLayer) = (turn.shadowSprite, 1);
        var picture = thing.Add<SpriteRenderer>();
        (picture.Sprite, picture.OrderInLayer) = (turn.lightSprite ?? turn.normalSprite, order + 1);
        // One asset can have several lights. Each is sorted relative to the picture of its own
        // item.
        foreach (var model in turn.lightModels)
        {
            var light = new StageObject("light", thing).Add<Light2D>();
            light.BindModel(model);
            light.ActiveSorting(true, picture);
        }
    }

    /// <summary>
    /// Overwrites colour, strength, size and decal in the given model, so pass a new model for each
    /// sample.
    /// </summary>
    static void AddSample(StageObject root, StageObject canvas, string name, Vector2 at, Light2DModel model, bool isPair = false)
    {
        var card = new StageObject(name, root) { LocalPosition = new Vector3(at, 0) }.Add<SpriteRenderer>();
        (card.Sprite, card.Mode, card.Size) = (Pictures.Card(Color.Parse("#FFF1DC"), Color.Parse("#E9C7A5")), SpriteMode.Sliced, new(1.9f, 1.9f));
        (model.color, model.globalEffect, model.lightStrength) = (Color.Parse("#FFE7B8"), 1, .4f);
        model.size = isPair ? .6f : .9f;
        // Leaves thin transparent bars in the decal, like those of a window.
        model.decalMap = Pictures.Make(64, 64, static (x, y) => Color.White.WithAlpha(x % .5f > .06f && y % .5f > .06f ? 1 : 0));
        // These types need an outline, and get a regular hexagon with a radius of .85.
        if (model.lightType is LightType.FreeForm or LightType.FreeUVFlow)
            model.freeFormPoints = FreeFormPoints.CreateConvexLightShape([.. Enumerable.Range(0, 6)
                .Select(static i => new Vector2(MathF.Cos(i * MathF.Tau / 6), MathF.Sin(i * MathF.Tau / 6)) * .85f)]);
        // A mask needs light to act on, so a larger and stronger light is added before the masking
        // pair.
        if (model.meshMode.shader == MeshModeShader.Mask)
            new StageObject("light", card.Object).Add<Light2D>().BindModel(new()
            {
                color = model.color,
                size = 1.1f,
                globalEffect = 1,
                lightStrength = 2,
                meshMode = new() { shader = MeshModeShader.Alpha, alpha = 1 },
            });
        // A pair shares one model and sits at x -.35 and .35, close together to show how the
        // lights combine.
        for (var i = 0; i < (isPair ? 2 : 1); i++)
        {
            var light = new StageObject("light", card.Object).Add<Light2D>();
            light.BindModel(model);
            if (isPair)
                light.Object.LocalPosition = new Vector3(i * .7f - .35f, 0, 0);
        }
        UiBuilder.Text(canvas, name, at.X * 100, at.Y * 100 - 118, 210, 44, 28);
    }
}

/// <summary>Adds the light effects to the main camera while this component is enabled.</summary>
sealed class CameraLighting : Component
{
    /// <summary>
    /// Remembered so that the feature is removed from the camera it was added to, even if the main
    /// camera has changed since.
    /// </summary>
    Camera? camera;

    protected override void Enabled()
    {
        camera = Camera.Main;
        camera?.AddFeature(Light2DRenderFeature.Instance);
    }

    protected override void Disabled()
    {
        camera?.RemoveFeature(Light2DRenderFeature.Instance);
        // The feature is a shared instance, so without this reset the evening colour would remain
        // after leaving.
        Light2DRenderFeature.Instance.globalLightColor = Color.White;
    }
}
