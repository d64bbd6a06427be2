/*
 * Passes reported events on to the analytics client and times a stay on a page. An IClBvEvent
 * reaches DataAnalysisSystem through its event registration, is wrapped with its name and
 * parameters, and goes to BrimvaleSystem. BvSystem works apart from this and holds a single start
 * time, so a new measurement replaces the one before.
 */
using Casolet.Engine;
using Casolet.Platform;
using Casolet.State;

namespace Casolet.App;

public sealed class ClBrimvaleEvent : BrimvaleEvent
{
    public ClBrimvaleEvent(string actionName, object?[] parameters) : base(parameters) => ActionName = actionName;
}

/// <summary>Hands what the game reports to the analytics client.</summary>
public sealed class DataAnalysisSystem : AbstractSystem
{
    protected override void OnInit()
    {
        // Registers functions, not values: level and scene are read when a delegate is called, not
        // at startup.
        var all = BrimvaleEventParamCustomDelegate.Instance;
        all.SetDelegate("level", () => this.GetModel<GameModel>().Level.Value);
        all.SetDelegate("scene", () => $"{this.GetSystem<GameSystem>().CurRunGameNumber}");
        all.SetDelegate("res_version", Assets.AddressableHelper.GetLastValidResourceVersion);
        this.RegisterEvent<IClBvEvent>(Report);
    }

    protected override void OnReset() => this.UnRegisterEvent<IClBvEvent>(Report);

    void Report(IClBvEvent told) => this.GetSystem<BrimvaleSystem>().Track(new ClBrimvaleEvent(told.GetEventName(), told.GetParam()));
}

/// <summary>Measures how long the player stays on a page.</summary>
public sealed class BvSystem : AbstractSystem
{
    double began;

    public void ClearMiniGameTime() => began = Clock.Time;

    public void StartMiniGame(string name)
    {
        ClearMiniGameTime();
        this.LogInformation($"{name} begins");
    }

    /// <summary>
    /// Leaves the start time as it is, so GetPlayMiniGameTime goes on growing afterwards.
    /// </summary>
    public void EndMiniGame(string name) => this.LogInformation($"{name} ends after {GetPlayMiniGameTime():0.00} s");

    public double GetPlayMiniGameTime() => Clock.Time - began;
}
