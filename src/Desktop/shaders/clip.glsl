#ifdef QUADS
in vec2 vFlat;
uniform vec4 clip;      // centre and half size; all 0 clips nothing
uniform vec4 clipSoft;  // width of the soft edges: left, bottom, right, top

float inside() {
    if (clip.z == 0.0 && clip.w == 0.0) {
        return 1.0;
    }
    vec2 p = vFlat - clip.xy;
    vec4 edges = clamp(vec4(clip.zw + p, clip.zw - p) / max(clipSoft, vec4(0.001)), 0.0, 1.0);
    return min(min(edges.x, edges.y), min(edges.z, edges.w));
}
#else
float inside() { return 1.0; }
#endif
