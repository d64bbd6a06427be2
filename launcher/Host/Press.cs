using Casolet.Base;

namespace Casolet.Program;

/// <summary>Makes objects in the launcher's windows clickable. They shrink while they are pressed, even if the game is paused.</summary>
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
