using Casolet.Engine;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Votes;

/// <summary>The name of a contest, on a ribbon in its color.</summary>
public static class ContestPlate
{
    /// <summary>The ribbon whose ends are folded behind it; its middle can be stretched.</summary>
    public const string Banner = "_2";

    const string Pictures = "Atlas/Vote/ContestTexture/";

    /// <summary>The plate over the windows and pages in which entries are shown or made.</summary>
    public static void Show(Image? plate, Text? name, int contestId)
    {
        Show(plate, name, contestId, Banner);
        plate?.Object.SetActive(true);
    }

    /// <param name="kind">What the ribbon's picture is called after the contest's own.</param>
    public static void Show(Image? ribbon, Text? name, int contestId, string kind)
    {
        if (VoteSystem.GetConfig(contestId) is not { } contest)
            return;
        name?.Get<LocaleController>()?.LocaleKey = contest.name;
        if (name.Exists() && Color.TryParse(contest.nameColor, out var color))
            name.Color = color;
        // The ribbon's color also rims the letters.
        if (ShowPicture(ribbon, contest.bg + kind) is { } tone && name.Exists()
            && ResourceUtil.LoadAsset<TextMaterial>($"Fonts/SourceHanSansSC-Bold SDF {tone}.mat") is { } letters)
            name.Letters = letters;
    }

    /// <summary>Tells what the picture is called.</summary>
    public static string? ShowPicture(Image? image, string picture)
    {
        if (!image.Exists()
            || ResourceUtil.LoadAsset<DynamicTexture>($"{Pictures}{picture}.dyn") is not { } atlas || atlas.RectAt(0) is not { } place)
            return null;
        image.Sprite = place.CreateSprite(atlas.texture);
        return place.name;
    }
}
