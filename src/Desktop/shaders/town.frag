in vec3 vPlace;
in float vClear;
in vec3 vInSun;
in vec3 vInShade;

out vec4 pixel;

void main() {
    // What stands between the camera and the player it follows thins out as a whole.
    if (vClear * 40.0 < fract(dot(gl_FragCoord.xy, vec2(0.7549, 0.5698)))) {
        discard;
    }
#ifdef PLAIN
    pixel = vec4(vInSun, 1.0);
#else
    pixel = vec4(mix(vInShade, vInSun, sunShare(vPlace, vec3(0.0, 1.0, 0.0))), 1.0);
#endif
}
