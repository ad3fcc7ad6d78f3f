in vec3 vPlace;
in vec3 vNormal;
in vec2 vUv;
in vec4 vColour;

out vec4 pixel;

uniform sampler2D _MainTex;
uniform sampler2D _BumpMap;
uniform vec4 _Color = vec4(1.0);
uniform vec4 _BumpTiling = vec4(1.0, 1.0, -2.0, 3.0);
uniform vec4 _BumpDirection = vec4(-1.0, 1.0, -1.0, 1.0);

void main() {
    vec2 drift = eye.ww * 0.02;
    vec3 first = texture(_BumpMap, vUv * _BumpTiling.xy + drift * _BumpDirection.xy).rgb;
    vec3 second = texture(_BumpMap, vUv * _BumpTiling.zw + drift * _BumpDirection.zw).rgb;
    vec4 tint = vec4(vColour.rgb * vColour.a, vColour.a) * vec4(_Color.rgb * _Color.a, _Color.a) * inside();
#ifdef ADD
    // A glint that runs over the picture.
    vec4 picture = texture(_MainTex, vUv);
    pixel = picture * tint + vec4(vec3(first.r * second.r) * picture.a * tint.a * 0.6, 0.0);
#else
    pixel = texture(_MainTex, vUv + (first.rg + second.rg - 1.0) * 0.012) * tint;
#endif
}
