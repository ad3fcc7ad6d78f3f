in vec3 vPlace;
in vec3 vNormal;
in vec2 vUv;
in vec4 vColour;

out vec4 pixel;

uniform sampler2D _MainTex;
uniform vec4 _ShadowColor = vec4(0.11, 0.06, 0.19, 0.6);

void main() {
    float alpha = texture(_MainTex, vUv).a * vColour.a * _ShadowColor.a;
    pixel = vec4(_ShadowColor.rgb * alpha, alpha);
}
