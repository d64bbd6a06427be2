using Casolet.Catalogue;

namespace Casolet.Store;

/// <summary>The store's two tabs: outfits and furniture.</summary>
public sealed class DressUpPackSelectionTabController : BaseStagehandBehaviourController
{
    // The highlights of both tabs. Only the highlight of the selected tab is active.
    public StageObject? decorSelectionTab;
    public StageObject? dressUpSelectionTab;
    public List<StageObject> dressUpStars = [];
    public List<StageObject> decorStars = [];
    public Color selectedColor = Color.White;
    public Color unselectedColor = Color.White;
    public Text? dressUpText;
    public Text? decorText;
    public Text? btnDressUpText;
    public Text? btnDecorText;
    public StageObject? decorCanClickButton;
    public StageObject? dressUpCanClickButton;
    public ScrollView? decorScrollRect;
    public ScrollView? dressUpScrollRect;

    /// <summary>The area around the list. A drag on it scrolls the list too.</summary>
    public DragScrollRect? dragScrollRect;

    protected override void Created()
    {
        if (!decorCanClickButton.Exists() || !dressUpCanClickButton.Exists())
            return;
        decorCanClickButton.OnUpOnceExtensionClick((_, _) => DecorTabClick(0), GetTextObjects(btnDecorText, decorText));
        dressUpCanClickButton.OnUpOnceExtensionClick((_, _) => DressUpTabClick(0), GetTextObjects(btnDressUpText, dressUpText));
    }

    protected override void Enabled() => this.RegisterEvent<SelectionPack>(TabClick).DisposeWhenDisabled(this);

    public void TabClick(SelectionPack wanted)
    {
        Choose(wanted.isDressUp, wanted.packId);
        this.Report(new StyleStoreBvEvent(wanted.isDressUp ? StyleStoreAction.ShowOutfits : StyleStoreAction.ShowFurniture, 0));
    }

    public void DressUpTabClick(int packId) => Choose(isDressUp: true, packId);

    public void DecorTabClick(int packId) => Choose(isDressUp: false, packId);

    public void SetStars(bool isDressUp)
    {
        dressUpStars.ForEach(star => star.SetActive(isDressUp));
        decorStars.ForEach(star => star.SetActive(!isDressUp));
    }

    /// <summary>Highlights the tab for outfits or the tab for furniture, without opening it.</summary>
    public void Mark(bool isDressUp)
    {
        decorSelectionTab?.SetActive(!isDressUp);
        dressUpSelectionTab?.SetActive(isDressUp);
        SetTextColor(isDressUp ? selectedColor : unselectedColor, dressUpText, btnDressUpText);
        SetTextColor(isDressUp ? unselectedColor : selectedColor, decorText, btnDecorText);
        SetStars(isDressUp);
    }

    void Choose(bool isDressUp, int packId)
    {
        dragScrollRect?.SetScrollRect(isDressUp ? dressUpScrollRect : decorScrollRect);
        Mark(isDressUp);
        this.SendEvent(new StylePacks(isDressUp, packId));
    }

    static void SetTextColor(Color color, params Text?[] texts)
    {
        foreach (var text in texts)
            text?.Color = color;
    }

    static StageObject[] GetTextObjects(params Text?[] texts) => [.. texts.Where(static text => text.Exists()).Select(static text => text!.Object)];
}
