// The form of a thing in the color of its depth.
vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    return vec4(second.rgb, 1.0) * (texel(uv).a * color.a);
}
