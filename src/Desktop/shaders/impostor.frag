in vec2 vUv;
#ifdef SHADOW
flat in float vDark;
#else
flat in vec3 vTint;
flat in vec3 vFog;
flat in vec3 vGlass;
#endif

out vec4 pixel;

uniform sampler2D cover;

void main() {
    vec4 figure = textureLod(cover, vUv, 0.0);
#ifdef SHADOW
    pixel = vec4(0.11, 0.06, 0.19, 1.0) * (figure.a * vDark);
#else
    if (figure.a < 0.4) {
        discard;
    }
    vec3 colour = figure.rgb / figure.a;
    pixel = vec4(behind(vGlass, sqrt(colour * colour * vTint + vFog)), 1.0);
#endif
}
