using Casolet.Light;

namespace Casolet.Rooms;

/// <summary>Sunlight or moonlight that falls through a room's windows onto the floor.</summary>
public sealed class Sunlight : Renderer, IModelAndSystemUser
{
    const string WindowCatalogueTab = "Window";
    const int TextureSize = 64;

    // Width of the window's frame, relative to the size of the window.
    const float Frame = .14f;

    static readonly Color32 warm = new(255, 226, 160, 58), moonlight = new(168, 196, 255, 90);
    static Texture? panes;

    public Room room = null!;

    public override Rect WorldBounds => room.floorPaper.WorldBounds;

    protected override void Draw(DrawList list)
    {
        if (!panes.Exists())
            panes = CreateWindowTexture();
        // Fade out the sunlight completely before the moonlight appears.
        var (dusk, weather) = (Light2DRenderFeature.Instance.Darkness * 2 - 1, this.GetSystem<WeatherSystem>());
        var color = dusk < 0 ? warm : moonlight;
        color = color with { A = (byte)(color.A * MathF.Abs(dusk) * (1 - weather.Clouds.Value.Strength)) };
        if (color.A == 0 || weather.Night.Value != Color.White)
            return;
        var things = room.GetAllItem();
        for (var i = 0; i < things.Count; i++)
            if (things[i] is { Item.Place.NowState: NowState.OnLeftWall } window
                && window.GetItemBelongTab() == WindowCatalogueTab && window.SortingLayerName != BasePutItemController.DragLayer)
                list.AddQuad(panes, ProjectToFloor(window.GetPutItemData()),
                    new Rect(Frame, Frame, 1 - 2 * Frame, 1 - 2 * Frame), Vector2.Zero, Vector2.One, color, ShadingMode.Additive);
    }

    // Returns the matrix that places the light from a window on the floor.
    Matrix3x2 ProjectToFloor(in PutItemData place)
    {
        var (rows, columns) = (LeftWallCellManager.Rows, LeftWallCellManager.Columns);
        var (foot, left) = (rows - place.IndexX - place.Length, columns - place.IndexY - place.Wide);
        var origin = OnFloor(foot, left);
        var (along, away) = (OnFloor(foot, left + place.Wide) - origin, OnFloor(foot + place.Length, left) - origin);
        return new Matrix3x2(along.X, along.Y, away.X, away.Y, origin.X, origin.Y) * room.Object.WorldMatrix;
    }

    /// <summary>Returns where light that enters at a point of the wall hits the floor, relative to the room's back corner.</summary>
    /// <param name="high">Height of the point above the floor, in cells.</param>
    /// <param name="along">Distance of the point from the back corner, in cells.</param>
    static Vector2 OnFloor(float high, float along)
    {
        var (x, y) = (1.5f * high, along - .2f * high);
        return new((x - y) * GameConst.Parameter2, -(x + y) * GameConst.Parameter1);
    }

    // Creates the image of a window with two by two panes and soft edges.
    static Texture CreateWindowTexture()
    {
        var pixels = new byte[TextureSize * TextureSize * 4];
        for (var i = 0; i < TextureSize * TextureSize; i++)
            pixels.AsSpan(i * 4, 4).Fill((byte)(255 * Strength(i % TextureSize) * Strength(i / TextureSize)));
        return new Texture(TextureSize, TextureSize, pixels);

        static float Strength(int at) => Math.Clamp(Math.Min(at % (TextureSize / 2), TextureSize / 2 - 1 - at % (TextureSize / 2)) / 4f, 0, 1);
    }
}
