// A rectangle with round corners, filled or as a frame.
// detail0: width, height, width of the soft edge, width of the frame (0 if filled).
// detail1: radii of the upper left, upper right, lower right and lower left corner.
// detail2: position and size of the sprite in its texture.
#pragma details

float corner(vec2 place, vec2 side, float radius) {
    vec2 beyond = place * side - (detail0.xy - detail0.z) * 0.5 + radius;
    return min(beyond.x, beyond.y) > 0.0 ? length(beyond) - radius : -1e6;
}

float cover(float far) {
    return clamp(0.5 - far / max(detail0.z, fwidth(far)), 0.0, 1.0);
}

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    vec2 place = ((uv - detail2.xy) / detail2.zw - 0.5) * detail0.xy;
    vec2 beyond = abs(place) - (detail0.xy - detail0.z) * 0.5;
    float far = max(beyond.x, beyond.y);
    far = max(far, max(corner(place, vec2(-1.0, 1.0), detail1.x), corner(place, vec2(1.0), detail1.y)));
    far = max(far, max(corner(place, vec2(1.0, -1.0), detail1.z), corner(place, vec2(-1.0), detail1.w)));
    float shown = cover(far);
    if (detail0.w > 0.0) shown *= 1.0 - cover(far + detail0.w);
    return texel(uv) * color * shown;
}
