in vec2 vUv;

out vec4 pixel;

uniform sampler2D cover;
uniform float _Alpha = 1.0;

void main() {
    pixel = texture(cover, vUv) * _Alpha;
}
