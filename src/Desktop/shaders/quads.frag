in vec3 vPlace;
in vec2 vUv;
in vec4 vColour;
flat in vec4 vOutline;
#if !defined(IMAGE) && !defined(FILL)
flat in int vMode;
#endif

out vec4 pixel;

uniform sampler2D glyphs;
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1.0);
uniform float _Alpha = 1.0;
uniform float _Greyed = 0.0;

void main() {
    vec4 tint = vec4(vColour.rgb * vColour.a, vColour.a);
#ifdef IMAGE
    // A processor would go all ways below for each pixel.
    const int vMode = 0;
    pixel = texture(_MainTex, vUv) * tint;
#elif defined(FILL)
    const int vMode = 2;
    pixel = tint;
#else
    if (vMode == 1) {
        // Filling over outline, in one go.
        vec2 ink = textureLod(glyphs, vUv, 0.0).rg;
        vec4 filling = tint * ink.r;
        pixel = filling + vOutline * ink.g * (1.0 - filling.a);
    } else if (vMode == 2) {
        pixel = tint;
    } else {
        pixel = texture(_MainTex, vUv) * tint;
    }
#endif
    if (vMode == 4) {
        pixel.rgb = min(pixel.rgb * 1.12 + 0.05 * pixel.a, vec3(pixel.a));
    }
    pixel *= vec4(_Color.rgb * _Color.a, _Color.a) * (_Alpha * inside() * inPanel(vPlace));
    if (vMode == 3 || _Greyed > 0.5) {
        pixel.rgb = vec3(dot(pixel.rgb, vec3(0.3, 0.59, 0.11)));
    }
#ifdef ADD
    pixel.a = 0.0;
#endif
#ifdef SOLID
    pixel.a = 1.0;
#endif
}
