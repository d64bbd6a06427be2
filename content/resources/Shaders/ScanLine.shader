// A bright circular line that expands, with a glow behind it. It reaches distant objects later.
uniform vec4 _Pos;
uniform vec4 _Color;
uniform float _Destnation;

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    float behind = _Destnation - length(at - _Pos.xy) - second.r * 2.0;
    float line = behind < -0.06 ? 0.0 : smoothstep(-0.06, 0.0, behind) * (0.75 * exp(-behind * 16.0) + 0.14 * exp(-behind * 1.6));
    return vec4(_Color.rgb * line, 1.0) * texel(uv).a;
}
