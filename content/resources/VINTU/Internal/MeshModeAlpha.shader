#pragma tag VintuLightObject
#pragma blend Normal
#include VINTU/Internal/Light/Lamp
uniform float _Strength;
uniform float _Point;

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    return laidOver(_Color.rgb, pow(clamp(uv.x * _Point, 0.0, 1.0), _Strength), at);
}
