layout(location = 0) in vec3 aPlace;
layout(location = 1) in vec3 aNormal;
layout(location = 2) in vec2 aUv;
layout(location = 3) in vec4 aColour;

out vec3 vPlace;
out vec3 vNormal;
out vec2 vUv;
out vec4 vColour;

uniform mat4 toWorld;
uniform sampler2D _MainTex;

#ifdef SKINNED
layout(location = 4) in uvec4 aBones;
layout(location = 5) in vec4 aWeights;
layout(std140) uniform Bones { mat4 bones[250]; };
#endif

void main() {
#ifdef SKINNED
    mat4 way = bones[aBones.x] * aWeights.x + bones[aBones.y] * aWeights.y + bones[aBones.z] * aWeights.z + bones[aBones.w] * aWeights.w;
#else
    mat4 way = toWorld;
#endif
    vPlace = (way * vec4(aPlace, 1.0)).xyz;
    vNormal = mat3(way) * aNormal;
    vUv = aUv;
    vColour = aColour;
#if defined(PLAIN) && !defined(DEPTH)
    // Light for each corner only: far less work for slow machines.
    vec3 normal = normalize(vNormal);
#ifdef TWOSIDED
    normal = dot(normal, eye.xyz - vPlace) < 0.0 ? -normal : normal;
#endif

    // A picture is dyed afterwards, so the light that falls on it is taken from a middle tone.
    float tone = textureSize(_MainTex, 0).x > 1 ? 0.6 : 1.0;
    vec3 albedo = linear(aColour.rgb * tone);
    vColour.rgb = developed(mix(albedo * (1.0 + air.x), litColour(albedo, normal, vPlace, 0.0), aColour.a), vPlace) / tone;
#endif
    gl_Position = viewProjection * vec4(vPlace, 1.0);
}
