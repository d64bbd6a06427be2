/*
 * Shows one ball per easing function, each moving the same way in the same time so that the curves
 * can be compared, and below them a ball driven by a sequence. The motions repeat endlessly, so
 * Show only has to start them.
 */
using System.Numerics;

namespace Casolet.Gallery.Entries;

/// <summary>
/// Demonstrates easing functions side by side, and a sequence of animations that makes a ball jump and change its color, forwards and backwards.
/// </summary>
sealed class EasingFunctions : Entry
{
    static readonly Ease[] eases = [Ease.Linear, Ease.OutQuad, Ease.InOutSine, Ease.OutBack, Ease.OutElastic, Ease.OutBounce];

    public override void Show(StageObject root)
    {
        var canvas = UiBuilder.Canvas(root);
        foreach (var (i, ease) in eases.Index())
        {
            // Rows run from 7 down to 0.5. Labels use canvas units, 100 to a stage unit: the
            // second row at 5.7 has its label at 560.
            var y = 7 - i * 1.3f;
            UiBuilder.Text(canvas, $"{ease}", -330, y * 100 - 10, 300, 60, 38);
            var ball = new StageObject($"{ease}", root) { LocalPosition = new Vector3(-1.4f, y, 0) };
            ball.Add<SpriteRenderer>().Sprite = Pictures.Ball(Color.Parse("#8FB8E8"), 90);
            ball.MoveLocalTo(new Vector3(4.4f, y, 0), 1.6).With(ease).After(0.4).Loops(Motion.Endless, Looping.BackAndForth);
        }
        var hopper = new StageObject("hopper", root) { LocalPosition = new Vector3(0, -4, 0) };
        var look = hopper.Add<SpriteRenderer>();
        look.Sprite = Pictures.Ball(Color.White, 220);
        look.Color = Color.Parse("#EF9BAA");
        // Join runs the color change together with the fall before it, both 0.4 seconds. The
        // sprite is white so that the color alone tints it. One pass takes 1.45 seconds, pause
        // included.
        new Sequence()
            .Append(hopper.MoveLocalYTo(-1.5f, 0.4))
            .Append(hopper.MoveLocalYTo(-4, 0.4).With(Ease.InQuad))
            .Join(Tween.To(() => look.Color, value => look.Color = value, Color.Parse("#86C7B5"), 0.4))
            .Append(hopper.ScaleTo(new Vector3(1.2f, 0.8f, 1), 0.1))
            .Append(hopper.ScaleTo(Vector3.One, 0.25).With(Ease.OutBack))
            .AppendInterval(0.3)
            .Loops(Motion.Endless, Looping.BackAndForth);
    }
}
