// Particles in the blend mode of their material. A white tint with an alpha of 0.5 changes nothing.
uniform vec4 _TintColor;

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    vec4 own = texel(uv);
#ifdef DARKENS
    // The particle's alpha is the part of the background's brightness that remains. Where the texture is empty, the background doesn't change.
    return vec4(0.0, 0.0, 0.0, own.a * (1.0 - min(color.a * _TintColor.a * 2.0, 1.0)));
#else
    return own * color * vec4(_TintColor.rgb * _TintColor.a, _TintColor.a) * 2.0;
#endif
}
