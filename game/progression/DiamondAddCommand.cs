/*
 * Adds count to the player's diamonds and saves at once; a negative count subtracts.
 */
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Progression;

public sealed class DiamondAddCommand(int count) : Command
{
    protected override void OnExecute()
    {
        var progress = this.GetModel<GameModel>();
        progress.Diamond.Value += count;
        progress.Save();
    }
}
