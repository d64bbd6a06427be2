/*
 * Puts red marks on furniture and clothes or takes them off. Each command tells the save's system
 * first, then the tabs, and sends its event last, so that listeners find both already changed.
 */
using Casolet.Decor;
using Casolet.Engine;
using Casolet.Progression;

namespace Casolet.Catalogue;

/// <summary>
/// The commands test for both values by name, so one added here does nothing until they handle it.
/// </summary>
public enum RedDotItemOperatorType { Add, Remove }

/// <summary>Marks a piece of furniture as new, or as seen, in the save and in the catalogue.</summary>
/// <param name="save">Only for marking; what was seen is saved always.</param>
public sealed class RedDotHomeDecorItemOperatorCommand(RedDotItemOperatorType operatorType, int tabId, int id, bool save) : Command
{
    protected override void OnExecute()
    {
        var (unlocked, tabs) = (this.GetSystem<UnlockedItemSystem>(), this.GetSystem<DecorSystem>());
        if (operatorType == RedDotItemOperatorType.Add)
        {
            // Only the save needs to know whether to write; the tabs need the tab's number as
            // well, to find the thing.
            unlocked.AddHomeDecorItemToRedDot(id, save);
            tabs.AddRedShow(tabId, id);
            this.SendEvent(new RedDotHomeDecorItemIdAddEvent(id));
        }
        else if (operatorType == RedDotItemOperatorType.Remove)
        {
            unlocked.RemoveHomeDecorItemFromRedDot(id);
            tabs.RemoveRedShow(tabId, id);
            this.SendEvent(new RedDotHomeDecorItemIdRemoveEvent(id));
        }
    }
}

/// <summary>The same for clothes.</summary>
public sealed class RedDotDressUpItemOperatorCommand(RedDotItemOperatorType operatorType, int tabId, int id, bool save) : Command
{
    /// <summary>
    /// Clothes have their own tab system and their own events, so a listener for furniture isn't
    /// woken by them, even where the numbers are alike.
    /// </summary>
    protected override void OnExecute()
    {
        var (unlocked, tabs) = (this.GetSystem<UnlockedItemSystem>(), this.GetSystem<DressUpTabSystem>());
        if (operatorType == RedDotItemOperatorType.Add)
        {
            unlocked.AddDressUpItemToRedDot(id, save);
            tabs.AddRedShow(tabId, id);
            this.SendEvent(new RedDotDressUpItemIdAddEvent(id));
        }
        else if (operatorType == RedDotItemOperatorType.Remove)
        {
            unlocked.RemoveDressUpItemFromRedDot(id);
            tabs.RemoveRedShow(tabId, id);
            this.SendEvent(new RedDotDressUpItemIdRemoveEvent(id));
        }
    }
}
