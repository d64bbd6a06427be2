using Casolet.Tabs;

namespace Casolet.Progression;

public enum RedDotItemOperatorType { Add, Remove }

/// <summary>Adds or removes the red dot that marks a piece of furniture as new in the catalogue.</summary>
/// <param name="save">Whether to save an added dot immediately. Removing a dot is always saved.</param>
public sealed class RedDotHomeDecorItemOperatorCommand(RedDotItemOperatorType operatorType, int tabId, int id, bool save) : Command
{
    protected override void OnExecute()
    {
        var unlocked = this.GetSystem<UnlockedItemSystem>();
        if (operatorType == RedDotItemOperatorType.Add)
        {
            unlocked.AddHomeDecorItemToRedDot(id, save);
            this.SendEvent(new ItemRedDotChangedEvent("Decor", tabId, id, IsNew: true));
            this.SendEvent(new RedDotHomeDecorItemIdAddEvent(id));
        }
        else if (operatorType == RedDotItemOperatorType.Remove)
        {
            unlocked.RemoveHomeDecorItemFromRedDot(id);
            this.SendEvent(new ItemRedDotChangedEvent("Decor", tabId, id, IsNew: false));
            this.SendEvent(new RedDotHomeDecorItemIdRemoveEvent(id));
        }
    }
}

/// <summary>Adds or removes the red dot that marks a piece of clothing as new in the catalogue.</summary>
/// <param name="save">Whether to save an added dot immediately. Removing a dot is always saved.</param>
public sealed class RedDotDressUpItemOperatorCommand(RedDotItemOperatorType operatorType, int tabId, int id, bool save) : Command
{
    protected override void OnExecute()
    {
        var unlocked = this.GetSystem<UnlockedItemSystem>();
        if (operatorType == RedDotItemOperatorType.Add)
        {
            unlocked.AddDressUpItemToRedDot(id, save);
            this.SendEvent(new ItemRedDotChangedEvent("Dress", tabId, id, IsNew: true));
            this.SendEvent(new RedDotDressUpItemIdAddEvent(id));
        }
        else if (operatorType == RedDotItemOperatorType.Remove)
        {
            unlocked.RemoveDressUpItemFromRedDot(id);
            this.SendEvent(new ItemRedDotChangedEvent("Dress", tabId, id, IsNew: false));
            this.SendEvent(new RedDotDressUpItemIdRemoveEvent(id));
        }
    }
}
