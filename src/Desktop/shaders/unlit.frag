in vec3 vPlace;
in vec3 vNormal;
in vec2 vUv;
in vec4 vColour;

out vec4 pixel;

uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1.0);
uniform vec4 _TintColor = vec4(1.0);
uniform float _Alpha = 1.0;
uniform float _Greyed = 0.0;

void main() {
    vec4 tint = vColour * _Color * _TintColor;
    tint.a *= _Alpha;
    pixel = texture(_MainTex, vUv) * vec4(tint.rgb * tint.a, tint.a);
    pixel.rgb = mix(pixel.rgb, vec3(dot(pixel.rgb, vec3(0.3, 0.59, 0.11))), _Greyed);
#ifdef ADD
    pixel.a = 0.0;
#endif
    float seen = inPanel(vPlace);
#ifdef SOLID
    pixel.a = 1.0;
    if (seen < 0.5) {
        discard;
    }
#else
    pixel *= seen;
#endif
}
