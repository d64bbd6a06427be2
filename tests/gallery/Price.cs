using Casolet.Engine;

namespace Casolet.Gallery;

/// <summary>What something adds to the drawing of a camera's picture: milliseconds of all cores together.</summary>
static class Price
{
    const int Frames = 4, Rounds = 4;

    public static double Of(Camera camera, Action<bool> switchOn)
    {
        var target = new RenderTarget(540, 960);
        // In turn, and the least of each: whatever else the program does only adds to it.
        var (with, without) = (double.MaxValue, double.MaxValue);
        for (var round = 0; round < Rounds; round++)
        {
            with = Math.Min(with, Measure());
            switchOn(false);
            without = Math.Min(without, Measure());
            switchOn(true);
        }
        target.Destroy();
        return Math.Max(with - without, 0);

        double Measure()
        {
            Draw();
            var before = Environment.CpuUsage.TotalTime;
            for (var i = 0; i < Frames; i++)
                Draw();
            return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / Frames;
        }

        // Reading a pixel waits until all are there.
        void Draw()
        {
            camera.DrawTo(target, camera.Background);
            _ = target.Copy();
        }
    }
}
