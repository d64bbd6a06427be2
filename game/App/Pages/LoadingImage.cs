namespace Casolet.App;

/// <summary>The image that covers the screen during a page change. The logo replaces some of the images.</summary>
static class LoadingImage
{
    const int Logo = -1;

    static readonly int[] order = [2, 1, Logo, 3, 0, 5, 6];

    static int next;

    // Number of the current image. All loading screens of a page change show the same image. Null if none was chosen yet.
    static int? current;

    /// <summary>Until the first decorating tutorial is finished, chooses the image by the old and the new page. Afterwards, does nothing.</summary>
    public static void ChooseByPages(PageNumber from, string to)
    {
        if (!LoadingScene.IsFinishedHomeDecorFirstGuide())
            current = from == PageNumber.P001Main && to == nameof(PageNumber.P003Casolet) ? 0 : Logo;
    }

    /// <summary>Makes the next page change show another image.</summary>
    public static void Reset() => current = null;

    /// <summary>Shows either the logo or an image.</summary>
    public static void Show(StageObject? logo, StageObject? icon)
    {
        var number = current ??= GetNext();
        logo?.SetActive(number == Logo);
        icon?.SetActive(number != Logo);
        if (number != Logo)
            icon.LoadDynamicTexture($"Atlas/Loading/Img_Loading_00{number}.dyn", $"Img_Loading_00{number}");
    }

    static int GetNext()
    {
        if (!LoadingScene.IsFinishedHomeDecorFirstGuide())
            return Logo;
        var number = order[next];
        next = (next + 1) % order.Length;
        return number;
    }
}

/// <summary>Covers a page while it opens or closes, with the same image as <see cref="LoadingScene"/>.</summary>
public sealed class LoadingCover : Component
{
    public StageObject? logo, icon;

    protected override void Created() => LoadingImage.Show(logo, icon);
}
