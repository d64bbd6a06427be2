using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Votes;

/// <summary>Shows the name of a contest on a ribbon in the contest's color.</summary>
public static class ContestRibbon
{
    /// <summary>File name suffix of the ribbons at the top of pages and popups.</summary>
    public const string Banner = "_2";

    const string Pictures = "Atlas/Vote/ContestTexture/";

    /// <summary>Shows the ribbon of a contest at the top of a page or popup.</summary>
    public static void Show(Image? plate, Text? name, int contestId)
    {
        Show(plate, name, contestId, Banner);
        plate?.Object.SetActive(true);
    }

    /// <param name="kind">Suffix that selects one of the contest's ribbon images, such as <see cref="Banner"/>.</param>
    public static void Show(Image? ribbon, Text? name, int contestId, string kind)
    {
        if (VoteSystem.GetConfig(contestId) is not { } contest)
            return;
        name?.Get<LocaleController>()?.LocaleKey = contest.name;
        if (name.Exists() && Color.TryParse(contest.nameColor, out var color))
            name.Color = color;
        // The loaded image is named after its color. Use this name to find the text material with an outline in the same color.
        if (ShowImageAndGetName(ribbon, contest.bg + kind) is { } tone && name.Exists()
            && ResourceUtil.LoadAsset<TextMaterial>($"Fonts/SourceHanSansSC-Bold SDF {tone}.mat") is { } material)
            name.TextMaterial = material;
    }

    /// <summary>Shows a contest's image. If it is a ribbon, returns the name of its color.</summary>
    public static string? ShowImageAndGetName(Image? image, string imageName)
    {
        if (!image.Exists()
            || ResourceUtil.LoadAsset<DynamicTexture>($"{Pictures}{imageName}.dyn") is not { } atlas || atlas.RectAt(0) is not { } place)
            return null;
        image.Sprite = place.CreateSprite(atlas.texture);
        return place.name;
    }
}
