out vec3 vPlace;

uniform mat4 toWorld;   // right, up and forward of the camera, as long as its picture is wide

void main() {
    vec2 corner = vec2((gl_VertexID & 1) * 4 - 1, (gl_VertexID & 2) * 2 - 1);
    vPlace = (toWorld * vec4(corner, 1.0, 0.0)).xyz;
    gl_Position = vec4(corner, 0.9999999, 1.0);
}
