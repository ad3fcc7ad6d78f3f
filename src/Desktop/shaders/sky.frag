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
    return 0.085 - layer * 0.03 + 0.045 * abs(sin(a * (3.0 + layer) + layer * 2.1 + 0.6)) + 0.02 * abs(sin(a * (10.0 + layer) + layer * 4.0)) + 0.004 * sin(a * 43.0);
}

// A row of curls on a flat foot. Answers how much paper lies here and how much of it is rim.
vec2 cloud(vec2 p) {
    vec2 found = vec2(0.0);
    float near = clamp(floor(p.x / 19.0 + 0.5), -3.0, 3.0);
    for (float i = near - 1.0; i <= near + 1.0; i += 1.0) {
        if (abs(i) > 3.0) {
            continue;
        }
        float size = 17.0 - abs(i) * 3.6;
        float off = length(p - vec2(i * 19.0, size * 0.5));
        found.x = max(found.x, smoothstep(size + 0.5, size - 0.5, off));
        found.y = max(found.y, smoothstep(1.6, 0.6, abs(off - size * 0.55)) * step(size * 0.2, p.y));
    }
    vec2 foot = abs(p - vec2(0.0, -0.5)) - vec2(78.0, 0.5);
    found.x = max(found.x, smoothstep(4.5, 3.5, length(max(foot, 0.0))));
    return found;
}

void main() {
    vec3 way = normalize(vPlace);
    float height = way.y;
    float around = atan(way.x, way.z) / turn;
    vec3 colour = mix(_SkyLow.rgb, _SkyTop.rgb, smoothstep(0.0, 0.34, height));

    if (_SkyDisc.w > 0.5) {
        vec2 cell = vec2(around * 300.0, height * 50.0);
        vec2 lot = fract(sin(vec2(dot(floor(cell), vec2(12.9898, 78.233)), dot(floor(cell), vec2(39.346, 11.135)))) * 43758.5453);
        float star = length(fract(cell) - 0.25 - lot.yx * 0.5);
        colour += vec3(1.0, 0.95, 0.82) * 0.8 * step(0.86, lot.x) * smoothstep(0.1, 0.03, star) * smoothstep(0.05, 0.12, height);
    }

    float off = length(vec2((around + 0.04) * turn, height - 0.128));
    colour += _SkyDisc.rgb * 0.3 * pow(max(0.0, 1.0 - off / 0.26), 2.0);
    colour = mix(colour, _SkyDisc.rgb, smoothstep(0.0445, 0.0425, off));

    for (int i = 0; i < 3; i++) {
        float top = hill(around, float(i));
        vec3 paper = mix(_SkyLow.rgb, _SkyHills.rgb, 0.28 + float(i) * 0.2);
        paper = mix(mix(paper, _SkyLow.rgb, 0.6), paper, smoothstep(top - 0.12, top, height));
        colour = mix(colour, paper, smoothstep(top + 0.0012, top - 0.0012, height));
    }

    if (height < 0.12) {
        pixel = vec4(colour, 1.0);
        return;
    }

    // Nine clouds around the sky, each at its own height and size.
    float place = around * 9.0;
    float lot = fract(sin(floor(place) * 12.9898 + 4.0) * 43758.5453);
    vec2 curls = cloud(vec2((fract(place) - 0.5) / 9.0 * turn, height - 0.13 - lot * 0.07) * 800.0 / (0.7 + lot * 0.4));
    colour = mix(colour, mix(vec3(1.0, 0.976, 0.918), vec3(0.243, 0.329, 0.47), _SkyDisc.w), curls.x * 0.85);
    colour = mix(colour, mix(vec3(0.85, 0.745, 0.565), vec3(0.56, 0.66, 0.8), _SkyDisc.w), curls.y * 0.6);
    pixel = vec4(colour, 1.0);
}
