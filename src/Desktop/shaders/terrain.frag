in vec3 vPlace;
in vec3 vNormal;
in vec2 vUv;
in vec4 vColour;

out vec4 pixel;

uniform sampler2D _Control; // how much of each ground lies where
uniform sampler2D _Splat0;
uniform sampler2D _Splat1;
uniform sampler2D _Splat2;
uniform sampler2D _Splat3;
uniform vec4 _Tiling = vec4(20.0);
uniform vec4 _Color = vec4(1.0);
uniform vec4 _FadeColor = vec4(1.0);

void main() {
    vec4 share = texture(_Control, vUv);
    vec3 ground = texture(_Splat0, vUv * _Tiling.x).rgb * share.r + texture(_Splat1, vUv * _Tiling.y).rgb * share.g
        + texture(_Splat2, vUv * _Tiling.z).rgb * share.b + texture(_Splat3, vUv * _Tiling.w).rgb * max(0.0, 1.0 - share.r - share.g - share.b);
    ground *= _Color.rgb;
#ifdef PLAIN
    vec3 colour = vColour.rgb * ground;
#else
    vec3 colour = developed(litColour(linear(ground * vColour.rgb), normalize(vNormal), vPlace, lampsAt(vPlace, normalize(vNormal)), 0.0), vPlace);
#endif
#ifdef GREY
    colour = vec3(dot(colour, vec3(0.3, 0.59, 0.11)));
#endif
    pixel = vec4(colour * _FadeColor.rgb, 1.0);
}
