// Draws the leaf of Leaf.shader into the thickness map. Only its veins are thick.
#pragma tag ThicknessBack

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    vec4 own = texel(uv);
    return vec4(vec3(1.0 - own.g / max(own.a, 0.01)) * own.a, own.a);
}
