using Casolet.Base;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>Base class for the buttons of tabs and sub-tabs. A red dot on a button indicates new items in its tab.</summary>
public abstract class BaseTabPartItemController : BaseStagehandBehaviourController
{
    const float DragThreshold = 50;

    public DragScrollRect? dragScrollRect;
    public Image? image;
    public StageObject? redTransform;

    BaseTabSystemItemInfo? itemInfo;

    /// <inheritdoc cref="KilnEngineStageObjectExtension.SetDynImage"/>
    public static bool SetDynImage(StageObject? thing, string path, string spriteName, bool isSetNativeSize, bool isNullSet) =>
        KilnEngineStageObjectExtension.SetDynImage(thing, path, spriteName, isSetNativeSize, isNullSet);

    protected override void Created() => new Taps(DragThreshold, HandleClick).Bind(EventTriggerListener.Get(Object));

    protected override void Enabled() => this.RegisterEvent<RefreshRed>(ReFreshRed).DisposeWhenDisabled(this);

    public virtual void SetScrollRect(ScrollView? scrollRect) => dragScrollRect?.SetScrollRect(scrollRect);

    public virtual void SetInfoData(BaseTabSystemItemInfo info) => itemInfo = info;

    public virtual void RefreshItemData(BaseTabSystemItemInfo info, int id)
    {
        SetInfoData(info);
        SetImage();
    }

    public virtual void SetImage()
    {
        SetDynImage(image?.Object, GetItemInfo().imagePath, GetItemInfo().imageName, false, false);
        image?.SetNativeSize();
    }

    public virtual void ClickEvent() { }

    public BaseTabSystemItemInfo GetItemInfo() => itemInfo ??= new();

    public int GetItemInfoAssId() => GetItemInfo().id;

    public TabSystemInfoType GetItemInfoInfoType() => GetItemInfo().infoType;

    public int GetItemInfoGetType() => GetItemInfo().getType;

    public int GetItemInfoBelongTabId() => GetItemInfo().belongTabIntId;

    void HandleClick()
    {
        ClickEvent();
        SoundManager.ExecuteEvent("SFX_Common_UI_Button");
    }

    void ReFreshRed(RefreshRed mark)
    {
        if (mark.isTabId && mark.assetId == GetItemInfoAssId())
            redTransform?.SetActive(mark.show);
    }
}
