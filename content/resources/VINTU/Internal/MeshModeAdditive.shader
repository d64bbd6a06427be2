#pragma tag VintuLightObject
#pragma blend Add
#include VINTU/Internal/Light/Lamp
uniform float _Strength;
uniform float _Point;

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    return added(_Color.rgb, pow(clamp(uv.x * _Point, 0.0, 1.0), _Strength), at);
}
