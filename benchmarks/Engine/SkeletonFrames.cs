/*
 * Generates the text of a skeleton, parses it once and shares the data among 50 figures, which are
 * measured first in view and then with the camera moved away. Measure runs Draw twice for each
 * case and times only the second pass.
 */
using System.Diagnostics;
using System.Numerics;
using System.Text;

namespace Casolet.Benchmarks.Engine;

/// <summary>
/// Measures 50 animated figures with 40 bones. Each bone has a picture, and every fifth picture is a bending mesh. OpenGL calls do nothing.
/// </summary>
sealed class SkeletonFrames : IBenchmark
{
    const int Figures = 50;
    const int Frames = 2000;

    public void Run(string[] arguments)
    {
        var sprite = new Sprite(new Texture(64, 64));
        // Answers each asset request with the same sprite, so the picture name p in the text needs
        // no file.
        global::Casolet.Engine.Assets.Source = (_, _) => sprite;
        var data = SkeletonData.Parse("figure.skeleton", CreateSkeletonText());
        var camera = new StageObject("camera").Add<Camera>();
        for (var i = 0; i < Figures; i++)
        {
            // Ten figures per row: i = 23 stands at (3 - 5, 2 * 2 - 5) = (-2, -1).
            var figure = new StageObject($"figure {i}") { LocalPosition = new Vector3(i % 10 - 5, i / 10 * 2 - 5, 0) }.Add<SkeletonRenderer>();
            (figure.Data, figure.Animation) = (data, "dance");
        }
        Measure("visible");
        camera.Object.Position = new Vector3(100, 0, 0);
        Measure("off-screen");
    }

    static void Measure(string where)
    {
        Draw(Frames);
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var watch = Stopwatch.StartNew();
        Draw(Frames);
        var time = watch.Elapsed.TotalMilliseconds / Frames;
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        Console.WriteLine($"{Figures} figures with 40 bones, {where}: {time:0.000} ms per frame, {allocated / Frames} bytes allocated per frame");
    }

    static void Draw(int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            Stage.Step(1 / 60.0);
            Camera.DrawAll();
        }
    }

    static string CreateSkeletonText()
    {
        var text = new StringBuilder("bone root at=0,100\n");
        // Three limbs of 13 joints and the root make 40 bones. The indentation grows by two spaces
        // with each joint.
        for (var limb = 0; limb < 3; limb++)
            for (var joint = 0; joint < 13; joint++)
                text.AppendLine($"{new string(' ', joint * 2 + 2)}b{limb}_{joint} at={limb * 30 - 30},{100 + joint * 10}");
        text.AppendLine("slot root bone=root picture=p at=0,100");
        for (var i = 0; i < 39; i++)
        {
            var (limb, joint) = (i / 13, i % 13);
            // A mesh names its own bone and the two before it, so i = 5 lists b0_3, b0_4 and b0_5.
            // The first three joints of a limb get none, as for i = 15, which is joint 2.
            var net = i % 5 == 0 && joint > 2 ? $" columns=3 rows=5 bones=[b{limb}_{joint - 2} b{limb}_{joint - 1} b{limb}_{joint}]" : "";
            text.AppendLine($"slot s{i} bone=b{limb}_{joint} picture=p at={limb * 30 - 30},{105 + joint * 10}{net}");
        }
        text.AppendLine("animation dance");
        // Turns start and end at 0: bone i = 5 goes to 2, then to -2. Where i % 7 is 3, the bone
        // keeps 0 throughout.
        for (var i = 0; i < 39; i++)
            text.AppendLine($"  b{i / 13}_{i % 13} turn=[0:0 0.5:{i % 7 - 3} 1.5:{3 - i % 7} 2:0]");
        return text.ToString();
    }
}
