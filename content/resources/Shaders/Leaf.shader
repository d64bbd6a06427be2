// A leaf in front of the sun. Light shines through where the thickness map says that it is thin.
uniform sampler2D _ThicknessMap;
uniform float _Lit;

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    vec4 own = texel(uv) * color;
    float thin = (1.0 - texture(_ThicknessMap, screen(at)).r) * _Lit;
    return vec4(min(own.rgb * (1.0 + thin * 0.5) + vec3(0.26, 0.22, 0.02) * thin * own.a, own.a), own.a);
}
