using Casolet.Decor;
using Casolet.DressUp;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>The button of a tab. Its icon and background change while the tab is selected.</summary>
public class BaseFirstTabPartItemController() : TabButtonController(DressUpAction.OpenTab, DecorAction.OpenTab)
{
    public Image? bgImage;
    public StageObject? imageRect;
    public StageObject? bgImageRect;
    /// <summary>Distance by which the icon and the background move down while the tab is selected.</summary>
    public float moveValue;
    public float iconBaseValue;
    public float bgBaseValue;

    bool select;

    public override void SetImage() => SetNormalImage();

    public override void RefreshTab(TabItemClickInfo clicked)
    {
        var isChosen = clicked.tabType == GetItemInfoAssId();
        if (isChosen == select)
            return;
        if (isChosen)
            SetClickState();
        else
        {
            SetNormalImage();
            select = false;
        }
    }

    public override void SetClickState()
    {
        select = true;
        SetSelectImage();
    }

    public override void SetSelectImage()
    {
        var tab = GetItemInfo();
        Show(tab.selectImagePath, tab.selectImageName, tab.selectBgImagePath, tab.selectBgImageName);
    }

    public override void SetNormalImage()
    {
        var tab = GetItemInfo();
        Show(tab.imagePath, tab.imageName, tab.bgImagePath, tab.bgImageName);
    }

    protected void Show(string iconPath, string icon, string bgPath, string bg)
    {
        SetDynImage(image?.Object, iconPath, icon, false, false);
        SetDynImage(bgImage?.Object, bgPath, bg, false, false);
        image?.SetNativeSize();
        bgImage?.SetNativeSize();
    }
}
