// A Gaussian blur. The first pass is horizontal, the second vertical. _Blur.xy is the distance between two samples, as a fraction of the texture.
uniform vec4 _Blur;

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    vec2 way = PASS == 0 ? vec2(_Blur.x, 0.0) : vec2(0.0, _Blur.y);
    // Five samples replace nine, because each is taken between two pixels and gets both by linear filtering.
    vec4 sum = texel(uv) * 0.2270270270;
    sum += (texel(uv + way * 1.3846153846) + texel(uv - way * 1.3846153846)) * 0.3162162162;
    sum += (texel(uv + way * 3.2307692308) + texel(uv - way * 3.2307692308)) * 0.0702702703;
    return sum;
}
