using System.Numerics;

namespace Casolet.Gallery;

/// <summary>Creates UI objects. Their positions are relative to the center of the parent.</summary>
static class UiBuilder
{
    public static StageObject Canvas(StageObject root)
    {
        var thing = new StageObject("canvas", root) { ViewLayer = 1 };
        thing.Add<Canvas>();
        return thing;
    }

    public static StageObject AddObject(StageObject parent, string name, float x, float y, float width, float height)
    {
        var thing = new StageObject(name, parent).EnsureRect();
        thing.Size = new Vector2(width, height);
        thing.AnchoredPosition = new Vector2(x, y);
        return thing;
    }

    public static Image AddRectangle(StageObject parent, float x, float y, float width, float height, string color)
    {
        var image = AddObject(parent, "area", x, y, width, height).Add<Image>();
        image.Color = Color.Parse(color);
        return image;
    }

    public static Text Text(StageObject parent, string value, float x, float y, float width, float height, float size, string color = "#4A2C2A")
    {
        var text = AddObject(parent, value, x, y, width, height).Add<Text>();
        text.Value = value;
        text.Size = size;
        text.Color = Color.Parse(color);
        text.IsHitTarget = false;
        return text;
    }
}
