using Casolet.App;
using Casolet.Engine;

namespace Casolet.Progression;

/// <summary>Tells analytics that a guide's finger has appeared.</summary>
public sealed class GuideAppearedCommand(GuideType type) : Command
{
    protected override void OnExecute() => this.SendEvent<IClBvEvent>(new NewGuideBvEvent { Behavior = 0, GuideType = (int)type });
}
