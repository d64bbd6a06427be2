using Casolet.Config;

namespace Casolet.State;

/// <summary>The player's saved progress, such as the level, the diamonds and the finished tutorials.</summary>
public sealed partial class GameModel : AdvanceManagedModel<GameModelBinaryObject>
{
    /// <summary>Tasks to furnish friends' rooms, in the order in which a new player gets them.</summary>
    public List<MatchTaskTemplate> MatchTasks { get; private set; } = [];

    /// <summary>Tasks to furnish friends' rooms, in the order in which they repeat once all of them are completed.</summary>
    public List<MatchTaskTemplate> MatchTasks2 { get; private set; } = [];

    public override string GetModelName() => "game";

    /// <summary>
    /// Loads the record. In saves from versions without tutorials, marks the tutorials for the main page and the rooms as finished. Such saves are
    /// recognized by visits to the main page without any finished tutorial.
    /// </summary>
    public override void FromBytes(byte[] bytes)
    {
        base.FromBytes(bytes);
        if (BackMainSceneCount > 0 && GuideTypes.Count == 0)
            GuideTypes = [GuideType.MainSceneToCasolet, GuideType.CasoletGuideOne, GuideType.CasoletGuideTwo,
                GuideType.CasoletGuideThree, GuideType.CasoletMoveGuide, GuideType.CasoletMoveGuide2];
    }

    protected override void OnLoaded()
    {
        var tasks = MatchTaskTemplateByte.Instance?.Lis("") ?? [];
        MatchTasks = [.. tasks.OrderBy(static task => task.order)];
        MatchTasks2 = [.. tasks.OrderBy(static task => task.order02)];
        if (Level < 1)
            Level.Value = 1;
        if (string.IsNullOrEmpty(MarchTaskKey) && MatchTasks is [var first, ..])
            MarchTaskKey.Value = first.key;
    }
}
