// Draws the shape of an object in its second vertex color, which contains its depth.
vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    return vec4(second.rgb, 1.0) * (texel(uv).a * color.a);
}
