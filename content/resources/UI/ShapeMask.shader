// Covers everything except a rectangle with round corners. _Size is the softness of its edge.
uniform float _HalfWidth;
uniform float _HalfHeight;
uniform vec4 _Center;
uniform float _Size;

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    vec2 open = vec2(_HalfWidth, _HalfHeight);
    float radius = min(min(open.x, open.y), 48.0);
    vec2 beyond = abs((uv - 0.5) * _Center.zw - _Center.xy) - open + radius;
    float far = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - radius;
    return texel(uv) * color * clamp(far / max(_Size * 4.0, 0.1) + 0.5, 0.0, 1.0);
}
