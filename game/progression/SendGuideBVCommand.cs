using Casolet.Engine;

namespace Casolet.Progression;

/// <summary>Tells analytics how a guide goes.</summary>
/// <param name="behavior">0 when it appears, 1 when it ends.</param>
public sealed class SendGuideBVCommand(int behavior, GuideType type) : Command
{
    protected override void OnExecute() => this.SendEvent<IClBvEvent>(new NewGuideBvEvent { Behavior = behavior, GuideType = (int)type });
}
