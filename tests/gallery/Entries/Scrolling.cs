using System.Numerics;

namespace Casolet.Gallery.Entries;

/// <summary>Demonstrates a list of 2000 labels with inertia and elastic ends, and an input field above it.</summary>
sealed class Scrolling : Entry
{
    const int Rows = 2000;
    const float RowHeight = 90;

    public override void Show(StageObject root)
    {
        var canvas = UiBuilder.Canvas(root);
        var card = Pictures.Card(Color.White, Color.Parse("#E7B9A5"));
        var field = UiBuilder.AddObject(canvas, "field", 0, 660, 760, 120);
        var face = field.Add<Image>();
        (face.Sprite, face.Type) = (card, ImageType.Sliced);
        var written = UiBuilder.AddObject(field, "input", 0, 0, 700, 100).Add<InputField>();
        written.Label = UiBuilder.Text(written.Object, "", 0, 0, 700, 100, 50);
        written.Placeholder = UiBuilder.Text(written.Object, "Tap and write", 0, 0, 700, 100, 50, "#C9A99A").Object;

        var view = UiBuilder.AddObject(canvas, "view", 0, -180, 860, 1400);
        view.Add<RectMask>();
        view.Add<Image>().Color = Color.Parse("#FFF4E7");
        var content = UiBuilder.AddObject(view, "content", 0, 0, 860, Rows * RowHeight);
        content.AnchorMin = content.AnchorMax = content.Pivot = new Vector2(0.5f, 1);
        content.AnchoredPosition = Vector2.Zero;
        var scroll = view.Add<ScrollView>();
        (scroll.Content, scroll.Viewport) = (content, view);
        for (var i = 0; i < Rows; i++)
            UiBuilder.Text(content, $"Row {i + 1} of {Rows}", 0, (Rows / 2f - i - 0.5f) * RowHeight, 800, RowHeight, 44);
    }
}
