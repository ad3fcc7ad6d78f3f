// A sky of cut paper: a wash of colour, a disc, three ranges of hills and curled clouds.
in vec3 vPlace;

out vec4 pixel;

uniform vec4 _SkyTop = vec4(0.498, 0.706, 0.769, 1.0);
uniform vec4 _SkyLow = vec4(0.965, 0.890, 0.737, 1.0);
uniform vec4 _SkyHills = vec4(0.306, 0.498, 0.525, 1.0);
uniform vec4 _SkyDisc = vec4(1.0, 0.902, 0.651, 0.0);   // w: 1 by night, when stars are out

const float turn = 6.2831853;

// The pattern of the hills repeats around the whole sky, so that no seam is seen.
float hill(float around, float layer) {
    float a = around * turn;
    return 0.155 - layer * 0.042 + 0.055 * abs(sin(a * (3.0 + layer) + layer * 2.1)) + 0.03 * abs(sin(a * (10.0 + layer) + layer * 4.0)) + 0.006 * sin(a * 29.0);
}

void main() {
    vec3 way = normalize(vPlace);
    float height = way.y;
    float around = atan(way.x, way.z) / turn;
    vec3 colour = mix(_SkyLow.rgb, _SkyTop.rgb, smoothstep(0.0, 0.62, height));

    if (_SkyDisc.w > 0.5) {
        vec2 cell = vec2(around * 260.0, height * 60.0);
        vec2 at = fract(cell) - 0.5;
        float lot = fract(sin(dot(floor(cell), vec2(12.9898, 78.233))) * 43758.5453);
        colour += vec3(1.0, 0.95, 0.82) * step(0.93, lot) * smoothstep(0.16, 0.04, length(at)) * smoothstep(0.1, 0.4, height);
    }

    vec2 disc = vec2((around + 0.045) * turn, height - 0.2);
    float off = length(disc);
    colour += _SkyDisc.rgb * 0.35 * pow(max(0.0, 1.0 - off / 0.42), 2.0);
    colour = mix(colour, _SkyDisc.rgb, smoothstep(0.066, 0.063, off));

    for (int i = 0; i < 3; i++) {
        float top = hill(around, float(i));
        vec3 paper = mix(_SkyLow.rgb, _SkyHills.rgb, 0.28 + float(i) * 0.2);
        paper = mix(mix(paper, _SkyLow.rgb, 0.6), paper, smoothstep(top - 0.16, top, height));
        colour = mix(colour, paper, smoothstep(top + 0.002, top - 0.002, height));
    }
    pixel = vec4(colour, 1.0);
}
