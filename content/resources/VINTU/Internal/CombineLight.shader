// Multiplies the scene by the light texture.
#pragma blend Multiply
uniform vec4 _GlobalColor;
uniform float _LightIntensity;

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    return vec4(mix(_GlobalColor.rgb, texel(uv).rgb, _LightIntensity), 1.0);
}
