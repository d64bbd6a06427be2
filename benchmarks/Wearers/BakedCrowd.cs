/*
 * Times frames in two scenes, one after the other. Run first builds a crowd that wears ready-made
 * atlas skins, measures it and removes it. It then dresses a front and a back view of one person
 * and times each change of garment. Both scenes use Frame, which steps and draws once, and
 * Measure, which prints the median time and the memory allocated per frame.
 */
using System.Diagnostics;
using System.Numerics;
using Casolet.Config;
using Casolet.Gallery;
using Casolet.State;
using Casolet.Wearers;

namespace Casolet.Benchmarks.Wearers;

/// <summary>
/// Measures twenty dancing people, each drawn from a single baked texture. Then measures how long a new garment takes to appear after a tap, on a
/// page with one person. By default, OpenGL calls do nothing, so that only our own code is measured. The argument "Window" enables drawing.
/// </summary>
sealed class BakedCrowd : IBenchmark
{
    const int People = 20, Frames = 1000;

    public void Run(string[] arguments)
    {
        if (arguments is ["Window"])
            Window.Open(new WindowOptions("People"));
        RunningGame.Start();
        new StageObject("Camera").Add<Camera>().Size = 9.6f;

        var crowd = new StageObject("Crowd");
        for (var i = 0; i < People; i++)
        {
            // Five columns and four rows. Person 7 is in column 2 of row 1, at x = 2 * 2 - 4 = 0
            // and y = 1 * 4 - 8 = -4.
            var thing = new StageObject("person", crowd) { LocalPosition = new(i % 5 * 2 - 4, i / 5 * 4 - 8, 0), LocalScale = new(.2f, .2f, 1) };
            var figure = thing.Add<SkeletonRenderer>();
            figure.Data = BuiltContent.Load<SkeletonData>("Boneweave/Main/Main.skeleton");
            var wearer = i % 2 == 0 ? NpcSaveType.PlayerHead : NpcSaveType.PartnerHead;
            // Two wearers alternate. The packaged data is read only if the atlas doesn't have the
            // skin yet.
            if (!BoneweaveDynamicAtlas.TryGetSkinInfo($"{wearer}", out var skin))
            {
                var info = new MemoryStream(BuiltContent.Load<TextAsset>($"DynamicAtlasData/{wearer}_skin.bytes")!.Bytes);
                var picture = BuiltContent.Load<Texture>($"DynamicAtlasData/{wearer}.PNG")!;
                BoneweaveDynamicAtlas.DeserializeSkinInfo($"{wearer}", new BinaryReader(info), picture, out skin);
            }
            BoneweaveDynamicAtlas.SetSkin(figure.Skeleton!, null, $"{wearer}", skin!);
            figure.Skeleton!.Animations.Play("ani_Stand_Dance", loops: true);
        }
        Measure($"{People} baked figures dancing");
        // Remove the crowd, so that its work doesn't count in the next measurements.
        crowd.DestroyNow();
        Stage.Step(1 / 60.0);

        var person = DressedByDice.Make("Main", Vector2.Zero, 1.03f);
        var behind = DressedByDice.Make("Main_B", new(30, 0), 1.03f);
        // A fixed seed gives the same outfit in each run, which keeps results comparable.
        var dice = new Random(1);
        var outfit = DressedByDice.CreateRandomOutfit(dice);
        DressUpNpcController.Dress(person, outfit, behind: false);
        DressUpNpcController.Dress(behind, outfit, behind: true);
        person.Skeleton!.Animations.Play("ani_Stand_Idle", loops: true);
        Measure("one figure standing, with clothes that aren't baked");
        var times = new List<double>();
        foreach (var row in DressAssetsTemplateByte.Instance!.Lis("").Where(static row => row.belongTab is "Tops" or "Bottoms" or "Dresses"))
        {
            // The time covers dressing both views and one whole frame, so it includes the normal
            // cost of a frame.
            var clock = Stopwatch.StartNew();
            DressUpSystemInfo[] worn = [new(Architecture.Current.SendQuery(new Tabs.DressUpTabIntIdQuery(row.belongTab)), row.id, row.baseColor)];
            DressUpNpcController.Dress(person, worn, behind: false);
            DressUpNpcController.Dress(behind, worn, behind: true);
            Frame();
            times.Add(clock.Elapsed.TotalMilliseconds);
        }
        times.Sort();
        Console.WriteLine($"a new garment appears after {times[times.Count / 2]:0.0} ms, at most {times[^1]:0.0} ms");
    }

    static void Frame()
    {
        Stage.Step(1 / 60.0);
        Window.Draw();
    }

    static void Measure(string what)
    {
        // Leave out the first frames, in which code is still being compiled and caches are being
        // filled.
        for (var i = 0; i < 600; i++)
            Frame();
        // Allocate the array before reading the counter, so that it isn't counted as memory used
        // by frames.
        var times = new double[Frames];
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            Frame();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        var allocated = GC.GetAllocatedBytesForCurrentThread() - before;
        Array.Sort(times);
        // The division drops fractions: 2500 bytes in 1000 frames are printed as 2, and fewer than
        // 1000 bytes as 0.
        Console.WriteLine($"{what}: {times[Frames / 2]:0.00} ms per frame, {allocated / Frames} bytes allocated per frame");
    }
}
