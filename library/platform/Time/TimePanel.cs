using Casolet.Base;

namespace Casolet.Platform.Time;

/// <summary>Lets developers change the game's clock, for example to test the next day.</summary>
public sealed class TimePanel : UpdatableComponent
{
    public Text? clock;
    public StageObject? addHour;
    public StageObject? addDay;
    public StageObject? now;
    public StageObject? close;

    protected override void Start()
    {
        Bind(addHour, () => Move(TimeSpan.FromHours(1)));
        Bind(addDay, () => Move(TimeSpan.FromDays(1)));
        Bind(now, static () => (DateTime.TimeTickOffset, DateTime.EnableCheatTime) = (0, false));
        Bind(close, Object.Destroy);
    }

    protected override void Update() => clock?.Value = $"{DateTime.Now:yyyy-MM-dd HH:mm:ss}";

    static void Move(TimeSpan offset)
    {
        DateTime.TimeTickOffset = (DateTime.EnableCheatTime ? DateTime.TimeTickOffset : 0) + offset.Ticks;
        DateTime.EnableCheatTime = true;
    }

    static void Bind(StageObject? button, Action press)
    {
        if (button.Exists())
            EventTriggerListener.Get(button).OnClick = (_, _) => press();
    }
}
