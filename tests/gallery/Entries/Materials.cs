/*
 * Shows a ball over a card for each blend mode, and two flags that wave with the help of a custom
 * shader. Show builds the sprites through its helper Add and gives them their materials.
 * ShaderClock supplies the time that the shader reads, so the flags move only while it runs.
 */
using System.Numerics;

namespace Casolet.Gallery.Entries;

/// <summary>Demonstrates all blend modes, and a custom shader that two waving flags use with different values.</summary>
sealed class Materials : Entry
{
    /// <summary>
    /// The wind grows with uv.x, which keeps the left edge still as if tied to a pole. The factor
    /// 18.85 is about six times pi, so three pairs of stripes fit on the cloth. SHINY adds moving
    /// highlights.
    /// </summary>
    const string WaveShader = """
        uniform vec4 _Stripe;
        uniform float _Speed;
        uniform float _Time;
        vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
            float wind = sin(uv.x * 7.0 - _Time * _Speed) * 0.07 * uv.x;
            vec2 place = vec2(uv.x, (uv.y - 0.5) * 1.2 + 0.5 + wind);
            if (place.y < 0.0 || place.y > 1.0) return vec4(0.0);
            vec4 cloth = mix(color, _Stripe, smoothstep(-0.05, 0.05, sin(place.y * 18.85)));
        #ifdef SHINY
            cloth.rgb += 0.35 * max(0.0, cos(uv.x * 7.0 - _Time * _Speed));
        #endif
            return cloth * texel(uv).a;
        }
        """;

    public override void Show(StageObject root)
    {
        var names = Enum.GetValues<Blend>();
        var canvas = UiBuilder.Canvas(root);
        for (var i = 0; i < names.Length; i++)
        {
            // The card lies at z 2 and the ball at z 1, so the ball has something to blend with.
            var y = 7.6f - i * 1.9f;
            Add(root, Pictures.Card(Color.Parse("#4F7FA8"), Color.Parse("#3A5F80")), new Vector3(-1.5f, y, 2), new Vector2(4.4f, 1.7f));
            var ball = Add(root, Pictures.Ball(Color.Parse("#F3A65B"), 150), new Vector3(-0.4f, y, 1));
            ball.Material = new Material(Shader.Default) { Blend = names[i] };
            UiBuilder.Text(canvas, names[i].ToString(), 260, y * 100, 360, 80, 48);
        }

        // Looks for the shader by name first, so that a second visit uses the one already added.
        var flag = new Material(Shader.Find("Wave") ?? Shader.Add("Wave", WaveShader));
        flag.Set("_Stripe", Color.Parse("#EF6F8A"));
        flag.Set("_Speed", 3);
        // The second flag sets only its stripe and the switch, and relies on the copy for the
        // speed of 3.
        var own = flag.Copy();
        own.Set("_Stripe", Color.Parse("#5FAE97"));
        own.Switch("SHINY", true);
        var cloth = new Sprite(Pictures.Make(64, 40, static (_, _) => Color.White));
        Add(root, cloth, new Vector3(-2.4f, -4.6f, 0)).Material = flag;
        Add(root, cloth, new Vector3(2.4f, -4.6f, 0)).Material = own;
        // The shared cloth sprite tells the flags apart from the cards and balls, which keep their
        // scale.
        foreach (var renderer in root.GetAllInChildren<SpriteRenderer>())
            if (renderer.Sprite == cloth)
                renderer.Object.LocalScale = new Vector3(6.5f, 6.5f, 1);
        root.Add<ShaderClock>();
    }

    /// <summary>
    /// Without a size, the sprite keeps its default mode and dimensions.
    /// </summary>
    static SpriteRenderer Add(StageObject root, Sprite sprite, Vector3 at, Vector2? size = null)
    {
        var renderer = new StageObject("sprite", root) { LocalPosition = at }.Add<SpriteRenderer>();
        renderer.Sprite = sprite;
        if (size is { } fixedSize)
            (renderer.Mode, renderer.Size) = (SpriteMode.Sliced, fixedSize);
        return renderer;
    }
}

sealed class ShaderClock : UpdatableComponent
{
    float time;

    /// <summary>
    /// A global value reaches both flag materials at once, so they wave in step.
    /// </summary>
    protected override void Update() => Material.SetGlobal("_Time", time += Clock.Delta);
}
