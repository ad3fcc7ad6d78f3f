uniform sampler2DShadow shadowMap;

// Colours of pictures and vertices are stored as the screen shows them; light adds up only in linear ones.
vec3 linear(vec3 c) { return c * (c * (c * 0.305306 + 0.682171) + 0.012523); }

// What film makes of the light, still linear.
vec3 film(vec3 colour) {
    colour *= sunLight.w;
    vec3 grey = vec3(dot(colour, vec3(0.3, 0.59, 0.11)));
    vec3 x = max(grey + (colour - grey) * skyLight.w, 0.0);
    return min(x * (x * 2.1 + 0.12) / (x * (x * 1.95 + 0.82) + 0.16), 1.0);
}

vec3 shown(vec3 colour) { return pow(film(colour), vec3(1.0 / 2.2)); }

float sunShare(vec3 place, vec3 normal) {
#ifdef SHADOWLESS
    return 1.0;
#endif
    if (sunWay.w == 0.0) {
        return 1.0;
    }
    vec3 p = (toShadow * vec4(place + normal * 0.05, 1.0)).xyz;
    vec3 off = abs(p - 0.5);
    if (any(greaterThan(off, vec3(0.5)))) {
        return 1.0;
    }
    float strength = sunWay.w * smoothstep(0.5, 0.42, max(off.x, off.y)); // shadows fade where the sun's picture ends
#ifdef SOFT
    float s = air.y;
    float share = texture(shadowMap, p + vec3(-s, -s * 0.4, 0.0)) + texture(shadowMap, p + vec3(s * 0.4, -s, 0.0))
        + texture(shadowMap, p + vec3(s, s * 0.4, 0.0)) + texture(shadowMap, p + vec3(-s * 0.4, s, 0.0));
    return 1.0 - strength * (1.0 - share * 0.25);
#else
    return 1.0 - strength * (1.0 - textureLod(shadowMap, p, 0.0));
#endif
}

vec3 lampsAt(vec3 place, vec3 normal) {
    vec3 sum = vec3(0.0);
#ifdef KEEP
    int count = int(air.z);
#else
    int count = int(groundLight.w);
#endif
    for (int i = 0; i < count; i++) {
        vec3 way = lampPlace[i].xyz - place;
        float near = 1.0 - length(way) / lampPlace[i].w;
        if (near > 0.0) {
            sum += lampLight[i].rgb * near * near * (0.35 + 0.65 * max(0.0, dot(normal, normalize(way))));
        }
    }
    return sum;
}

// shine: 0 is cloth and stone, 1 polished metal
vec3 litColour(vec3 albedo, vec3 normal, vec3 place, vec3 lamps, float shine) {
#ifdef KEEP
    vec3 look = normal; // nothing that depends on the eye can be kept
#else
    vec3 look = normalize(eye.xyz - place);
#endif
    float facing = max(0.0, dot(normal, sunWay.xyz));
    float share = facing > 0.0 ? sunShare(place, normal) : 0.0;
    vec3 light = mix(groundLight.rgb, skyLight.rgb, normal.y * 0.5 + 0.5) + sunLight.rgb * facing * share + lamps;
    float edge = 1.0 - max(0.0, dot(normal, look));
    edge *= edge;
    vec3 colour = albedo * light + skyLight.rgb * (edge * edge * max(0.0, normal.y * 0.5 + 0.5) * 0.22);
    if (shine > 0.0) {
        colour += sunLight.rgb * (shine * share * 0.35 * pow(max(0.0, dot(normal, normalize(look + sunWay.xyz))), 24.0));
    }
    return colour;
}

float airBefore(vec3 place) {
    float fog = clamp((dot(place - eye.xyz, forward.xyz) - fogLight.w) * forward.w, 0.0, 1.0);
    return fog * (2.0 - fog) * 0.93;
}

// Light as the screen shows it, seen through the air between the eye and the place.
vec3 developed(vec3 colour, vec3 place) { return shown(mix(colour, fogLight.rgb, airBefore(place))); }

// Nearly the same for a colour that was developed without air.
vec3 aired(vec3 colour, vec3 place) { return sqrt(mix(colour * colour, film(fogLight.rgb), airBefore(place))); }
