using Casolet.Config;

namespace Casolet.State;

/// <summary>The player's progress.</summary>
public sealed partial class GameModel : AdvanceManagedModel<GameModelBinaryObject>
{
    /// <summary>The match tasks as the first pass offers them.</summary>
    public List<MatchTaskTemplate> MatchTasks { get; private set; } = [];

    /// <summary>The same as later passes do.</summary>
    public List<MatchTaskTemplate> MatchTasks2 { get; private set; } = [];

    public override string GetModelName() => "game";

    /// <summary>Who came home before there were guides knows home and its rooms. Nobody comes there now without having been through one.</summary>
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
