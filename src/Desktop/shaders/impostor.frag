in vec2 vUv;
in float vAir;

out vec4 pixel;

uniform sampler2D _MainTex;
uniform vec4 _Fog = vec4(1.0);  // the fog as the screen shows it

void main() {
    vec4 figure = texture(_MainTex, vUv);
    if (figure.a < 0.5) {
        discard;
    }
    pixel = vec4(mix(figure.rgb / figure.a, _Fog.rgb, vAir), 1.0);
}
