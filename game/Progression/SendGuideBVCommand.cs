namespace Casolet.Progression;

/// <summary>Reports the start or the end of a tutorial to analytics.</summary>
public sealed class SendGuideBVCommand(GuideAction behavior, GuideType type) : Command
{
    protected override void OnExecute() => this.Report(new NewGuideBvEvent(Behavior: behavior, GuideType: (int)type));
}

/// <summary>Reports the start of a tutorial to analytics, when its pointing hand appears.</summary>
public sealed class ReportGuideStartCommand(GuideType type) : Command
{
    protected override void OnExecute()
    {
        this.GetSystem<GuideSystem>().AddGuideBvAppeared(type);
        this.SendCommand(new SendGuideBVCommand(GuideAction.Start, type));
    }
}

/// <summary>Reports the end of a tutorial to analytics. Does nothing if its start wasn't reported, or its end already was.</summary>
public sealed class ReportGuideEndCommand(GuideType type) : Command
{
    protected override void OnExecute()
    {
        var guides = this.GetSystem<GuideSystem>();
        if (!guides.IsGuideBvAppeared(type) || guides.IsGuideBvFinished(type))
            return;
        guides.AddGuideBvFinished(type);
        this.SendCommand(new SendGuideBVCommand(GuideAction.End, type));
    }
}
