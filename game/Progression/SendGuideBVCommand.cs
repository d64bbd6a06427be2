using Casolet.Engine;

namespace Casolet.Progression;

/// <summary>Reports the start or the end of a tutorial to analytics.</summary>
/// <param name="behavior">0 for the start, 1 for the end.</param>
public sealed class SendGuideBVCommand(int behavior, GuideType type) : Command
{
    protected override void OnExecute() => this.Report(new NewGuideBvEvent { Behavior = behavior, GuideType = (int)type });
}

/// <summary>Reports to analytics that a tutorial's hand has appeared.</summary>
public sealed class GuideBvAppearedCommand(GuideType type) : Command
{
    protected override void OnExecute()
    {
        this.GetSystem<GuideSystem>().AddGuideBvAppeared(type);
        this.SendCommand(new SendGuideBVCommand(0, type));
    }
}

/// <summary>Reports to analytics that the player has done what a tutorial's hand showed. Does nothing if there was no hand.</summary>
public sealed class GuideBvFinishedCommand(GuideType type) : Command
{
    protected override void OnExecute()
    {
        var guides = this.GetSystem<GuideSystem>();
        if (!guides.IsGuideBvAppeared(type) || guides.IsGuideBvFinished(type))
            return;
        guides.AddGuideBvFinished(type);
        this.SendCommand(new SendGuideBVCommand(1, type));
    }
}
