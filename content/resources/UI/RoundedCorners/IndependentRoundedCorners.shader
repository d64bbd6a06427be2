// An image with a separate radius for each corner. A rotated rectangle connects the points where
// the corners begin to bend. Pixels outside it belong to a corner and must be within its circle.
uniform vec4 _rect2props;
uniform vec4 _halfSize;
uniform vec4 _r;
uniform vec4 _Picture;

float corner(vec2 place, vec2 side, float radius) {
    return length(place - side * (_halfSize.xy - radius)) - radius;
}

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    vec2 place = ((uv - _Picture.xy) / _Picture.zw * 2.0 - 1.0) * _halfSize.xy;
    vec2 beyond = abs(place) - _halfSize.xy;
    float far = max(beyond.x, beyond.y);
    vec2 way = place - _rect2props.xy;
    way = vec2(way.x - way.y, way.x + way.y) * 0.70710677;
    if (way.x < -_rect2props.z) far = max(far, corner(place, vec2(-1.0, 1.0), _r.x));
    if (way.y > _rect2props.w) far = max(far, corner(place, vec2(1.0), _r.y));
    if (way.x > _rect2props.z) far = max(far, corner(place, vec2(1.0, -1.0), _r.z));
    if (way.y < -_rect2props.w) far = max(far, corner(place, vec2(-1.0), _r.w));
    return texel(uv) * color * clamp(0.5 - far / max(fwidth(far), 1e-5), 0.0, 1.0);
}
