using Casolet.Widgets;

namespace Casolet.Gallery.Entries;

/// <summary>Demonstrates pages that snap into place, dots that show the current page, toggles, and labels that wrap into rows.</summary>
sealed class PictureBook : WidgetDemo
{
    static readonly string[] animals = ["SittingBunny", "SittingCat", "SittingDog", "SittingBunnyInHat"];

    public override string Subtitle => "PageView, PageIndicator, ToggleImage, WrapLayout";
    protected override string Expect => "Flick through the book, tap a dot or a star; the words find their rows";

    protected override void Build(StageObject root, StageObject canvas)
    {
        var view = UiBuilder.AddObject(canvas, "book", 0, 360, 860, 640);
        view.Add<Image>().Color = Color.Clear;
        view.Add<RectMask>();
        var content = UiBuilder.AddObject(view, "pages", 0, 0, 860 * animals.Length, 640);
        var dots = UiBuilder.AddObject(canvas, "dots", 0, -10, 10, 10).Add<PageIndicator>();
        (dots.defaultState, dots.selectedState, dots.space) =
            (Pictures.Ball(Color.Parse("#D9C3B4"), 34), Pictures.Ball(Color.Parse("#F28B8B"), 34), 26);
        foreach (var (i, animal) in animals.Index())
        {
            var page = UiBuilder.AddObject(content, animal, 0, 0, 860, 640);
            page.AnchorMin = page.AnchorMax = new(0, .5f);
            page.AnchoredPosition = new(i * 860, 0);
            AddCard(page, 0, 0, 800, 620);
            Picture(page, Load($"Atlas/Scenes/{animal}.dyn#{animal}"), 0, 20, 480, 480).KeepsAspect = true;
            var star = UiBuilder.AddObject(page, "star", 310, -220, 110, 110).Add<ToggleImage>();
            (star.OnSprite, star.OffSprite, star.KeepsAspect) =
                (Load("Atlas/MatchTask/UIMarchTask.dyn#Img_March_Star_s"), Load("Atlas/MatchTask/UIMarchTask.dyn#Img_March_Star"), true);
            star.IsOn = i == 0;
        }
        var book = view.Add<PageView>();
        (book.Content, book.Horizontal, book.Vertical, book.pageIndicator) = (content, true, false, dots);

        var words = UiBuilder.AddObject(canvas, "words", 0, -90, 860, 100);
        words.Pivot = new(.5f, 1);
        var rows = words.Add<WrapLayout>();
        (rows.spacing, rows.childAlignment) = (new(18, 16), TextAlignment.Top);
        (string Word, int Width)[] traits =
        [
            ("soft ears", 230), ("naps a lot", 250), ("likes buns", 250), ("shy", 120),
            ("afraid of thunder", 390), ("sings", 150), ("early bird", 250),
        ];
        foreach (var (word, width) in traits)
        {
            var tag = UiBuilder.AddObject(words, word, 0, 0, width, 76).Add<ProceduralImage>();
            tag.Color = Color.Parse("#F6D9A8");
            tag.Use<RoundModifier>();
            UiBuilder.Text(tag.Object, word, 0, 0, width, 76, 40);
        }
        AddSlider("Page", 0, animals.Length - 1, 0, value => book.ShowPage((int)MathF.Round(value)));
        AddSlider("Glide", .05f, .6f, .2f, value => book.pageDamp = value);
        AddSlider("Row", 420, 960, 860, value =>
        {
            words.Size = new(value, words.Size.Y);
            rows.RebuildLayout();
        });
    }
}
