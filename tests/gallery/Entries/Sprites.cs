/*
 * Builds three independent groups of sprites below the root and leaves them to endless motions, so
 * nothing has to be updated after Show returns. The local Add creates each visible sprite; the
 * mask is an object of its own.
 */
using System.Numerics;

namespace Casolet.Gallery.Entries;

/// <summary>
/// Demonstrates overlapping sprites that change their size, a sliced card that keeps its corners, and a tiled sprite inside a moving mask.
/// </summary>
sealed class Sprites : Entry
{
    public override void Show(StageObject root)
    {
        var colors = new[] { "#EF9BAA", "#86C7B5", "#F3C65B", "#8FB8E8", "#C4B0EC" };
        for (var i = 0; i < 5; i++)
        {
            // Centers the row, from -3.2 to 3.2. Each ball gets its own depth, because neighbours
            // overlap when they grow.
            var ball = Add(root, Pictures.Ball(Color.Parse(colors[i])), new Vector3(i * 1.6f - 3.2f, 5 + MathF.Sin(i), -i));
            // Each ball starts 0.15 s after the previous one, so the growth runs through the row
            // as a wave.
            ball.Object.ScaleTo(1.6f, 0.8).With(Ease.InOutSine).After(i * .15).Loops(Motion.Endless, Looping.BackAndForth);
        }
        var card = Add(root, Pictures.Card(Color.Parse("#FFF9F1"), Color.Parse("#F0D3BF")), new Vector3(0, 1, 0));
        card.Mode = SpriteMode.Sliced;
        card.Size = new Vector2(8, 2);
        card.OrderInLayer = -1;
        // Animates the size instead of the object's scale, which would stretch the corners too.
        Tween.To(() => card.Size, size => card.Size = size, new Vector2(3, 4), 1.5).With(Ease.InOutQuad).Loops(Motion.Endless, Looping.BackAndForth);

        var hole = new StageObject("hole", root) { LocalPosition = new Vector3(0, -4, 0), LocalScale = new Vector3(3, 3, 1) };
        hole.Add<SpriteMask>().Sprite = Pictures.Ball(Color.White);
        // Only the mask moves; the tiles stay in place and are uncovered in turn.
        hole.MoveLocalTo(new Vector3(2, -4, 0), 2).With(Ease.InOutSine).Loops(Motion.Endless, Looping.BackAndForth);
        var behind = Add(root, Pictures.Ball(Color.Parse("#F3C65B"), 32), new Vector3(0, -4, 0));
        behind.Mode = SpriteMode.Tiled;
        behind.Size = new Vector2(9, 4);
        behind.MaskUse = MaskUse.VisibleInside;
    }

    static SpriteRenderer Add(StageObject root, Sprite sprite, Vector3 at)
    {
        var renderer = new StageObject("sprite", root) { LocalPosition = at }.Add<SpriteRenderer>();
        renderer.Sprite = sprite;
        return renderer;
    }
}
