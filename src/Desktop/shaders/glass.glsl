// A colour as the screen shows it, under light that falls through coloured glass. Above 1 the glass brightens; what was lighter
// than the rest stays so.
vec3 behind(vec3 glass, vec3 colour) {
    if (glass == vec3(1.0)) {
        return colour;
    }
    colour = min(colour, 1.0);
    // Glass that only darkens does so on the screen; one that brightens works on the light itself.
    float most = max(max(glass.r, glass.g), glass.b);
    vec3 share = pow(glass, vec3(2.0 - clamp(most - 1.0, 0.0, 1.0)));
    vec3 light = colour * colour;
    light *= share / (1.05 - light);
    return sqrt(1.05 * light / (1.0 + light));
}
