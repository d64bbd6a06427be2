// Particles in the blend mode of their material. A tint of half alpha changes nothing.
uniform vec4 _TintColor;

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    vec4 own = texel(uv);
#ifdef DARKENS
    // As much of what lies below stays as the particle has alpha; where the picture is empty, all of it.
    return vec4(0.0, 0.0, 0.0, own.a * (1.0 - min(color.a * _TintColor.a * 2.0, 1.0)));
#else
    return own * color * vec4(_TintColor.rgb * _TintColor.a, _TintColor.a) * 2.0;
#endif
}
