using Casolet.Benchmarks.Rooms;
using Casolet.Core;
using Casolet.Progression;

namespace Casolet.Benchmarks.Home;

/// <summary>
/// Measures the furnished home with an open tutorial, and without one for comparison. By default, OpenGL calls do nothing, so that only our own code
/// is measured. The argument "Window" enables drawing.
/// </summary>
sealed class HomeWithGuide : IBenchmark
{
    public void Run(string[] arguments)
    {
        if (arguments is ["Window"])
            Window.Open(new WindowOptions("Waiting guide"));
        RunningGame.Start();
        Log.IsOn = false;
        RunningGame.Open(PageNumber.P003Casolet);
        FurnishedHome.Furnish();
        RunningGame.Open(PageNumber.P001Main);
        RunningGame.Measure("home without the tutorial", static _ => { });
        Architecture.Current.SendCommand(new GuideStartCommand(GuideType.MainSceneToCasolet, 0));
        RunningGame.Measure("with the player highlighted", static _ => { });
        RunningGame.CountFramesWithoutAllocation();
        Architecture.Current.SendCommand(new GuideNextCommand());
        RunningGame.Measure("with a dialogue", static _ => { });
        RunningGame.CountFramesWithoutAllocation();
    }
}
