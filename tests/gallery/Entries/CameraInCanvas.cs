/*
 * Films bouncing balls with a second camera and shows its picture on a canvas. The camera draws
 * into a render target, which a RawImage in the frame uses as its texture, so the picture stays
 * live.
 */
using System.Numerics;

namespace Casolet.Gallery.Entries;

/// <summary>Demonstrates a camera whose live image is shown in the UI.</summary>
sealed class CameraInCanvas : Entry
{
    public override void Show(StageObject root)
    {
        // The distance keeps the balls away from the rest of the scene. The camera has to use the
        // same offset.
        var far = new Vector3(100, 0, 0);
        for (var i = 0; i < 5; i++)
        {
            var ball = new StageObject("ball", root) { LocalPosition = far + new Vector3(i - 2, -1, i) };
            ball.Add<SpriteRenderer>().Sprite = Pictures.Ball(Color.Parse(i % 2 == 0 ? "#EF9BAA" : "#F3C65B"), 110);
            ball.MoveLocalYTo(1, 0.7).With(Ease.OutQuad).After(i * 0.12).Loops(Motion.Endless, Looping.BackAndForth);
        }
        var eye = new StageObject("eye", root) { LocalPosition = far }.Add<Camera>();
        (eye.Size, eye.Depth, eye.Background) = (2, -1, Color.Parse("#DDF1FA"));
        // As large as the window below, so the picture isn't stretched. The frame leaves 40 units
        // around it.
        eye.Target = new RenderTarget(800, 600);

        var canvas = UiBuilder.Canvas(root);
        var frame = UiBuilder.AddObject(canvas, "frame", 0, 200, 880, 680);
        var face = frame.Add<Image>();
        (face.Sprite, face.Type) = (Pictures.Card(Color.White, Color.Parse("#E7B9A5")), ImageType.Sliced);
        UiBuilder.AddObject(frame, "window", 0, 0, 800, 600).Add<RawImage>().Texture = eye.Target;
        UiBuilder.Text(canvas, "Elsewhere, seen from here", 0, -220, 900, 80, 46);
    }
}
