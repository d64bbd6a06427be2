/*
 * Lays out labelled pictures in three rows to compare the image types. Add creates each picture at
 * 180 by 180 with its caption, and Show then changes the size, type or fill of the returned image.
 * The pictures in the last row are animated by endless tweens.
 */
using System.Numerics;

namespace Casolet.Gallery.Entries;

/// <summary>Demonstrates all types of images: simple, with a fixed aspect ratio, sliced, tiled, and filled in several ways.</summary>
sealed class Images : Entry
{
    public override void Show(StageObject root)
    {
        var canvas = UiBuilder.Canvas(root);
        var ball = Pictures.Ball(Color.Parse("#EF9BAA"));
        var card = Pictures.Card(Color.White, Color.Parse("#E7B9A5"));
        Add(canvas, "as it is", -330, 620, ball);
        Add(canvas, "wide", 0, 620, ball).Object.Size = new Vector2(280, 140);
        // Gets the same 280 by 140 frame as its neighbour, so that only the aspect ratio setting
        // differs.
        var keeps = Add(canvas, "keeps its shape", 330, 620, ball);
        (keeps.Object.Size, keeps.KeepsAspect) = (new Vector2(280, 140), true);

        var sliced = Add(canvas, "sliced", -250, 260, card);
        (sliced.Type, sliced.Object.Size) = (ImageType.Sliced, new Vector2(420, 200));
        var tiled = Add(canvas, "tiled", 250, 260, Pictures.Ball(Color.Parse("#86C7B5"), 64));
        (tiled.Type, tiled.Object.Size) = (ImageType.Tiled, new Vector2(420, 200));

        (FillMethod Method, bool FromEnd)[] ways = [(FillMethod.Horizontal, false), (FillMethod.Vertical, true), (FillMethod.Radial, false)];
        // The index places the three pictures at x -330, 0 and 330.
        foreach (var (i, (method, fromEnd)) in ways.Index())
        {
            var filled = Add(canvas, $"{method}", i * 330 - 330, -120, Pictures.Ball(Color.Parse("#F3C65B")));
            (filled.Type, filled.FillMethod, filled.FillsFromEnd, filled.FillAmount) = (ImageType.Filled, method, fromEnd, 0);
            // The fill starts at 0, grows to 1 in two seconds and then runs back. Each pass of the
            // loop has its own variable, so every tween drives its own picture.
            Tween.To(() => filled.FillAmount, value => filled.FillAmount = value, 1, 2)
                .With(Ease.InOutSine).Loops(Motion.Endless, Looping.BackAndForth);
        }
    }

    static Image Add(StageObject canvas, string name, float x, float y, Sprite sprite)
    {
        var image = UiBuilder.AddObject(canvas, name, x, y, 180, 180).Add<Image>();
        image.Sprite = sprite;
        UiBuilder.Text(canvas, name, x, y - 150, 400, 60, 34);
        return image;
    }
}
