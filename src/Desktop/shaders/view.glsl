// What one camera sees by: filled once for each picture.
layout(std140) uniform View {
    mat4 viewProjection;
    mat4 toShadow;      // from the world into the sun's picture, all parts 0 to 1
    vec4 eye;           // w: seconds
    vec4 sunWay;        // towards the sun; w: strength of its shadows
    vec4 sunLight;      // w: exposure
    vec4 skyLight;      // w: saturation
    vec4 groundLight;   // w: number of lamps that are seen
    vec4 fogLight;      // w: where the fog begins
    vec4 forward;       // w: 1 / depth of the fog
    vec4 air;           // x: how much brighter shining surfaces are than their colour, y: size of a shadow pixel, z: number of all lamps
    vec4 lampPlace[128]; // w: reach
    vec4 lampLight[128]; // w: radius of its halo
};
