in vec3 vPlace;
in vec3 vNormal;
in vec2 vUv;
in vec4 vColour;

out vec4 pixel;

uniform sampler2D _MainTex;
uniform sampler2D _CavernTex;                // its alpha is the shape of the hole
uniform vec4 _CavernRange = vec4(0.0);       // left, right, bottom, top
uniform float _Threshold = 0.5;
uniform vec4 _Color = vec4(1.0);

void main() {
    vec4 tint = vColour * _Color;
    pixel = texture(_MainTex, vUv) * vec4(tint.rgb * tint.a, tint.a) * inside();
    vec2 size = _CavernRange.yw - _CavernRange.xz;
    if (size.x > 0.0 && size.y > 0.0) {
        vec2 p = (vUv - _CavernRange.xz) / size;
        if (all(lessThan(abs(p - 0.5), vec2(0.5)))) {
            pixel *= 1.0 - smoothstep(_Threshold - 0.2, _Threshold + 0.2, textureLod(_CavernTex, p, 0.0).a);
        }
    }
}
