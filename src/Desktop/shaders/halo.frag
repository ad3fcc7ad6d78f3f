in vec2 vFrom;
in vec3 vLight;

out vec4 pixel;

void main() {
    float near = max(0.0, 1.0 - length(vFrom));
    pixel = vec4(vLight * near * near * 0.42, 0.0);
}
