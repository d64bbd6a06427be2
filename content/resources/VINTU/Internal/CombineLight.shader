// Lays light over a picture: its own colours are multiplied by this.
uniform vec4 _GlobalColor;

vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
    return vec4(_GlobalColor.rgb, 1.0);
}
