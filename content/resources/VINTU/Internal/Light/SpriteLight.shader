#pragma tag VintuLightObject
#pragma blend Normal
#include VINTU/Internal/Light/Lamp
uniform float _NeedColor;
uniform float _Strength;

// A light in the shape of a sprite.
vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    vec4 own = texel(uv);
    return laidOver(mix(_Color.rgb, _Color.rgb * own.rgb / max(own.a, 0.001), _NeedColor), own.a * (1.0 + _Strength), at);
}
