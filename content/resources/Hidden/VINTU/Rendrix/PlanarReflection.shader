// The first pass mirrors the view at a plane. The second pass blurs the reflection, more with growing distance from the plane.
uniform vec4 ReflectionData[3];
uniform vec4 _View;

float above(vec2 place) { return dot(ReflectionData[0].xy, place) + ReflectionData[0].w; }

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    vec2 place = _View.xy + uv * _View.zw;
    float far = -above(place);
    if (far < 0.0) return vec4(0.0);
#if PASS == 0
    vec2 from = (place + 2.0 * far * ReflectionData[0].xy - _View.xy) / _View.zw;
    // Stretch the visible part beyond the upper edge of the view, where there is nothing to reflect.
    float limit = ReflectionData[2].y, over = from.y - limit;
    if (over > 0.0 && limit < 1.0) from.y = limit + (1.0 - limit) * (1.0 - exp(-over / (1.0 - limit) * ReflectionData[2].z));
    return vec4(texel(clamp(from, 0.0, 1.0)).rgb, 1.0);
#else
    vec2 way = ReflectionData[1].xy * min(0.5 + far * 1.5, 4.0);
    vec4 sum = texel(uv) * 0.28;
    sum += (texel(uv + way * vec2(1.0, 0.4)) + texel(uv - way * vec2(1.0, 0.4)) + texel(uv + way * vec2(-0.4, 1.0)) + texel(uv - way * vec2(-0.4, 1.0))) * 0.18;
    return sum;
#endif
}
