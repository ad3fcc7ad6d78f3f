in vec2 vAt;

out vec4 pixel;

uniform vec4 _Middle = vec4(1.0, 0.914, 0.753, 0.16);
uniform vec4 _Edge = vec4(0.102, 0.039, 0.094, 0.55);

// A breath of light in the middle, plum at the edges: the lid of the lacquered box.
void main() {
    float off = length(vAt * vec2(0.747, 0.421) - vec2(0.0, 0.042));
    vec4 tint = off < 0.5 ? _Middle * vec4(1.0, 1.0, 1.0, 1.0 - off * 2.0) : _Edge * vec4(1.0, 1.0, 1.0, min(1.0, off * 2.0 - 1.0));
    // Plum over a blue sky is only grey.
    tint.a *= 1.0 - 0.75 * smoothstep(0.1, 0.8, vAt.y);
    pixel = vec4(tint.rgb * tint.a, tint.a);
}
