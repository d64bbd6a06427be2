using Casolet.Engine;

namespace Casolet.Progression;

/// <summary>Tells analytics how a guide goes.</summary>
/// <param name="behavior">0 when it appears, 1 when it ends.</param>
public sealed class SendGuideBVCommand(int behavior, GuideType type) : Command
{
    protected override void OnExecute() => this.Report(new NewGuideBvEvent { Behavior = behavior, GuideType = (int)type });
}

/// <summary>A guide's hand is seen.</summary>
public sealed class GuideBvAppearedCommand(GuideType type) : Command
{
    protected override void OnExecute()
    {
        this.GetSystem<GuideSystem>().AddGuideBvAppeared(type);
        this.SendCommand(new SendGuideBVCommand(0, type));
    }
}

/// <summary>The player has done what a guide's hand showed. Without a hand it was no guide's work.</summary>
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
