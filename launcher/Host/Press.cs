using Casolet.Base;
using Casolet.Engine;

namespace Casolet.Program;

/// <summary>Buttons of the host. They move in real time, since the game may stand still.</summary>
static class Press
{
    const double Time = .1;

    public static void OnPress(this StageObject button, Action press)
    {
        var listener = EventTriggerListener.Get(button);
        listener.OnDown = (_, _) => button.ScaleTo(.9f, Time).InRealTime();
        listener.OnUp = (_, _) => button.ScaleTo(1, Time).InRealTime();
        listener.OnClick = (_, _) => press();
    }
}
