// The first pass spreads colours sideways, the second up and down, and only within the marked things.
uniform vec4 _Kernel[32];
uniform vec4 _SSSScaler;
uniform float _Samples;
uniform sampler2D _MaskTex;

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    float marked = texture(_MaskTex, uv).a;
    vec4 own = texel(uv);
    if (marked < 0.01) return PASS == 0 ? own : vec4(0.0);
    vec2 way = PASS == 0 ? vec2(_SSSScaler.x, 0.0) : vec2(0.0, _SSSScaler.y);
    vec3 sum = own.rgb * _Kernel[0].rgb;
    for (int i = 1; i < int(_Samples); i++) {
        vec2 place = uv + way * _Kernel[i].w;
        // What isn't marked gives nothing away.
        sum += _Kernel[i].rgb * mix(own.rgb, texel(place).rgb, texture(_MaskTex, place).a);
    }
    return PASS == 0 ? vec4(sum, 1.0) : vec4(sum, 1.0) * marked;
}
