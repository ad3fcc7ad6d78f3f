layout(location = 0) in vec3 aPlace;
layout(location = 1) in vec2 aUv;
layout(location = 2) in vec4 aTint;
layout(location = 3) in vec3 aLamps;
layout(location = 4) in vec3 aGlass;

out vec2 vUv;
#ifdef SHADOW
flat out float vDark;
#else
flat out vec3 vTint;
flat out vec3 vFog;
flat out vec3 vGlass;
#endif

void main() {
    vUv = aUv;
    float air = airBefore(aPlace);
#ifdef SHADOW
    vDark = aTint.a * (1.0 - air);
#else
    // The picture was drawn without lamps: it brightens as a middle grey would.
    vec3 light = (mix(groundLight.rgb, skyLight.rgb, 0.6) + sunLight.rgb * 0.4) * 0.25;
    vec3 lamps = film(light + aLamps * 0.25) / max(film(light), 0.001);
    vTint = aTint.rgb * aTint.rgb * lamps * (1.0 - air);
    vFog = film(fogLight.rgb) * air;
    vGlass = aGlass;
#endif
    gl_Position = viewProjection * vec4(aPlace, 1.0);
}
