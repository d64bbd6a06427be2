#pragma tag VintuLightObject
#pragma blend Add
#include VINTU/Internal/Light/Lamp
#include VINTU/Internal/Light/Round

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    return added(_Color.rgb, shine(uv), at);
}
