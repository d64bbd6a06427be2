#pragma tag VintuLightObject
#pragma blend Normal
#include VINTU/Internal/Light/Lamp
uniform vec4 _Seed;
uniform float _Time;
uniform float _Strength;
uniform float _Point;

// Light through something that moves, such as water, or leaves in the wind.
vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    vec2 flow = at * 0.35 + _Seed.xy + _Seed.zw * _Time * 0.05;
    float net = texel(fract(flow)).a * texel(fract(flow * 1.37 - _Seed.zw * _Time * 0.08)).a;
    return laidOver(_Color.rgb, pow(clamp(uv.x * _Point, 0.0, 1.0), _Strength) * (0.35 + net), at);
}
