/*
 * Draws figures with a camera in a hidden window and writes PNG files. Run either leaves
 * everything to DrawHats, or sets up a grid of dressed people, saves it as "people" and calls
 * Bake. Bake finds those same people through Pages, packs the clothes of each into an atlas and
 * saves "baked", with everyone in the same place, so that the two pictures can be compared.
 */
using System.Diagnostics;
using System.Numerics;
using Casolet.Config;
using Casolet.Gallery;
using Casolet.Wearers;

namespace Casolet.Benchmarks.Wearers;

/// <summary>
/// Draws people in random clothes, first as on the dress-up page, then each from a single baked texture, and saves the pictures. The argument "Hats"
/// draws every hat on every hairdo. A number is another random seed, and may be followed by the name of an animation to play.
/// </summary>
sealed class DressedPeople : IBenchmark
{
    const int Columns = 9, Rows = 8;

    public void Run(string[] arguments)
    {
        Window.Open(new WindowOptions("People") { IsHidden = true });
        RunningGame.Start();
        var camera = new StageObject("Camera").Add<Camera>();
        camera.Size = 9.6f;
        camera.Background = Color.Parse("#FBEFE2");
        if (arguments is ["Hats"])
        {
            DrawHats(camera);
            return;
        }
        // A first argument that isn't a number gives seed 1, like no argument. The same seed
        // repeats the same outfits.
        var dice = new Random(arguments is [var seed, ..] && int.TryParse(seed, out var number) ? number : 1);
        var clock = Stopwatch.StartNew();
        for (var i = 0; i < Columns * Rows; i++)
        {
            var outfit = DressedByDice.CreateRandomOutfit(dice);
            // Columns are centered on x = 0, and rows go down from 7.4. Person 13 is in column 4
            // of row 1, at x = 0 and y = 7.4 - 2.38 = 5.02.
            var at = new Vector2((i % Columns - (Columns - 1) / 2f) * 1.19f, 7.4f - i / Columns * 2.38f);
            // Front and back views alternate. Because the number of columns is odd, they form a
            // checkerboard.
            if (i % 2 == 0)
                DressUpNpcController.Dress(DressedByDice.Make("Main", at, .24f), outfit, behind: false);
            else
                DressUpNpcController.Dress(DressedByDice.Make("Main_B", at, .24f), outfit, behind: true);
        }
        Console.WriteLine($"dressing took {clock.ElapsedMilliseconds} ms");
        foreach (var figure in arguments.Length > 1 ? Pages.GetAll<SkeletonRenderer>() : [])
            figure.Skeleton!.Animations.Play(arguments[1], loops: true);
        // Plays half a second, so that the picture shows people in the middle of their animation.
        for (var i = 0; i < 30; i++)
            Stage.Step(1 / 60.0);
        Save(camera, "people");
        Bake(camera);
    }

    /// <summary>Draws every hat on every hairdo, with one row for each hat. Only the heads are visible.</summary>
    static void DrawHats(Camera camera)
    {
        var rows = DressAssetsTemplateByte.Instance!.Lis("").ToLookup(static row => row.belongTab);
        var (hats, hairdos) = (rows["Hats"].ToArray(), rows["SubTab_FullSet"].ToArray());
        // The first pass draws all heads from the front, the second from behind, each into its own
        // picture.
        foreach (var behind in new[] { false, true })
        {
            var people = new List<StageObject>();
            foreach (var (row, hat) in hats.Index())
                foreach (var (column, hairdo) in hairdos.Index())
                {
                    var at = new Vector2((column - (hairdos.Length - 1) / 2f) * .83f, 7.9f - row * .8f);
                    var figure = DressedByDice.Make(behind ? "Main_B" : "Main", at, .17f);
                    // Only the hairdo and the hat differ between figures. The hair color comes
                    // from the table row with the hairdo's key, which must exist.
                    DressUpNpcController.Dress(figure,
                    [
                        new(112001, hairdo.id, HairColorConfigTemplateByte.Instance!.Tem(hairdo.key)!.baseColor),
                        new(111003, 200201, ""), new(111002, 200001, "#FFDDC8"), new(111008, hat.id, ""),
                    ], behind);
                    // Hide the bodies, which would cover the hats in the next row.
                    foreach (var slot in figure.Skeleton!.Slots.Where(static slot => slot.Name is "shenti" or ['t', 'u', 'i', ..] or ['s', 'b', ..]))
                        slot.Attachment = null;
                    // Remember the figures, because they have to be gone before the second pass
                    // draws in the same places.
                    people.Add(figure.Object);
                }
            Stage.Step(1 / 60.0);
            Save(camera, behind ? "hats-behind" : "hats");
            people.ForEach(static person => person.DestroyNow());
        }
    }

    /// <summary>Draws all people again, each from a single baked texture.</summary>
    static void Bake(Camera camera)
    {
        var people = Pages.GetAll<DressUpSwitchController>();
        var clock = Stopwatch.StartNew();
        foreach (var (i, person) in people.Index())
        {
            // Packing is done in steps, and the skin can be fetched only after the last one.
            // Sleep(0) lets other threads run in between. The index serves as the skin's name,
            // which keeps people apart.
            var work = BoneweaveDynamicAtlas.PackSkin(person, $"{i}", 4096, true, TextureFormat.Rgba32);
            while (work.MoveNext())
                Thread.Sleep(0);
            BoneweaveDynamicAtlas.TryGetSkinInfo($"{i}", out var skin);
            if (i < 6)
                Console.WriteLine($"{skin!.atlases[$"{i}"].width} × {skin.atlases[$"{i}"].height}, "
                    + $"{skin.slots.Values.Sum(static slot => slot.attachments.Count)} pictures");
            var figure = person.skeletonRenderer!;
            // Keep the data, because the figure's own reference is set to null before it is
            // assigned again. The controller is switched off at the same time, and the baked skin
            // and the animation are set only afterwards, on the skeleton that the figure has then.
            var data = figure.Data;
            (figure.Data, person.IsEnabled) = (null, false);
            figure.Data = data;
            // From here on, everyone plays the standing animation, even if an argument chose
            // another one for the first picture.
            BoneweaveDynamicAtlas.SetSkin(figure.Skeleton!, null, $"{i}", skin!);
            figure.Skeleton!.Animations.Play("ani_Stand_Idle", loops: true);
        }
        Console.WriteLine($"baking took {clock.ElapsedMilliseconds} ms");
        Save(camera, "baked");
    }

    /// <summary>
    /// Draws the scene into a picture of its own, so the size doesn't depend on the window. The
    /// path is relative to the working directory, and an existing file of the same name is
    /// overwritten.
    /// </summary>
    static void Save(Camera camera, string name)
    {
        var picture = new RenderTarget(2160, 3840);
        camera.DrawTo(picture, camera.Background);
        Directory.CreateDirectory("artifacts/art");
        File.WriteAllBytes($"artifacts/art/{name}.png", picture.EncodePng());
    }
}
