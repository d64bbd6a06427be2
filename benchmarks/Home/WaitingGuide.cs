using Casolet.Benchmarks.Rooms;
using Casolet.Core;
using Casolet.Engine;
using Casolet.Progression;

namespace Casolet.Benchmarks.Home;

/// <summary>
/// A guide that waits over the furnished home, beside that home alone. OpenGL's functions are empty, so that the time is our own; with
/// "Window" it is really drawn.
/// </summary>
sealed class WaitingGuide : IBenchmark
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
        RunningGame.Measure("home alone", static _ => { });
        Architecture.Current.SendCommand(new GuideStartCommand(GuideType.MainSceneToCasolet, 0));
        RunningGame.Measure("with a light on the player", static _ => { });
        RunningGame.CountStillFrames();
        Architecture.Current.SendCommand(new GuideNextCommand());
        RunningGame.Measure("with somebody who speaks", static _ => { });
        RunningGame.CountStillFrames();
    }
}
