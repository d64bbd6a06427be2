namespace Casolet.Widgets;

/// <summary>Extension methods that animate 2D shapes or convert them to meshes.</summary>
public static class Extensions
{
    /// <summary>Writes the vertices and triangles of a shape to a mesh, unless the mesh already contains them.</summary>
    public static void FillMesh(this VertexFrame frame, Mesh mesh)
    {
        var indices = frame.indices ?? [];
        if (mesh.Parts is [var shown] && shown.AsSpan().SequenceEqual(indices) && HasSameVertices(mesh.Vertices, frame))
            return;
        mesh.Set(Array.ConvertAll(frame.vertices ?? [], static vertex => new Vertex(new(vertex.x, vertex.y), vertex.uv, vertex.color)), [.. indices]);
    }

    /// <summary>Gradually changes a graphic to another shape, but only the values in its <see cref="VertexFrame.tweenType"/>.</summary>
    /// <param name="isRelative">Whether to add the new values to the current ones instead of replacing them.</param>
    public static Tween<VertexFrame> TwFrame(this UniversalGraphic graphic, VertexFrame to, double duration, bool isRelative = false) =>
        Move(graphic, () => graphic.frame, value => graphic.frame = value, to, duration, isRelative);

    public static Tween<VertexFrame> TwControlFrame(this UniversalShapeImage image, VertexFrame to, double duration, bool isRelative = false) =>
        Move(image, () => image.controlFrame, value => image.controlFrame = value, to, duration, isRelative);

    /// <summary>Gradually distorts an image. The curve's times range from 0 (start) to 1 (end).</summary>
    public static Motion TwControlFrameCurve(this UniversalShapeImage image, VertexFrameCurve curve, double duration) =>
        Tween.AnimateProgress(share => image.controlFrame = curve.Evaluate(share), duration).Of(image);

    public static Motion TwFillFrameCurve(this UniversalShapeImage image, VertexFrameCurve curve, double duration) =>
        Tween.AnimateProgress(share => image.frame = curve.Evaluate(share), duration).Of(image);

    static Tween<VertexFrame> Move(UniversalGraphic graphic, Func<VertexFrame> get, Action<VertexFrame> set,
        VertexFrame to, double duration, bool isRelative)
    {
        if (to.Length != get().Length)
            Log.Error($"顶点数不相同，不能Tween: {graphic.Object.Path}");
        return Tween.To(get, set, to, duration, (from, end, share) => from + (end - from).Only(to.tweenType) * share,
            isRelative ? start => start + to.Only(to.tweenType) : null).Of(graphic);
    }

    static bool HasSameVertices(Vertex[] shown, VertexFrame frame)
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
