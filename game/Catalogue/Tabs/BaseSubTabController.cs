using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>Padding and spacing for a row with <see cref="coutUse"/> sub-tab buttons.</summary>
[DataInclude]
public sealed class TabLayOutInfo
{
    public int coutUse;
    public int lift;
    public int right;
    public int top;
    public int bottom;
    public int spacing;
}

/// <summary>The row of sub-tab buttons below the tabs.</summary>
public class BaseSubTabController : BaseStagehandBehaviourController
{
    public Blueprint? tabBlueprints;
    public StageObject? tabTransform;
    public List<TabLayOutInfo> tabs = [];
    public HorizontalLayout? horizontalLayoutGroup;

    readonly List<BaseSecondTabPartItemController> itemsControllers = [];

    /// <summary>
    /// Shows the given sub-tabs and selects the one with the id <paramref name="specifyTabId"/>, or the first one if there is no such tab.
    /// </summary>
    /// <returns>Index of the selected sub-tab.</returns>
    public virtual int RefreshTabData(List<BaseTabSystemItemInfo> subTabs, int specifyTabId)
    {
        for (var i = subTabs.Count; i < itemsControllers.Count; i++)
            itemsControllers[i].Object.SetActive(false);
        while (itemsControllers.Count < subTabs.Count && CreateButton() is { } made)
            itemsControllers.Add(made);
        var chosen = 0;
        for (var i = 0; i < Math.Min(subTabs.Count, itemsControllers.Count); i++)
        {
            var button = itemsControllers[i];
            button.Object.SetActive(true);
            button.RefreshItemData(subTabs[i], 0);
            if (button.GetItemInfoAssId() == specifyTabId)
                chosen = i;
        }
        if (horizontalLayoutGroup != null && tabs.FindLast(preset => preset.coutUse == subTabs.Count) is { } layout)
        {
            horizontalLayoutGroup.Spacing = layout.spacing;
            horizontalLayoutGroup.Padding = new Vector4(layout.lift, layout.bottom, layout.right, layout.top);
        }
        if (chosen < itemsControllers.Count)
            itemsControllers[chosen].SetClickState();
        return chosen;
    }

    public void AllHide() => itemsControllers.ForEach(static button => button.Object.SetActive(false));

    BaseSecondTabPartItemController? CreateButton()
    {
        if (tabBlueprints == null || tabTransform == null)
        {
            this.LogError("创建页签参数错误");
            return null;
        }
        var made = tabBlueprints.Instantiate(tabTransform);
        if (made.Get<BaseSecondTabPartItemController>() is { } button)
            return button;
        this.LogError("页签预制体缺少必要组件");
        made.Destroy();
        return null;
    }
}
