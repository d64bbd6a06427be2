// Water with reflections and small waves.
#pragma tag Transparent
uniform sampler2D _ScreenSpacePlanarReflectionTexture;
uniform float _Mirrors;

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    vec4 water = texel(uv) * color;
    vec2 place = screen(at) + vec2(sin(at.y * 23.0 + at.x * 2.0) * 0.0025, 0.0);
    vec4 mirrored = texture(_ScreenSpacePlanarReflectionTexture, place);
    return vec4(mix(water.rgb, mirrored.rgb * water.a, _Mirrors * mirrored.a * 0.72), water.a);
}
