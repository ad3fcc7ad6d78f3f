in vec3 vPlace;
in vec3 vNormal;
in vec2 vUv;
in vec4 vColour;

out vec4 pixel;

uniform vec4 _Color = vec4(1.0);

void main() {
#ifdef PLAIN
    pixel = vec4(vColour.rgb * _Color.rgb, 1.0) * _Color.a;
#else
    vec3 albedo = linear(vColour.rgb * _Color.rgb);
    vec3 look = normalize(eye.xyz - vPlace);
    vec3 light = mix(groundLight.rgb, skyLight.rgb, 0.9) + sunLight.rgb * max(0.0, sunWay.y) * sunShare(vPlace, vec3(0.0, 1.0, 0.0));
    float flat_ = 1.0 - max(0.0, look.y);
    vec3 colour = mix(albedo * light, (skyLight.rgb + sunLight.rgb * 0.08) * vec3(0.5, 0.85, 0.9), 0.1 + 0.55 * flat_ * flat_);

    // Short bright strokes that wander with the water.
    vec2 p = vPlace.xz + vec2(eye.w * 0.35, eye.w * 0.12);
    float stroke = sin(p.x * 2.1 + sin(p.y * 1.3) * 1.6) * sin(p.y * 6.1 + p.x * 0.7 + eye.w * 0.6);
    colour += smoothstep(0.82, 0.9, stroke) * 0.1 * sunLight.rgb;

    // Lanterns draw long trails towards the eye.
    int count = int(groundLight.w);
    for (int i = 0; i < count; i++) {
        vec3 way = lampPlace[i].xyz - vPlace;
        colour += lampLight[i].rgb * 0.15 * max(0.0, 1.0 - sqrt(way.x * way.x + way.z * way.z * 0.15) / 1.2);
    }
    pixel = vec4(developed(colour, vPlace), 1.0) * _Color.a;
#endif
}
