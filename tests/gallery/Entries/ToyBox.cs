/*
 * Sets up a quilt and three toy animals as sprites with colliders, and lets the animals be
 * dragged. The sliders and the choice write their values to all toys at once. A toy that is let go
 * over the quilt reaches it as an OnDrop message, which the Bed component answers with a wobble.
 */
using System.Numerics;
using Casolet.Widgets;

namespace Casolet.Gallery.Entries;

/// <summary>Demonstrates dragging, with toy animals. The quilt reacts when an animal is dropped on it.</summary>
sealed class ToyBox : WidgetDemo
{
    static readonly string[] animals = ["SittingBunny", "SittingCat", "SittingDog"];

    public override string Subtitle => "SpriteDrag";
    protected override string Expect => "Carry the animals to the quilt; the lever says what they do when you let go";
    protected override string Wall => "#FFFFFF00";

    protected override void Build(StageObject root, StageObject canvas)
    {
        var quilt = Add(root, "Quilt", new(0, -3.4f, 1), 7, 0);
        // The collider takes the unscaled bounds of the sprite, because the object's scale already
        // applies to it.
        quilt.Add<BoxCollider2D>().Size = quilt.Get<SpriteRenderer>()!.LocalBounds.Size;
        quilt.Add<Bed>();
        SpriteDrag[] toys =
        [
            .. animals.Select((animal, i) =>
            {
                // Orders 1 to 3 keep the toys above the quilt, which has order 0.
                var toy = Add(root, animal, new(i * 3.2f - 3.2f, 5.1f, 0), 2.7f, i + 1);
                toy.Add<BoxCollider2D>().Size = toy.Get<SpriteRenderer>()!.LocalBounds.Size;
                var drag = toy.Add<SpriteDrag>();
                (drag.dragChangeOrder, drag.dragOffsetZ, drag.sendHoverEvent) = (10, -1, true);
                return drag;
            }),
        ];
        AddSlider("Lift", 1, 1.6f, 1.2f, value => Array.ForEach(toys, toy => toy.dragChangeScale = value));
        AddSlider("Tilt", -40, 40, 8, value => Array.ForEach(toys, toy => toy.dragChangeRotate = value));
        // Every effect but None also turns on the automatic return.
        AddChoice("Let go", Enum.GetValues<DragBackEffect>(), value =>
            Array.ForEach(toys, toy => (toy.backEffect, toy.releaseAutoBack) = (value, value != DragBackEffect.None)));
    }

    static StageObject Add(StageObject root, string picture, Vector3 at, float width, int order)
    {
        var thing = new StageObject(picture, root) { LocalPosition = at };
        var renderer = thing.Add<SpriteRenderer>();
        (renderer.Sprite, renderer.OrderInLayer) = (Load($"Atlas/Scenes/{picture}.dyn#{picture}"), order);
        // Needs the sprite to be set, since the factor comes from its bounds: a sprite 2 units
        // wide becomes 7 wide with a factor of 3.5. Height uses the same factor, which keeps the
        // proportions.
        thing.LocalScale = new Vector3(new Vector2(width / renderer.LocalBounds.Width), 1);
        return thing;
    }
}

/// <summary>A bed that wobbles when a toy is dropped on it.</summary>
sealed class Bed : Component
{
    /// <summary>
    /// Called by message and not by code here, so the method's name and parameter have to match
    /// what the drag sends.
    /// </summary>
    [ReceivesMessage]
    void OnDrop(StageObject toy)
    {
        // Ends a wobble that is still running, so that two don't change the scale at the same
        // time.
        Motions.KillAllOf(Object);
        Object.PunchScale(Object.LocalScale * .04f, .5, 6);
    }
}
