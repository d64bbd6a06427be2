// A glass ball that refracts the scene behind it.
#pragma tag Transparent
uniform sampler2D _GrabPassColorTexture;
uniform float _Bends;

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    vec2 way = uv * 2.0 - 1.0;
    float far = dot(way, way), edge = clamp((1.0 - far) * 40.0, 0.0, 1.0);
    vec2 radius = abs(vec2(dFdx(screen(at).x) / dFdx(uv.x), dFdy(screen(at).y) / dFdy(uv.y))) * 0.5;
    if (far > 1.0) return vec4(0.0);
    float high = sqrt(1.0 - far);
    // The view through the ball is upside down.
    vec2 place = screen(at) - way * radius * (1.0 + (1.0 - high) * 1.2) * 1.5 * _Bends;
    vec3 behind = texture(_GrabPassColorTexture, clamp(place, 0.0, 1.0)).rgb;
    vec3 glass = mix(vec3(0.80, 0.90, 0.97), behind, _Bends);
    float gleam = 1.0 - smoothstep(0.0, 0.25, length(way - vec2(-0.36, 0.42))) + 0.35 * (1.0 - smoothstep(0.0, 0.12, abs(length(way - vec2(0.1, -0.1)) - 0.82))) * max(0.0, -way.y);
    glass = glass * (0.78 + 0.3 * high) + gleam * 0.85;
    return vec4(min(glass, 1.0), 1.0) * edge * (_Bends > 0.0 ? 1.0 : 0.55 + 0.3 * gleam);
}
