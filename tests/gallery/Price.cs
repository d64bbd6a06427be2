namespace Casolet.Gallery;

/// <summary>
/// Measures how much CPU time an object or effect adds to the rendering of a frame, in milliseconds. The times of all cores are added up.
/// </summary>
static class Price
{
    const int Frames = 4, MeasurementRounds = 4;

    public static double Of(Camera camera, Action<bool> switchOn)
    {
        var target = new RenderTarget(540, 960);
        // Use the shortest times of several rounds, because other work can only make them longer.
        var (with, without) = (double.MaxValue, double.MaxValue);
        for (var round = 0; round < MeasurementRounds; round++)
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

        // Draws a frame and copies it, because the copy forces the program to wait until the frame is complete.
        void Draw()
        {
            camera.DrawTo(target, camera.Background);
            _ = target.Copy();
        }
    }
}
