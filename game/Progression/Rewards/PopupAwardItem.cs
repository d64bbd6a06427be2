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

    /// <summary>A second label, which only special rewards have.</summary>
    public LocaleController? des;
    public StageObject? desBg;

    /// <summary>A gift box that can replace the reward's icon and amount.</summary>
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
        {
            SetLabelColors(specialTagColor, specialTextColor);
            SetCountText("Common_RoomGet");
        }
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

    /// <summary>Shows a description in addition to the amount.</summary>
    /// <param name="text">Empty if the reward has no description.</param>
    /// <param name="isWrapped">Whether a reward with a description is shown as a gift box, without its icon and amount.</param>
    public void SetDescription(string text, bool isWrapped)
    {
        des?.LocaleKey = text;
        desBg?.SetActive(text.Length > 0);
        if (!isWrapped || text.Length == 0)
            return;
        package?.SetActive(true);
        awardIcon?.Object.SetActive(false);
        SetTagVisible(false);
    }

    protected override void Created() => usual = (awardTag?.Color ?? Color.White, awardNum?.Get<Text>()?.Color ?? Color.White);

    void SetTagVisible(bool isShown)
    {
        awardTag?.Object.SetActive(isShown);
        awardNum?.Object.SetActive(isShown);
    }

    void SetLabelColors(Color tagColor, Color textColor)
    {
        awardTag?.Color = tagColor;
        awardNum?.Get<Text>()?.Color = textColor;
    }
}
