using Casolet.Engine;

namespace Casolet.Core;

/// <summary>Tells analytics what the player did.</summary>
public static class Reports
{
    public static void Report(this IArchitectureMember _, IClBvEvent deed) => Architecture.Current.Report(deed);

    public static void Report(this Architecture game, IClBvEvent deed) => game.SendEvent(deed);
}
