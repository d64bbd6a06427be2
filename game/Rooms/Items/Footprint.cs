namespace Casolet.Rooms;

/// <summary>Shows the cells that a dragged item would cover: green if it fits, red if it doesn't.</summary>
public sealed class Footprint : Component
{
    /// <summary>Width of the glow around the area under a dragged item, in grid cells.</summary>
    const int GlowWidth = 2;

    const string ShaderCode = """
        uniform vec4 _Size;
        uniform float _IsAllowPlace;
        vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
            vec3 tone = mix(vec3(0.70, 0.05, 0.16), vec3(0.27, 0.80, 0.50), _IsAllowPlace);
            float soft = fwidth(uv.x);
            vec2 beyond = max(-uv, uv - _Size.xy);
            float border = max(beyond.x, beyond.y);
            float glow = max(0.0, 1.0 - length(max(beyond, 0.0)) / 2.0);
            vec2 square = _Size.xy / max(floor(_Size.xy / 4.0 + 0.5), 1.0);
            vec2 line = abs(fract(uv / square + 0.5) - 0.5) * square;
            float grid = 1.0 - smoothstep(0.1, 0.1 + soft, min(line.x, line.y));
            vec4 inside = mix(vec4(tone, 1.0) * 0.68, vec4(1.0), grid * 0.42);
            vec4 outside = vec4(tone, 1.0) * glow * glow * 0.6;
            return mix(border < 0.0 ? inside : outside, vec4(1.0), 1.0 - smoothstep(0.3, 0.3 + soft, abs(border)));
        }
        """;

    static readonly Material material = new(Shader.Add(nameof(Footprint), ShaderCode)) { Name = nameof(Footprint) };

    readonly Mesh mesh = new() { Name = nameof(Footprint) };
    (Vector2, Vector2, int, int) shape;

    public void Show(BasePutItemController item, bool isAllowed, Vector2 offset)
    {
        Object.LocalPosition = new Vector3(offset, 0);
        Object.SetActive(true);
        material.Set("_IsAllowPlace", isAllowed ? 1 : 0);
        Outline(item);
    }

    protected override void Created()
    {
        var renderer = Object.Add<MeshRenderer>();
        (renderer.Mesh, renderer.Materials, renderer.SortingLayer) = (mesh, [material], BasePutItemController.DragLayer);
    }

    protected override void Destroyed() => mesh.Destroy();

    // Creates a mesh that covers the item's cells and a glowing border around them.
    void Outline(BasePutItemController item)
    {
        var size = item.currentDegreeData.size;
        var right = new Vector2(GameConst.Parameter2, GameConst.Parameter1);
        var left = new Vector2(-GameConst.Parameter2, GameConst.Parameter1);
        var up = new Vector2(0, GameConst.Parameter4);
        var now = item.Item.Plane switch
        {
            IsoPlane.Type.RightWall => (left, up, size.X, size.Z),
            IsoPlane.Type.LeftWall => (right, up, size.Y, size.Z),
            _ => (right, left, size.Y, size.X),
        };
        var (along, across, length, wide) = now;
        material.Set("_Size", new Vector4(length, wide, 0, 0));
        if (now == shape)
            return;
        shape = now;
        mesh.Set(
            [Corner(-GlowWidth, -GlowWidth), Corner(-GlowWidth, wide + GlowWidth),
                Corner(length + GlowWidth, wide + GlowWidth), Corner(length + GlowWidth, -GlowWidth)],
            [0, 1, 2, 0, 2, 3]);

        Vertex Corner(int a, int b) => new(along * a + across * b, new Vector2(a, b), Color32.White);
    }
}
