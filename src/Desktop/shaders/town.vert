layout(location = 0) in vec3 aPlace;
layout(location = 1) in vec3 aNormal;
layout(location = 2) in vec2 aUv;       // x: how far the wind moves it, y: how much lamplight it gets
layout(location = 3) in vec4 aColour;   // alpha 0 shines by itself

out vec3 vPlace;
out vec3 vInSun;
out vec3 vInShade;

uniform mat4 toWorld;
uniform vec4 _Lamplight = vec4(0.0, 0.0, 0.0, 1.0);  // w: how far windows and lanterns are lit

// The streets of a town. Their lamps are baked, so all light is found here.
void main() {
    vPlace = (toWorld * vec4(aPlace, 1.0)).xyz;
    float gust = eye.w * 1.3 + vPlace.x * 0.6 + vPlace.z * 0.45;
    vPlace.xz += aUv.x * 0.045 * vec2(sin(gust) + 0.4 * sin(gust * 2.3 + vPlace.y * 2.0), cos(gust * 0.8 + vPlace.y));

    vec3 albedo = linear(aColour.rgb);
    vec3 glow = albedo * (0.7 + air.x);
    float shine = (1.0 - aColour.a) * _Lamplight.w;
    vec3 shade = albedo * (mix(groundLight.rgb, skyLight.rgb, aNormal.y * 0.5 + 0.5) + _Lamplight.rgb * aUv.y);
    vInSun = developed(mix(shade + albedo * sunLight.rgb * max(0.0, dot(aNormal, sunWay.xyz)), glow, shine), vPlace);
#ifndef PLAIN
    vInShade = developed(mix(shade, glow, shine), vPlace);
#endif
    gl_Position = viewProjection * vec4(vPlace, 1.0);
}
