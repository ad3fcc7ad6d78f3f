in vec3 vPlace;
in vec3 vNormal;
in vec2 vUv;
in vec4 vColour;

out vec4 pixel;

uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1.0);
uniform vec4 _FadeColor = vec4(1.0);
#ifdef FADING
// How far somebody has faded: at 0.4 nothing of him is left.
uniform float _Alpha = 0.0;
#else
uniform float _Alpha = 1.0;
#endif
uniform float _Shine = 0.0;
uniform float _Greyed = 0.0;

void main() {
#ifdef PICTURE
    vec4 picture = texture(_MainTex, vUv);
#else
    vec4 picture = vec4(1.0);
#endif
#ifdef CUTOUT
    if (picture.a < 0.5) {
        discard;
    }
#endif
    vec3 dye = picture.rgb / max(picture.a, 0.004) * _Color.rgb;
#ifdef PLAIN
    vec3 colour = vColour.rgb * dye;
#else
    vec3 albedo = linear(vColour.rgb * dye);
    vec3 normal = normalize(gl_FrontFacing ? vNormal : -vNormal);
    // The alpha of solid vertices says how far they take light; at 0 they shine by themselves, as windows and lanterns do.
    vec3 colour = litColour(albedo, normal, vPlace, lampsAt(vPlace, normal), _Shine);
    colour = developed(mix(albedo * (1.0 + air.x), colour, vColour.a), vPlace);
#endif
    colour = behind(_FadeColor.rgb, colour);
    colour = mix(colour, vec3(dot(colour, vec3(0.3, 0.59, 0.11))), _Greyed);
    float seen = inPanel(vPlace);
#ifdef BLEND
#ifdef FADING
    float opacity = max(1.0 - _Alpha / 0.4, 0.0);
#else
    float opacity = _Alpha;
#endif
    float alpha = picture.a * _Color.a * opacity * seen;
    pixel = vec4(colour * alpha, alpha);
#else
    if (seen < 0.5) {
        discard;
    }
    pixel = vec4(colour, 1.0);
#endif
}
