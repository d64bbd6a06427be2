/*
 * Shows a greeting and an animal that follow the chosen language, and puts a star near every
 * anchor position of the visible area. Build fills the text and image components with a default
 * and alternatives, then adds a language choice. Its callback stores the language in the settings
 * and tells both components to refresh.
 */
using System.Numerics;
using Casolet.Base;
using Casolet.Widgets;

namespace Casolet.Gallery.Entries;

/// <summary>Demonstrates a text and an image that depend on the language, and stars that stay at the edges of the visible area.</summary>
sealed class Greetings : WidgetDemo
{
    /// <summary>
    /// The first entry serves as the default text, and the others become translations with a
    /// language key, so the order matters.
    /// </summary>
    static readonly (VTLanguage Language, string Words)[] greetings =
        [
            (VTLanguage.English, "Welcome home"), (VTLanguage.French, "Bienvenue à la maison"), (VTLanguage.German, "Willkommen daheim"),
            (VTLanguage.Japanese, "おかえりなさい"), (VTLanguage.Korean, "집에 온 걸 환영해요"), (VTLanguage.Arabic, "أهلا بك في البيت"),
        ];

    public override string Subtitle => "CultureText, CultureImage, GameViewAnchor";
    protected override string Expect => "The door speaks your language; the stars stay within reach on any screen";
    protected override string Wall => "#FFFFFF00";

    protected override void Build(StageObject root, StageObject canvas)
    {
        AddCard(canvas, 0, 150, 800, 560);
        var animal = UiBuilder.AddObject(canvas, "animal", 0, 230, 320, 320).Add<CultureImage>();
        (animal.defaultLangSprite, animal.otherLangSprite, animal.KeepsAspect) =
            (Load("Atlas/Scenes/SittingBunny.dyn#SittingBunny"), Load("Atlas/Scenes/SittingCat.dyn#SittingCat"), true);
        // The original position repeats the one given to AddObject, so move both together.
        var text = UiBuilder.AddObject(canvas, "greeting", 0, -30, 740, 120).Add<CultureText>();
        (text.Size, text.Color, text.originalPos) = (62, Color.Parse("#4A2C2A"), new(0, -30));
        text.defaultLangStr.text = greetings[0].Words;
        // The keys are lower-case enum names, such as "french". English is skipped because it is
        // already the default.
        text.otherLangStrs = [.. greetings.Skip(1)
            .Select(static one => new TextInfo { langKey = one.Language.ToString().ToLowerInvariant(), text = one.Words })];

        foreach (var place in Enum.GetValues<GameViewAnchorPos>())
        {
            var corner = new StageObject($"{place}", root);
            corner.Add<GameViewAnchor>().anchorPostion = place;
            // Points from the anchor to the middle of the view. A name with Left and Top gives (1,
            // -1), and an axis that the name does not mention stays 0. The star then sits .7 units
            // inwards per axis.
            var inwards = new Vector3(
                $"{place}".Contains("Left") ? 1 : $"{place}".Contains("Right") ? -1 : 0,
                $"{place}".Contains("Bottom") ? 1 : $"{place}".Contains("Top") ? -1 : 0, 0);
            new StageObject("star", corner) { LocalPosition = inwards * .7f }.Add<SpriteRenderer>().Sprite = Common("Icon_common_LevelNum");
        }
        AddChoice("Language", [.. greetings.Select(static one => one.Language)], language =>
        {
            // The setting must change first, because the refresh calls below are not told which
            // language to use.
            SettingReader.ScriptableObject!.Language = language;
            text.OnLanguageSwitched();
            animal.OnLanguageSwitched();
        });
    }
}
