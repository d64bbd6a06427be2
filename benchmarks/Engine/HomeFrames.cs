/*
 * Builds one scene of stage objects and times how long it takes to step and draw it under three
 * kinds of change. Run creates the cameras, furniture, walkers and interface, then hands each
 * change to Measure, which plays it twice through Play and times only the second pass. The cases
 * share the same objects, so the walkers stay where the second case left them.
 */
using System.Diagnostics;
using System.Numerics;

namespace Casolet.Benchmarks.Engine;

/// <summary>
/// Measures a scene with 900 visible pieces of furniture from 24 atlas pages, walking people, and an interface. By default, OpenGL calls do nothing,
/// so that only our own code is measured. The argument "Window" enables drawing.
/// </summary>
sealed class HomeFrames : IBenchmark
{
    const int Pieces = 900;
    const int Pages = 24;
    const int Walkers = 8;
    const int Graphics = 160;
    const int Frames = 2000;

    /// <summary>
    /// The fixed seed gives the same layout in each run, so that results can be compared.
    /// </summary>
    readonly Random chance = new(1);

    public void Run(string[] arguments)
    {
        if (arguments is ["Window"])
            Window.Open(new WindowOptions("Home"));
        SortingLayers.Names = ["Default", "MainScene", "GameUI", "PopupUI"];
        new StageObject("world").Add<Camera>().Size = 30;
        // The mask 2 is 1 << 1, which selects view layer 1, where AddInterface puts the canvas.
        var ui = new StageObject("interface").Add<Camera>();
        (ui.ViewLayers, ui.Depth) = (2, 1);
        var sprites = MakeSprites();
        var home = new StageObject("home");
        for (var i = 0; i < Pieces; i++)
            AddPiece(home, sprites[chance.Next(sprites.Length)], i);
        var walkers = new StageObject[Walkers];
        for (var i = 0; i < Walkers; i++)
            walkers[i] = AddPiece(home, sprites[i], Pieces + i);
        AddInterface(sprites);

        Measure("at rest", static () => { });
        Measure("people walking", () =>
        {
            foreach (var walker in walkers)
            {
                // Z follows x between about 35 and 65, within the furniture's range of 0 to 97, so
                // the walkers' depth order changes as they move. On the frame that wraps X to -15,
                // Z still uses the x just above 15.
                var x = walker.LocalPosition.X + 0.01f;
                walker.LocalPosition = walker.LocalPosition with { X = x > 15 ? -15 : x, Z = 50 + x };
            }
        });
        // Moves the parent of all pieces and walkers instead of a camera. The interface isn't
        // below it and stays in place.
        Measure("camera moving", () => home.LocalPosition = new Vector3(MathF.Sin(Clock.Frame * 0.01f), 0, 0));
    }

    Sprite[] MakeSprites()
    {
        var sprites = new Sprite[Pages * 16];
        for (var page = 0; page < Pages; page++)
        {
            var texture = new Texture(1024, 1024);
            // Four columns and four rows of cells: i = 6 is column 2, row 1, at (512, 256). A
            // sprite fills 250 of the 256 pixels.
            for (var i = 0; i < 16; i++)
                sprites[page * 16 + i] = new Sprite(texture, new Rect(i % 4 * 256, i / 4 * 256, 250, 250));
        }
        return sprites;
    }

    // Creates three nested objects, as in the game: the piece itself, an object that is scaled by animations, and one with the sprite.
    StageObject AddPiece(StageObject home, Sprite sprite, int index)
    {
        // Next excludes its upper bound, so X is -15 to 14 and Z is 0 to 97.
        var place = new Vector3(chance.Next(-15, 15), chance.Next(-28, 28), chance.Next(98));
        var piece = new StageObject($"piece {index}", home) { LocalPosition = place };
        var scaled = new StageObject("scaleRoot", piece);
        scaled.Add<BoxCollider2D>().Size = Vector2.One;
        new StageObject("sprite", scaled).Add<SpriteRenderer>().Sprite = sprite;
        return piece;
    }

    static void AddInterface(Sprite[] sprites)
    {
        var canvas = new StageObject("canvas") { ViewLayer = 1 };
        canvas.Add<Canvas>().SortingLayer = "GameUI";
        for (var i = 0; i < Graphics; i++)
        {
            // Ten buttons per row, 100 units apart: i = 23 is column 3, row 2, at (-150, -600).
            var button = new StageObject("button", canvas).EnsureRect();
            (button.Size, button.AnchoredPosition) = (new Vector2(90, 90), new Vector2(i % 10 * 100 - 450, i / 10 * 100 - 800));
            var image = button.Add<Image>();
            (image.Sprite, image.Type) = (sprites[i], i % 3 == 0 ? ImageType.Sliced : ImageType.Simple);
        }
    }

    static void Measure(string name, Action change)
    {
        // With a window, 100 frames are played instead of 2000.
        var count = Window.IsOpen ? Frames / 20 : Frames;
        Play(count, change);
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var watch = Stopwatch.StartNew();
        Play(count, change);
        var time = watch.Elapsed.TotalMilliseconds / count;
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        Console.WriteLine($"{name}: {time:0.000} ms per frame, {allocated / (double)count:0.#} bytes allocated, {DrawList.CallCount} draw calls");
    }

    static void Play(int frames, Action change)
    {
        for (var i = 0; i < frames; i++)
        {
            change();
            Stage.Step(1 / 60.0);
            Window.Draw();
        }
    }
}
