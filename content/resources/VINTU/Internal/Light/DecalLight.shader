#pragma tag VintuLightObject
#pragma blend Normal
#include VINTU/Internal/Light/Lamp
#include VINTU/Internal/Light/Round
uniform sampler2D _DecalTex;
uniform float _NeedColor;

// Projects a texture onto the scene.
vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    vec4 thrown = texture(_DecalTex, uv);
    return laidOver(mix(_Color.rgb, _Color.rgb * thrown.rgb / max(thrown.a, 0.001), _NeedColor), thrown.a * shine(uv), at);
}
