// Subsurface scattering. Pass 2 runs first and writes the mask into the alpha
// channel. Pass 0 then spreads the colors horizontally, pass 1 vertically.
#pragma blend Replace
uniform vec4 _Kernel[32];
uniform vec4 _SSSScaler;
uniform float _Samples;
uniform sampler2D _MaskTex;

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    vec4 own = texel(uv);
#if PASS == 2
    return vec4(own.rgb, texture(_MaskTex, uv).a);
#else
    if (own.a < 0.01) {
#if PASS == 1
        discard;
#endif
        return own;
    }
    vec2 way = PASS == 0 ? vec2(_SSSScaler.x, 0.0) : vec2(0.0, _SSSScaler.y);
    vec3 sum = own.rgb * _Kernel[0].rgb;
    for (int i = 1; i < int(_Samples); i++) {
        // Pixels outside the mask don't contribute their color.
        vec4 other = texel(uv + way * _Kernel[i].w);
        sum += _Kernel[i].rgb * mix(own.rgb, other.rgb, other.a);
    }
    return vec4(sum, PASS == 0 ? own.a : 1.0);
#endif
}
