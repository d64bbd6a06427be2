using Casolet.Engine;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Progression;

/// <summary>One reward in a window: its picture on a field of color, with the amount on a tag.</summary>
public sealed class PopupAwardItem : BaseStagehandBehaviourController
{
    const string Fields = "Atlas/SuitStore/SuitStore_Bg.dyn";

    /// <summary>Shows what comes alone, without an amount.</summary>
    public DynamicTextureHolder? awardIcon1;
    public DynamicTextureHolder? awardIcon2;
    public LocaleController? awardNum;
    public DynamicTextureHolder? awardBg;

    /// <summary>Shown instead of a picture that is wrapped.</summary>
    public StageObject? package;

    /// <summary>What the amount stands on.</summary>
    public Image? awardTag;
    public Color specialTagColor = Color.White;
    public Color specialTextColor = Color.White;

    DynamicTextureHolder? awardIcon;
    (Color Tag, Color Words) usual;

    public int GetItemCount { get; private set; }

    public StageObject? GetAwardIcon => awardIcon?.Object;

    /// <param name="needScaleX">The picture is shown mirrored.</param>
    public void SetAwardInfo(string imagePath, string imageName, int itemCount, string? bgName, bool needScaleX, string assetType)
    {
        GetItemCount = itemCount;
        Paint(usual.Tag, usual.Words);
        awardIcon = itemCount == 0 ? awardIcon1 : awardIcon2;
        awardIcon1?.Object.SetActive(itemCount == 0);
        awardIcon2?.Object.SetActive(itemCount != 0);
        package?.SetActive(false);
        ShowTag(false);
        if (assetType == "Room")
            ShowSpecial("Common_RoomGet");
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

    /// <summary>Shows the tag with these words, or with the text whose key they are.</summary>
    public void SetCountText(string text)
    {
        ShowTag(true);
        awardNum?.LocaleKey = text;
    }

    /// <summary>The tag tells what is special about it.</summary>
    public void ShowSpecial(string words, bool isWrapped = false)
    {
        package?.SetActive(isWrapped);
        awardIcon?.Object.SetActive(!isWrapped);
        Paint(specialTagColor, specialTextColor);
        SetCountText(words);
    }

    protected override void Created() => usual = (awardTag?.Color ?? Color.White, awardNum?.Get<Text>()?.Color ?? Color.White);

    void ShowTag(bool isShown)
    {
        awardTag?.Object.SetActive(isShown);
        awardNum?.Object.SetActive(isShown);
    }

    void Paint(Color tag, Color words)
    {
        if (awardTag.Exists())
            awardTag.Color = tag;
        if (awardNum?.Get<Text>() is { } label)
            label.Color = words;
    }
}
