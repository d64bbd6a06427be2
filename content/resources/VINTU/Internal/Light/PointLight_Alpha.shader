#pragma tag VintuLightObject
#pragma blend Normal
#include VINTU/Internal/Light/Lamp
#include VINTU/Internal/Light/Round

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    return laidOver(_Color.rgb, shine(uv), at);
}
