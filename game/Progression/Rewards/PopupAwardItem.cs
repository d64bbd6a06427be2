using Casolet.Engine;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Progression;

/// <summary>A cell that shows a reward: its icon on a colored background, and a label with the amount.</summary>
public sealed class PopupAwardItem : BaseStagehandBehaviourController
{
    const string Fields = "Atlas/SuitStore/SuitStore_Bg.dyn";

    /// <summary>The icon of a reward without an amount. Rewards with an amount use <see cref="awardIcon2"/>.</summary>
    public DynamicTextureHolder? awardIcon1;
    public DynamicTextureHolder? awardIcon2;
    public LocaleController? awardNum;
    public DynamicTextureHolder? awardBg;

    /// <summary>A gift box that can replace the reward's icon.</summary>
    public StageObject? package;

    /// <summary>Background of the label that shows how much the player receives, such as "+50".</summary>
    public Image? awardTag;
    public Color specialTagColor = Color.White;
    public Color specialTextColor = Color.White;

    DynamicTextureHolder? awardIcon;
    (Color Tag, Color Words) usual;

    public int GetItemCount { get; private set; }

    public StageObject? GetAwardIcon => awardIcon?.Object;

    /// <param name="needScaleX">Whether the icon is mirrored.</param>
    public void SetAwardInfo(string imagePath, string imageName, int itemCount, string? bgName, bool needScaleX, string assetType)
    {
        GetItemCount = itemCount;
        SetLabelColors(usual.Tag, usual.Words);
        awardIcon = itemCount == 0 ? awardIcon1 : awardIcon2;
        awardIcon1?.Object.SetActive(itemCount == 0);
        awardIcon2?.Object.SetActive(itemCount != 0);
        package?.SetActive(false);
        SetTagVisible(false);
        if (assetType == "Room")
            MarkAsSpecial("Common_RoomGet");
        else if (itemCount != 0)
            SetCountText(assetType == "Experience"
                ? $"{this.GetSystem<LocaleSystem>().GetLocaleContent("Common_Exp002")}{itemCount}"
                : $"+{itemCount}");
        awardIcon?.LoadDynamicTexture(imagePath, imageName, autoSetNativeSize: true);
        if (awardIcon?.Object is { } picture)
            picture.LocalScale = picture.LocalScale with { X = MathF.Abs(picture.LocalScale.X) * (needScaleX ? -1 : 1) };
        LoadIconBg(bgName);
    }

    public void LoadIconBg(string? bgName)
    {
        if (!string.IsNullOrEmpty(bgName))
            awardBg?.LoadDynamicTexture(Fields, bgName);
    }

    /// <summary>Shows a text on the label. The parameter is either the text itself or its localization key.</summary>
    public void SetCountText(string text)
    {
        SetTagVisible(true);
        awardNum?.LocaleKey = text;
    }

    /// <summary>Marks the reward as special: the label shows the given text instead of the amount.</summary>
    /// <param name="isWrapped">Whether to show a gift package instead of the reward's icon.</param>
    public void MarkAsSpecial(string text, bool isWrapped = false)
    {
        package?.SetActive(isWrapped);
        awardIcon?.Object.SetActive(!isWrapped);
        SetLabelColors(specialTagColor, specialTextColor);
        SetCountText(text);
    }

    protected override void Created() => usual = (awardTag?.Color ?? Color.White, awardNum?.Get<Text>()?.Color ?? Color.White);

    void SetTagVisible(bool isShown)
    {
        awardTag?.Object.SetActive(isShown);
        awardNum?.Object.SetActive(isShown);
    }

    void SetLabelColors(Color tagColor, Color textColor)
    {
        if (awardTag.Exists())
            awardTag.Color = tagColor;
        if (awardNum?.Get<Text>() is { } label)
            label.Color = textColor;
    }
}
