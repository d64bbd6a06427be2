// An image with round corners that fills its rectangle.
uniform vec4 _WidthHeightRadius;
uniform vec4 _Picture;

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    vec2 middle = _WidthHeightRadius.xy * 0.5;
    float radius = clamp(_WidthHeightRadius.z, 0.0, min(middle.x, middle.y));
    vec2 place = (uv - _Picture.xy) / _Picture.zw * _WidthHeightRadius.xy - middle;
    vec2 beyond = abs(place) - middle + radius;
    float far = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - radius;
    return texel(uv) * color * clamp(0.5 - far / max(fwidth(far), 1e-5), 0.0, 1.0);
}
