layout(location = 0) in vec3 aPlace;
layout(location = 1) in vec3 aNormal;
layout(location = 2) in vec2 aUv;       // fractions: how far the wind moves it, how much lamplight it gets; whole parts: the tall thing that it belongs to
layout(location = 3) in vec4 aColour;   // alpha 0 shines by itself
#ifdef KEPT
layout(location = 6) in vec4 aKept;
#endif

out vec3 vPlace;
out float vClear;                       // how far the thing is from hiding the player
out vec3 vInSun;
out vec3 vInShade;
#ifdef KEEP
flat out uint kept;
#endif

uniform mat4 toWorld;
uniform vec4 _Lamplight = vec4(0.0, 0.0, 0.0, 1.0);  // w: how far windows and lanterns are lit

vec3 lit(float sun) {
    vec3 light = mix(groundLight.rgb, skyLight.rgb, aNormal.y * 0.5 + 0.5) + _Lamplight.rgb * fract(aUv.y) + sunLight.rgb * sun * max(0.0, dot(aNormal, sunWay.xyz));
    return linear(aColour.rgb) * mix(light, vec3(1.0, 0.66, 0.38) * (0.9 + air.x), (1.0 - aColour.a) * _Lamplight.w);
}

// The camera looks north at the player, who stands about 8 metres from it.
float clearance() {
    vec2 whole = floor(aUv);
    float halfWidth = mod(whole.y, 16.0) * 0.5;
    vec2 way = vec2(whole.x * 0.25, floor(whole.y / 16.0) * 0.5) - eye.xz;
    return halfWidth == 0.0 ? 1.0 : max(way.y - 7.0, abs(way.x) - halfWidth - 0.2);
}

// The streets of a town. Their lamps are baked, so all light is found here.
void main() {
    vPlace = (toWorld * vec4(aPlace, 1.0)).xyz;
    vec2 gust = abs(fract(eye.w * vec2(0.23, 0.17) + vPlace.xz * 0.1 + vPlace.y * 0.12) * 2.0 - 1.0);
    vPlace.xz += fract(aUv.x) * 0.11 * (smoothstep(0.0, 1.0, gust) - 0.5);
#if defined(KEEP)
    uvec3 bytes = uvec3(shown(lit(1.0)) * 255.0 + 0.5);
    kept = bytes.r | bytes.g << 8 | bytes.b << 16;
#elif defined(KEPT)
    vInSun = aired(aKept.rgb, vPlace);
#else
    vInSun = developed(lit(1.0), vPlace);
    vInShade = developed(lit(0.0), vPlace);
#endif
    vClear = clearance();
    gl_Position = viewProjection * vec4(vPlace, 1.0);
}
