/*
 * Fills a plate with the picture, name and color that the configuration holds for the contest in
 * VoteSystem's JoinContestId.
 */
using Casolet.Community;
using Casolet.Config;
using Casolet.Engine;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.App;

/// <summary>The plate with the name of the contest that the player is entering.</summary>
static class ContestPlate
{
    public static void Show(Image plate, Text? name)
    {
        // Comes before the lookup, so the plate is visible even if the contest has no entry;
        // picture and name then stay as they were.
        plate.Object.SetActive(true);
        if (ContestConfigTemplateByte.Instance?.Tem($"{Architecture.Current.GetSystem<VoteSystem>().JoinContestId}") is not { } contest)
            return;
        if (ResourceUtil.LoadAsset<DynamicTexture>($"Atlas/Vote/ContestTexture/{contest.bg}_2.dyn") is { } picture)
        {
            plate.Sprite = picture.RectAt(0)?.CreateSprite(picture.texture);
            plate.SetNativeSize();
        }
        // Sets the key and not the text, which leaves the wording to the LocaleController.
        if (name?.Get<LocaleController>() is { } words)
            words.LocaleKey = contest.name;
        if (name.Exists() && Color.TryParse(contest.nameColor, out var color))
            name.Color = color;
    }
}
