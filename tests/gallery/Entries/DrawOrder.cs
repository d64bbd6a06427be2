using System.Numerics;

namespace Casolet.Gallery.Entries;

/// <summary>
/// Demonstrates the drawing order of overlapping sprites. The first three rows are ordered by sorting layer, by order within
/// a layer, and by depth. Below them, two groups pass each other without mixing their sprites.
/// </summary>
sealed class DrawOrder : Entry
{
    static readonly string[] colors = ["#EF9BAA", "#F3C65B", "#86C7B5", "#8FB8E8"];

    public override void Show(StageObject root)
    {
        SortingLayers.Names = ["Default", "MainScene", "Drag"];
        for (var i = 0; i < 3; i++)
            AddBall(root, i, new Vector3(i * 1.2f - 1.2f, 7, 0)).SortingLayer = SortingLayers.Names[2 - i];
        for (var i = 0; i < 4; i++)
            AddBall(root, i, new Vector3(i * 1.2f - 1.8f, 4, 0)).OrderInLayer = i % 2 * 10 - i;
        for (var i = 0; i < 4; i++)
            AddBall(root, i, new Vector3(i * 1.2f - 1.8f, 1, i % 2 * 3 + i));

        for (var i = 0; i < 2; i++)
        {
            var group = new StageObject("group", root) { LocalPosition = new Vector3(i * 4 - 2, -3, 0) };
            for (var part = 0; part < 4; part++)
                AddBall(group, i * 2 + part % 2, new Vector3(part % 2 * 1.2f - 0.6f, part / 2 * 1.2f - 0.6f, 0)).OrderInLayer = i * 4 + part;
            group.MoveLocalTo(new Vector3(2 - i * 4, -3, 0), 3).With(Ease.InOutSine).Loops(Motion.Endless, Looping.BackAndForth);
        }
    }

    static SpriteRenderer AddBall(StageObject parent, int color, Vector3 at)
    {
        var ball = new StageObject("ball", parent) { LocalPosition = at }.Add<SpriteRenderer>();
        ball.Sprite = Pictures.Ball(Color.Parse(colors[color]), 200);
        return ball;
    }
}
