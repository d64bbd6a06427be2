// Subsurface scattering. The first two passes blur horizontally and vertically. The third one adds the result to the objects in the mask.
uniform vec4 _BlurSize;
uniform sampler2D _BlurTex;
uniform sampler2D _MaskTex;
uniform vec4 _SSSColor;
uniform float _ScatteringStrength;

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
#if PASS < 2
    vec2 way = (PASS == 0 ? vec2(_BlurSize.x, 0.0) : vec2(0.0, _BlurSize.y)) * _BlurSize.z;
    return texel(uv) * 0.227 + (texel(uv + way * 1.385) + texel(uv - way * 1.385)) * 0.3162 + (texel(uv + way * 3.231) + texel(uv - way * 3.231)) * 0.0703;
#else
    float marked = texture(_MaskTex, uv).a;
    if (marked < 0.01) return vec4(0.0);
    vec3 own = texel(uv).rgb, soft = texture(_BlurTex, uv).rgb;
    // The scattered light takes the color of the material, and is strongest where the surroundings are bright.
    vec3 seeps = (own * 0.2 + soft * own * 0.45) * _SSSColor.rgb;
    return vec4(min(own + seeps * _ScatteringStrength, 1.0), 1.0) * marked;
#endif
}
