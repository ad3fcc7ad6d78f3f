layout(location = 0) in vec3 aPlace;
layout(location = 1) in vec3 aNormal;
layout(location = 2) in vec2 aUv;
layout(location = 3) in vec4 aColour;

out vec3 vPlace;
out vec3 vNormal;
out vec2 vUv;
out vec4 vColour;

uniform mat4 toWorld;

#ifdef SKINNED
layout(location = 4) in uvec4 aBones;
layout(location = 5) in vec4 aWeights;
uniform sampler2D poses; // a row for each bone

mat4 bone(uint number) {
    int y = int(number);
    return mat4(texelFetch(poses, ivec2(0, y), 0), texelFetch(poses, ivec2(1, y), 0), texelFetch(poses, ivec2(2, y), 0), texelFetch(poses, ivec2(3, y), 0));
}
#endif

#ifdef KEEP
flat out uint kept;
#endif

#ifdef KEPT
layout(location = 6) in vec4 aKept;
#endif

// A picture is dyed afterwards, so the light that falls on it is taken from a middle tone.
#ifdef PICTURE
const float tone = 0.6;
#else
const float tone = 1.0;
#endif

#ifndef DEPTH
// Light for each corner only: far less work for slow machines.
vec3 cornerLight() {
    vec3 normal = normalize(vNormal);
#ifdef TWOSIDED
    normal = dot(normal, eye.xyz - vPlace) < 0.0 ? -normal : normal;
#endif
    vec3 albedo = linear(aColour.rgb * tone);
    return mix(albedo * (1.0 + air.x), litColour(albedo, normal, vPlace, lampsAt(vPlace, normal), 0.0), aColour.a);
}
#endif

void main() {
#ifdef SKINNED
    mat4 way = bone(aBones.x) * aWeights.x + bone(aBones.y) * aWeights.y + bone(aBones.z) * aWeights.z + bone(aBones.w) * aWeights.w;
#else
    mat4 way = toWorld;
#endif
    vPlace = (way * vec4(aPlace, 1.0)).xyz;
    vNormal = mat3(way) * aNormal;
    vUv = aUv;
#if defined(KEEP)
    uvec3 parts = uvec3(shown(cornerLight()) * 255.0 + 0.5);
    kept = parts.r | (parts.g << 8) | (parts.b << 16);
#elif defined(KEPT)
    vColour = vec4(aired(aKept.rgb, vPlace) / tone, 1.0);
#elif defined(PLAIN)
    vColour = vec4(developed(cornerLight(), vPlace) / tone, 1.0);
#else
    vColour = aColour;
#endif
    gl_Position = viewProjection * vec4(vPlace, 1.0);
}
