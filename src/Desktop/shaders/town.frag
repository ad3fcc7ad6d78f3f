in vec3 vPlace;
in vec3 vInSun;
in vec3 vInShade;

out vec4 pixel;

void main() {
    // What stands between the camera and the player it follows thins out.
    vec3 way = vPlace - eye.xyz;
    float depth = dot(way, forward.xyz);
    float aside = length(way - forward.xyz * depth);
    float kept = max(max(depth - 6.6, 1.9 - vPlace.y), min(aside - 1.7, depth - 3.2));
    if (kept * 5.0 < fract(dot(gl_FragCoord.xy, vec2(0.7549, 0.5698)))) {
        discard;
    }
#ifdef PLAIN
    pixel = vec4(vInSun, 1.0);
#else
    pixel = vec4(mix(vInShade, vInSun, sunShare(vPlace, vec3(0.0, 1.0, 0.0))), 1.0);
#endif
}
