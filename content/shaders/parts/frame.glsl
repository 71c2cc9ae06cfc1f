// What holds for a whole picture of one camera.
layout(std140) uniform Frame {
    mat4 viewProjection;
    mat4 toShadowMap;       // world to the shadow map's places, 0 to 1
    vec4 above;             // lower corner (x, z) of the height map, its size, its lowest height
    vec4 cameraPosition;    // w: highest minus lowest height of the height map
    vec4 toLight;           // w: shadow strength
    vec4 lightColor;
    vec4 ambientSky;        // w: of the sky's shine
    vec4 ambientEquator;
    vec4 ambientGround;
    vec4 fogColor;
    vec4 fogReach;          // start, 1 / length, density, whether there is any
    vec4 clock;             // scaled seconds, and the next two
};
#define shadowReach clock.y  // half the width of a shadow's soft edge, in the shadow map
#define shadowScale clock.z  // width of the shadow map's space divided by its depth, squared

uniform samplerBuffer places;     // four texels for each place: three rows of a matrix, and what is drawn there
uniform samplerBuffer materials;

// Colours are given as they are seen on the screen; light is added up in amounts.
vec3 ToLight(vec3 color) { return color * (color * (color * 0.3053 + 0.6822) + 0.0125); }
vec3 ToScreen(vec3 light) {
    vec3 root = sqrt(max(light, 0.0)), fourth = sqrt(root);
    return 0.662 * root + 0.6841 * fourth - 0.3236 * sqrt(fourth) - 0.0225 * light;
}
