using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>Frames as meshes and in motion.</summary>
public static class Extensions
{
    /// <summary>Puts the frame into a mesh, in its own units. One that holds it already stays as it is.</summary>
    public static void FillMesh(this VertexFrame frame, Mesh mesh)
    {
        var indices = frame.indices ?? [];
        if (mesh.Parts is [var shown] && shown.AsSpan().SequenceEqual(indices) && Holds(mesh.Vertices, frame))
            return;
        mesh.Set(Array.ConvertAll(frame.vertices ?? [], static vertex => new Vertex(new(vertex.x, vertex.y), vertex.uv, vertex.color)), [.. indices]);
    }

    /// <summary>Moves the channels that the other frame names.</summary>
    /// <param name="isRelative">Adds the other frame to what is there at the start.</param>
    public static Tween<VertexFrame> TwFrame(this UniversalGraphic graphic, VertexFrame to, double duration, bool isRelative = false) =>
        Move(graphic, () => graphic.frame, value => graphic.frame = value, to, duration, isRelative);

    public static Tween<VertexFrame> TwControlFrame(this UniversalShapeImage image, VertexFrame to, double duration, bool isRelative = false) =>
        Move(image, () => image.controlFrame, value => image.controlFrame = value, to, duration, isRelative);

    /// <summary>Follows a curve whose keys lie between 0 and 1. Only the keys have eases.</summary>
    public static Motion TwControlFrameCurve(this UniversalShapeImage image, VertexFrameCurve curve, double duration) =>
        Tween.Along(share => image.controlFrame = curve.Evaluate(share), duration).Of(image);

    public static Motion TwFillFrameCurve(this UniversalShapeImage image, VertexFrameCurve curve, double duration) =>
        Tween.Along(share => image.frame = curve.Evaluate(share), duration).Of(image);

    static Tween<VertexFrame> Move(UniversalGraphic graphic, Func<VertexFrame> get, Action<VertexFrame> set,
        VertexFrame to, double duration, bool isRelative)
    {
        if (to.Length != get().Length)
            Log.Error($"顶点数不相同，不能Tween: {graphic.Object.Path}");
        return Tween.To(get, set, to, duration, (from, end, share) => from + (end - from).Only(to.tweenType) * share,
            isRelative ? start => start + to.Only(to.tweenType) : null).Of(graphic);
    }

    static bool Holds(Vertex[] shown, VertexFrame frame)
    {
        if (shown.Length != frame.Length)
            return false;
        for (var i = 0; i < shown.Length; i++)
            if (shown[i].Position != new System.Numerics.Vector2(frame[i].x, frame[i].y)
                || shown[i].Uv != frame[i].uv || shown[i].Color != frame[i].color)
                return false;
        return true;
    }
}
