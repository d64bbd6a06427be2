/*
 * Fills a canvas from top to bottom with text samples, using y as a running position that each
 * block lowers for the next one. The greetings come first, then a styled title, then the same long
 * text twice, side by side, to compare wrapping with shrinking.
 */
using System.Numerics;

namespace Casolet.Gallery.Entries;

/// <summary>Demonstrates texts in several scripts and writing directions, with an outline and a shadow, wrapped, and shrunk to fit.</summary>
sealed class Texts : Entry
{
    public override void Show(StageObject root)
    {
        var canvas = UiBuilder.Canvas(root);
        UiBuilder.AddRectangle(canvas, 0, 0, 1080, 1920, "#FFF9F1");
        var y = 860f;
        // The zero-width spaces in the Thai greeting mark word boundaries, since Thai is written
        // without spaces between words.
        string[] greetings =
        [
            "Welcome home, Mina!", "Добро пожаловать домой", "مرحبًا بك في بيتك 123 Casolet", "ยินดี\u200Bต้อนรับ\u200Bกลับ\u200Bบ้าน",
            "欢迎回家！", "おかえりなさい！", "집에 온 걸 환영해요!", "Chào mừng bạn về nhà — İstanbul",
        ];
        foreach (var text in greetings)
        {
            UiBuilder.Text(canvas, text, 0, y, 1000, 80, 52);
            // Eight greetings bring y from 860 down to 188.
            y -= 84;
        }
        UiBuilder.Text(canvas, "Decorate", 0, y - 40, 900, 160, 130, "#FFFFFF").TextMaterial = new TextMaterial
        {
            OutlineColor = Color.Parse("#B5503F"),
            OutlineWidth = .09f,
            ShadowColor = Color.Parse("#5A3A3466"),
            ShadowOffset = new Vector2(0, -.06f),
        };
        y -= 190;
        var words = "A soft toy world: clay, felt, painted wood, china and leaves under one warm sun; calm backgrounds; "
            + "color and contrast where the eye should go (and small stories everywhere).";
        // The two columns are 460 wide and centered at -255 and 255, which leaves a gap of 50.
        UiBuilder.Text(canvas, words, -255, y - 150, 460, 330, 34).Alignment = TextAlignment.TopLeft;
        var fitted = UiBuilder.Text(canvas, words, 255, y - 150, 460, 150, 60);
        // Lets the text shrink from 60 down to 12 to fit a box less than half as tall as the left
        // one.
        fitted.MinSize = 12;
        UiBuilder.Text(canvas, "The smallest words that one can still read with ease: 22 px", 0, y - 360, 1000, 40, 22);
    }
}
