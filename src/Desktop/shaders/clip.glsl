// Models and effects inside a window show only in the region of the panel that they stand in.
uniform mat4 _PanelMatrix;
uniform vec4 _ClipRange0 = vec4(0.0);  // centre and half size, turned over
uniform vec4 _ClipArgs0 = vec4(1000.0, 1000.0, 0.0, 1.0);

float inPanel(vec3 place) {
#ifndef PANEL
    return 1.0;
#endif
    vec2 p = (_PanelMatrix * vec4(place, 1.0)).xy * _ClipRange0.zw + _ClipRange0.xy;
    vec2 room = (1.0 - abs(p)) * _ClipArgs0.xy;
    return clamp(min(room.x, room.y), 0.0, 1.0);
}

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
