// Bloom. Pass 0 selects bright light, pass 1 reduces the size of the texture, and the last pass enlarges it again. All of them add to their target.
#pragma blend Add
uniform vec4 _Filter;
uniform float _BloomIntensity;

vec4 around(vec2 uv, float far) {
    vec2 way = far * vec2(dFdx(uv.x), dFdy(uv.y));
    return (texel(uv + way) + texel(uv - way) + texel(uv + way * vec2(1.0, -1.0)) + texel(uv - way * vec2(1.0, -1.0))) * 0.25;
}

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
#if PASS == 0
    vec4 light = around(uv, 0.5);
    float bright = max(light.r, max(light.g, light.b));
    float soft = clamp(bright - _Filter.y, 0.0, _Filter.z);
    float share = max(soft * soft * _Filter.w, bright - _Filter.x) / max(bright, 0.00001);
    return vec4(light.rgb * share * _BloomIntensity, 1.0);
#elif PASS == 1
    return around(uv, 0.5);
#else
    return around(uv, 1.0) * 0.5;
#endif
}
