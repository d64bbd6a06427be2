#pragma tag VintuLightObject
#pragma blend Normal
#include VINTU/Internal/Light/Lamp
#include VINTU/Internal/Light/Round

// A shadow: covers all light with the color of the time of day.
vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    NOWHERE
    return vec4(_GlobalColor.rgb, 1.0) * (min(shine(uv), 1.0) * _Color.a * within(at, fwidth(at.x)));
}
