namespace Casolet.Core;

/// <summary>Reports the player's actions to analytics.</summary>
public static class Reports
{
    public static void Report(this IModelAndSystemUser _, IClBvEvent deed) => Architecture.Current.Report(deed);

    public static void Report(this Architecture game, IClBvEvent deed) => game.SendEvent(deed);
}
