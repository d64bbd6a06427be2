// Additive particles for the interface.
#pragma blend Add

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    return texel(uv) * color;
}
