// Fog over the finished view. Its density depends on a depth map, in which white is farthest away.
uniform vec4 _ClipToWorldMatrix;
uniform vec4 _FogColor;
uniform float _FogDensity;
uniform float _FogTurned;
uniform float _FogDeepStart;
uniform float _FogDeepEnd;
#ifdef _ENABLE_VOLUME_FOG
uniform vec4 _AreaBoxPositionArray[8];
uniform vec4 _AreaBoxSizeArray[8];
uniform vec4 _NoiseScale;
uniform vec4 _WindDirection;
uniform sampler2D _FogMap;
#endif

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    vec2 place = _ClipToWorldMatrix.xy + uv * _ClipToWorldMatrix.zw;
    float clear = 1.0;
#ifdef _ENABLE_FAR_FOG
    float far = texel(uv).r;
    clear *= 1.0 - _FogDensity * (_FogTurned > 0.5 ? 1.0 - far : far);
#endif
#ifdef _ENABLE_DEEP_FOG
    float deep = _FogDeepEnd == _FogDeepStart ? 0.0 : clamp((place.y - _FogDeepStart) / (_FogDeepEnd - _FogDeepStart), 0.0, 1.0);
    clear *= 1.0 - _FogDensity * deep * deep * (3.0 - 2.0 * deep);
#endif
#ifdef _ENABLE_VOLUME_FOG
    float within = 0.0;
    for (int i = 0; i < 8; i++) {
        vec2 side = 1.0 - abs(place - _AreaBoxPositionArray[i].xy) / max(_AreaBoxSizeArray[i].xy * 0.5, vec2(0.0001));
        within = max(within, smoothstep(0.0, 0.6, min(side.x, side.y)));
    }
    vec2 drift = (place - _WindDirection.xy) * _NoiseScale.xy * 0.1;
    clear *= 1.0 - _FogDensity * within * texture(_FogMap, fract(drift)).a;
#endif
    return vec4(_FogColor.rgb, 1.0) * (_FogColor.a * (1.0 - clear));
}
