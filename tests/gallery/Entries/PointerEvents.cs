using System.Numerics;

namespace Casolet.Gallery.Entries;

/// <summary>Demonstrates objects in the world and in the UI that can be pressed, clicked and dragged, with a list of the pointer events.</summary>
sealed class PointerEvents : Entry
{
    public override void Show(StageObject root)
    {
        var canvas = UiBuilder.Canvas(root);
        var heard = UiBuilder.Text(canvas, "Press, click and drag something", 0, -620, 960, 560, 38);
        for (var i = 0; i < 3; i++)
        {
            var ball = new StageObject($"ball {i + 1}", root) { LocalPosition = new Vector3(i * 1.5f - 1.5f, 5 - i * 0.4f, -i) };
            ball.Add<SpriteRenderer>().Sprite = Pictures.Ball(Color.Parse(i == 0 ? "#EF9BAA" : i == 1 ? "#F3C65B" : "#86C7B5"), 220);
            ball.Add<CircleCollider2D>().Radius = 1.1f;
            ball.Add<PointerEventLogger>().EventList = heard;
        }
        var card = UiBuilder.AddObject(canvas, "card", 0, -60, 420, 200);
        var face = card.Add<Image>();
        (face.Sprite, face.Type) = (Pictures.Card(Color.White, Color.Parse("#E7B9A5")), ImageType.Sliced);
        UiBuilder.Text(card, "a card", 0, 0, 400, 100, 50);
        card.Add<PointerEventLogger>().EventList = heard;
    }
}

sealed class PointerEventLogger : Component, IPointerDown, IPointerUp, IPointerClick, IPointerDrag
{
    const int Lines = 10;

    public Text? EventList { get; set; }

    public void OnPointerDown(PointerEvent e) => Write("press");

    public void OnPointerUp(PointerEvent e) => Write(e.IsCancelled ? "release (cancelled)" : "release");

    public void OnPointerClick(PointerEvent e) => Write("click");

    public void OnBeginDrag(PointerEvent e) => Write("begin drag");

    public void OnDrag(PointerEvent e)
    {
        if (Object.HasRect)
            Object.AnchoredPosition += e.Delta;
        else
            Object.Position += Camera.Main!.ScreenToWorld(e.Position) - Camera.Main.ScreenToWorld(e.Position - e.Delta);
    }

    public void OnEndDrag(PointerEvent e) => Write("end drag");

    void Write(string what)
    {
        var lines = EventList!.Value.Split('\n').Append($"{Object.Name}: {what}");
        EventList.Value = string.Join('\n', lines.TakeLast(Lines));
    }
}
