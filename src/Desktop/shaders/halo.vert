out vec2 vFrom;
out vec3 vLight;

uniform mat4 toWorld;   // right and up of the camera

// A soft ball of light around each lamp; two triangles, no vertex data.
void main() {
    int corner = int[6](0, 1, 2, 0, 2, 3)[gl_VertexID % 6];
    vec4 place = lampPlace[gl_VertexID / 6];
    vFrom = vec2(corner == 1 || corner == 2 ? 1.0 : -1.0, corner > 1 ? 1.0 : -1.0);
    vLight = lampLight[gl_VertexID / 6].rgb / max(1.0, lampLight[gl_VertexID / 6].r);
    vec3 centre = place.xyz + normalize(eye.xyz - place.xyz) * 0.5;
    gl_Position = viewProjection * vec4(centre + mat3(toWorld) * vec3(vFrom * lampLight[gl_VertexID / 6].w, 0.0), 1.0);
}
