#pragma tag VintuLightObject
#pragma blend Add
#define AIR
#include VINTU/Internal/Light/Lamp
#include VINTU/Internal/Light/Round
uniform float _TyndallStrength;

// A light beam. The second pass shows the dust in the air.
vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    vec2 way = uv * 2.0 - 1.0;
    float turn = atan(way.x, way.y);
    float rays = 0.75 + 0.25 * sin(turn * 23.0) * sin(turn * 9.0 + 1.3);
    vec4 light = added(_Color.rgb, shine(uv) * rays, at);
    return PASS == 0 ? light : light * (0.35 * _TyndallStrength);
}
