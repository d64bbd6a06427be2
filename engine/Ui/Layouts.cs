namespace Casolet.Engine;

/// <summary>Which rectangles must be laid out again before the frame is drawn.</summary>
static class Layouts
{
    public static void RectChanged(StageObject thing) { }

    public static void ChildrenChanged(StageObject parent) { }

    public static void Run() { }
}
