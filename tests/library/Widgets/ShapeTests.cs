using System.Numerics;
using Casolet.Library.Tests.Light;
using Casolet.Widgets;

namespace Casolet.Library.Tests.Widgets;

/// <summary>Checks the triangles of all graphics that generate their own mesh.</summary>
[Collection(nameof(HiddenWindow))]
public sealed class ShapeTests : IDisposable
{
    static readonly Sprite picture = new(new Texture(40, 20)) { Border = new(4) };

    static readonly Sprite seen = new(Filled());

    readonly StageObject canvas = new("canvas");

    public ShapeTests() => canvas.Add<Canvas>();

    public void Dispose() => canvas.DestroyNow();

    public static TheoryData<string, Func<StageObject, float, Graphic>> Shapes => new()
    {
        { "round photo", Make<RoundCornerRawImage>((it, value) => (it.Radius, it.TriangleNum) = (value, (int)value)) },
        { "margin", Make<ExtendImage>((it, value) => (it.Sprite, it.extend) = (picture, new(value, 0))) },
        { "margin of a photo", Make<ExtendRawImage>((it, value) => it.extend = new(value)) },
        { "mirrored", Make<AdvancedImage>((it, value) =>
            (it.Sprite, it.Type, it.PixelsPerUnit, it.horizontalMirror, it.verticalMirror, it.KeepsAspect) =
            (picture, ImageType.Sliced, value, true, true, true)) },
        { "hollow", Make<AdvancedImage>((it, value) => (it.Sprite, it.FillsCenter, it.fillBorders) = (picture, false, new(value))) },
        { "sprite's own triangles", Make<AdvancedImage>((it, _) => (it.Sprite, it.IsUseSpriteMesh) = (seen, true)) },
        { "bent quad", Make<UniversalSimpleImage>((it, value) =>
            (it.sprite, it.startFrame, it.preserveAspect) = (picture, CreateBentFrame(value), true)) },
        { "bent sprite", Make<UniversalSimpleImage>((it, value) =>
            (it.sprite, it.startFrame, it.useSpriteMesh) = (seen, CreateBentFrame(value), true)) },
        { "shape in a bent quad", Make<UniversalShapeImage>((it, value) => (it.useControl, it.controlFrame) = (true, CreateBentFrame(value))) },
        { "round rim", Make<UniversalRoundedImage>((it, value) =>
            (it.startFrame, it.outlineWidth) = (VertexFrame.defaultValid.Merge(CreateBentFrame(value)), value)) },
        { "running tiles", Make<TiledImageBatch>((it, value) =>
            (it.Sprite, it.Tiled, it.EnableScroll, it.childAngle) = (picture, new(value, 2), true, value)) },
        { "cut tiles", Make<TiledImageBatch>((it, value) =>
            (it.Sprite, it.Tiled, it.boundaryCut, it.parentAngle, it.padding) = (picture, new(3.5f, value), true, value, new(value, 0))) },
        { "procedural", Make<ProceduralImage>((it, value) =>
            (it.Use<UniformModifier>().radius, it.BorderWidth, it.FalloffDistance) = (value, value, value)) },
    };

    [Theory]
    [MemberData(nameof(Shapes))]
    public void Generated_meshes_have_finite_coordinates_for_any_size_and_setting(string name, Func<StageObject, float, Graphic> make)
    {
        var list = new DrawList();
        foreach (var size in new Vector2[] { default, new(0, 50), new(50, 0), new(1e-3f, 1), new(100, 60), new(1e5f, 3), new(-20, 10) })
            foreach (var value in new[] { 0, 1e-6f, 1, 7.5f, 18.75f, 90, 360, 1e6f, -1, -45 })
            {
                var thing = new StageObject(name, canvas).EnsureRect();
                thing.Size = size;
                var graphic = make(thing, value);
                list.Begin();
                graphic.Draw(list);
                Assert.True(size != new Vector2(100, 60) || value != 7.5f || list.Vertices.Length > 0, $"{name} shows nothing");
                foreach (var vertex in list.Vertices)
                    Assert.True(float.IsFinite(vertex.Position.X + vertex.Position.Y + vertex.Uv.X + vertex.Uv.Y),
                        $"{name} of {size}, set to {value}");
                thing.DestroyNow();
            }
    }

    // Returns a square whose top right corner is pushed inwards.
    static VertexFrame CreateBentFrame(float value)
    {
        var frame = VertexFrame.defaultValid;
        frame.vertices![2].position = new(.5f - value / 7.5f * .2f, .5f - value / 7.5f * .2f, 0);
        return frame;
    }

    static Texture Filled()
    {
        var texture = new Texture(40, 20);
        Array.Fill(texture.Pixels, (byte)255);
        return texture;
    }

    static Func<StageObject, float, Graphic> Make<T>(Action<T, float> set) where T : Graphic, new() => (at, value) =>
    {
        var graphic = at.Add<T>();
        set(graphic, value);
        return graphic;
    };
}
