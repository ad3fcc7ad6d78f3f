layout(location = 0) in vec3 aPlace;
layout(location = 1) in vec2 aUv;
layout(location = 2) in vec4 aColour;
layout(location = 3) in vec4 aOutline;
layout(location = 4) in float aMode;

out vec3 vPlace;
out vec3 vNormal;
out vec2 vUv;
out vec4 vColour;
out vec2 vFlat;
flat out vec4 vOutline;
flat out int vMode;

uniform mat4 toWorld;

void main() {
    vPlace = (toWorld * vec4(aPlace, 1.0)).xyz;
    vNormal = vec3(0.0, 1.0, 0.0);
    vUv = aUv;
    vColour = aColour;
    vFlat = aPlace.xy;
    vOutline = vec4(aOutline.rgb * aOutline.a, aOutline.a);
    vMode = int(aMode);
    gl_Position = viewProjection * vec4(vPlace, 1.0);
}
