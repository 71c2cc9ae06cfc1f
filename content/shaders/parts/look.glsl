// What a shader's Surface() decides about a point.
struct Look {
    vec3 color;     // as seen on the screen in plain light; comes as the vertex colour
    float alpha;
    vec3 normal;
    vec3 toCamera;
    vec3 glow;      // amount of light added to it
    float gloss;    // 0 dull to 1 polished
};
int material;  // where this material's values begin

#ifdef FRAGMENT
in vec3 worldPosition;
in vec3 worldNormal;
in vec2 uv;
in vec4 color;
flat in int materialPlace;
flat in float receivesShadow;
#endif
