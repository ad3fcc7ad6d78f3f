layout(location = 2) in vec2 aUv;
layout(location = 3) in vec4 aColour;    // alpha 0 stands for the colour of the side
layout(location = 4) in vec4 iPlace;     // w: turn about y
layout(location = 5) in vec4 iPose;      // two poses, the way between them, size
layout(location = 6) in vec4 iSide;
layout(location = 7) in vec3 iLamps;

out vec3 vPlace;
out vec3 vNormal;
out vec2 vUv;
out vec4 vColour;

uniform sampler2D poses;                 // x: vertex, y: pose
uniform sampler2D _MainTex;              // a palette: each face takes one colour from it

vec3 unpacked(float n) {
    float z = floor(n / 16384.0);
    float rest = n - z * 16384.0;
    float y = floor(rest / 128.0);
    return vec3(rest - y * 128.0, y, z) / 63.5 - 1.0;
}

void main() {
    vec4 a = texelFetch(poses, ivec2(gl_VertexID, int(iPose.x)), 0);
    vec4 b = texelFetch(poses, ivec2(gl_VertexID, int(iPose.y)), 0);
    float c = cos(iPlace.w);
    float s = sin(iPlace.w);
    mat3 turn = mat3(c, 0.0, -s, 0.0, 1.0, 0.0, s, 0.0, c);
    vPlace = turn * mix(a.xyz, b.xyz, iPose.z) * iPose.w + iPlace.xyz;
    vUv = aUv;
#ifndef DEPTH
    vNormal = turn * unpacked(a.w);
    vColour = vec4(mix(iSide.rgb, aColour.rgb, aColour.a) * textureLod(_MainTex, aUv, 0.0).rgb, 1.0);
    vColour.rgb = developed(litColour(linear(vColour.rgb), normalize(vNormal), vPlace, iLamps, 0.0), vPlace);
#endif
    gl_Position = viewProjection * vec4(vPlace, 1.0);
}
