out vec4 result;

uniform sampler2DShadow shadowMap;
uniform sampler2D heightMap;  // the world from straight above, near being high; softened

float Lit(vec3 normal) {
    if (toLight.w <= 0.0 || receivesShadow <= 0.0) return 1.0;
    // A little off the surface, more where the light only grazes it, so that nothing shades itself.
    float slant = 1.0 - abs(dot(normal, toLight.xyz));
    vec3 place = (toShadowMap * vec4(worldPosition + normal * (0.015 + 0.05 * slant), 1.0)).xyz;
    if (any(lessThan(place, vec3(0.0))) || any(greaterThan(place, vec3(1.0)))) return 1.0;
    const int kTaps = 12;
    float reach = 0.09 * length(vec3(toShadowMap[0].x, toShadowMap[1].x, toShadowMap[2].x));  // 9 cm
    float lit = 0.0;
    for (int i = 0; i < kTaps; ++i) {
        float turn = float(i) * 2.39996;
        vec2 offset = vec2(cos(turn), sin(turn)) * sqrt((float(i) + 0.5) / float(kTaps)) * reach;
        lit += texture(shadowMap, vec3(place.xy + offset, place.z));
    }
    return mix(1.0, lit / float(kTaps), toLight.w);
}

// How open the sky is here, from how high the neighbourhood stands.
float Openness(vec3 normal) {
    if (lightColor.w < 1.5) return 1.0;
    vec2 place = (worldPosition.xz + normal.xz * 0.3 - above.xy) / above.z;
    float around = above.w + (1.0 - texture(heightMap, place).r) * cameraPosition.w;
    return 1.0 - 0.55 * smoothstep(0.0, 1.0, (around - worldPosition.y) * 1.1);
}

// Bright light bends towards white instead of breaking off.
vec3 Expose(vec3 light) {
    const float kStraight = 0.72;
    vec3 over = max(light - kStraight, 0.0);
    return min(light, kStraight) + (1.0 - kStraight) * (1.0 - exp(-over / (1.0 - kStraight)));
}

float FogAt(float distance) {
    float linear = clamp((distance - fogReach.x) * fogReach.y, 0.0, 1.0);
    return fogReach.w * (1.0 - (1.0 - linear) * exp(-fogReach.z * distance));
}

void main() {
    material = materialPlace;
#ifdef FLAT_SILHOUETTE
    result = _FlatSilhouetteColor;
#else
    Look look;
    look.color = color.rgb;
    look.alpha = color.a;
    look.normal = normalize(worldNormal);
    look.toCamera = normalize(cameraPosition.xyz - worldPosition);
    if (!gl_FrontFacing) look.normal = -look.normal;
    look.glow = vec3(0.0);
    look.gloss = 0.0;
    Surface(look);
#ifndef DEPTH_ONLY
    vec3 light = ToLight(look.color);
#ifdef LIT
    vec3 normal = look.normal;
    float facing = dot(normal, toLight.xyz);
    float sun = clamp(facing * 0.92 + 0.08, 0.0, 1.0);
    if (sun > 0.0) sun *= Lit(normal);
    float openness = Openness(normal);
    vec3 ambient = normal.y > 0.0 ? mix(ambientEquator.rgb, ambientSky.rgb, normal.y)
                                  : mix(ambientEquator.rgb, ambientGround.rgb, -normal.y);
    float edge = 1.0 - max(dot(normal, look.toCamera), 0.0);
    vec3 shine = ambientSky.rgb * ambientSky.w * (0.22 * edge * edge * edge * max(normal.y + 0.4, 0.0));
    vec3 halfway = normalize(toLight.xyz + look.toCamera);
    float spark = look.gloss * pow(max(dot(normal, halfway), 0.0), 8.0 + 60.0 * look.gloss) * sun;
    light = light * (lightColor.rgb * sun + ambient * openness) + shine * openness + lightColor.rgb * spark * 0.6;
#endif
    light += look.glow;
#ifdef LIT
    light = Expose(light);
#endif
    float fog = FogAt(distance(cameraPosition.xyz, worldPosition));
#ifdef ADDS_LIGHT
    light *= 1.0 - fog;
#else
    light = mix(light, fogColor.rgb, fog);
#endif
    result = vec4(ToScreen(light), look.alpha);
#endif
#endif
}
