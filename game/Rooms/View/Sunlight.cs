using System.Numerics;
using Casolet.Engine;
using Casolet.Light;

namespace Casolet.Rooms;

/// <summary>
/// The sun, and by night the moon: it throws the panes of the left wall's windows onto the floor and the rugs, where no clouds are
/// before it and no lamps outshine it.
/// </summary>
public sealed class Sunlight : Renderer, IArchitectureMember
{
    const string Windows = "Window";
    const int Pixels = 64;

    // Of a window's height and width, for its frame.
    const float Frame = .14f;

    static readonly Color32 warm = new(255, 226, 160, 58), pale = new(168, 196, 255, 90);
    static Texture? panes;

    public Room room = null!;

    public override Rect WorldBounds => room.floorPaper.WorldBounds;

    protected override void Draw(DrawList list)
    {
        if (!panes.Exists())
            panes = MakePanes();
        // One is gone before the other comes.
        var (dusk, weather) = (Light2DRenderFeature.Instance.Dusk * 2 - 1, this.GetSystem<WeatherSystem>());
        var color = dusk < 0 ? warm : pale;
        color = color with { A = (byte)(color.A * MathF.Abs(dusk) * (1 - weather.Clouds.Value.Strength)) };
        if (color.A == 0 || weather.Night.Value != Color.White)
            return;
        var things = room.GetAllItem();
        for (var i = 0; i < things.Count; i++)
            if (things[i] is { Item.Place.NowState: NowState.OnLeftWall } window
                && window.GetItemBelongTab() == Windows && window.SortingLayerName != BasePutItemController.DragLayer)
                list.Quad(panes, Throw(window.GetPutItemData()),
                    new Rect(Frame, Frame, 1 - 2 * Frame, 1 - 2 * Frame), Vector2.Zero, Vector2.One, color, Paint.Glow);
    }

    // The wall counts its cells from its upper outer corner.
    Matrix3x2 Throw(in PutItemData place)
    {
        var (rows, columns) = (LeftWallCellManager.Rows, LeftWallCellManager.Columns);
        var (foot, left) = (rows - place.IndexX - place.Length, columns - place.IndexY - place.Wide);
        var origin = OnFloor(foot, left);
        var (along, away) = (OnFloor(foot, left + place.Wide) - origin, OnFloor(foot + place.Length, left) - origin);
        return new Matrix3x2(along.X, along.Y, away.X, away.Y, origin.X, origin.Y) * room.Object.WorldMatrix;
    }

    /// <summary>Where a point of the wall is thrown to, from the room's corner.</summary>
    static Vector2 OnFloor(float high, float along)
    {
        var (x, y) = (1.5f * high, along - .2f * high);
        return new((x - y) * GameConst.Parameter2, -(x + y) * GameConst.Parameter1);
    }

    // Two by two, with soft edges.
    static Texture MakePanes()
    {
        var pixels = new byte[Pixels * Pixels * 4];
        for (var i = 0; i < Pixels * Pixels; i++)
            pixels.AsSpan(i * 4, 4).Fill((byte)(255 * Strength(i % Pixels) * Strength(i / Pixels)));
        return new Texture(Pixels, Pixels, pixels);

        static float Strength(int at) => Math.Clamp(Math.Min(at % (Pixels / 2), Pixels / 2 - 1 - at % (Pixels / 2)) / 4f, 0, 1);
    }
}
