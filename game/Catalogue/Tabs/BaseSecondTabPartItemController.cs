using Casolet.Decor;
using Casolet.DressUp;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>The button of a sub-tab. The selected sub-tab has a different icon.</summary>
public class BaseSecondTabPartItemController() : TabButtonController(DressUpAction.OpenSubTab, DecorAction.OpenSubTab)
{
    public override void RefreshTab(TabItemClickInfo clicked)
    {
        if (clicked.tabType == GetItemInfoAssId())
            SetSelectImage();
        else
            SetNormalImage();
    }

    public override void SetClickState() => SetSelectImage();

    public override void SetSelectImage() => Show(GetItemInfo().selectImagePath, GetItemInfo().selectImageName);

    public override void SetNormalImage() => Show(GetItemInfo().imagePath, GetItemInfo().imageName);

    protected void Show(string path, string name)
    {
        SetDynImage(image?.Object, path, name, false, false);
        image?.SetNativeSize();
    }
}
