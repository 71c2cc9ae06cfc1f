out vec4 result;

uniform sampler2DShadow shadowMap;
uniform sampler2D heightMap;  // the world from straight above, near being high; softened

const vec2 kDisc[12] = vec2[](
    vec2(0.204, 0.000), vec2(-0.261, 0.239), vec2(0.040, -0.455), vec2(0.329, 0.429),
    vec2(-0.603, -0.107), vec2(0.571, -0.363), vec2(-0.191, 0.711), vec2(-0.364, -0.702),
    vec2(0.791, 0.289), vec2(-0.822, 0.340), vec2(0.396, -0.847), vec2(0.293, 0.934));

// How much of the sun comes through.
float Lit(vec3 normal) {
#if QUALITY > 0
    if (toLight.w <= 0.0) return 1.0;
    // A little off the surface, more where the light only grazes it, so that nothing shades itself.
    float slant = 1.0 - abs(dot(normal, toLight.xyz));
    vec3 place = (toShadowMap * vec4(worldPosition + normal * (0.015 + 0.05 * slant), 1.0)).xyz;
    if (receivesShadow <= 0.0 || any(greaterThan(abs(place - 0.5), vec3(0.5)))) return 1.0;
    // Around this point the surface itself comes nearer to the sun or falls back.
    vec3 slope = (toShadowMap * vec4(normal, 0.0)).xyz;
    vec2 rise = clamp(-slope.xy / min(slope.z, -1e-6) * shadowScale, -3.0, 3.0);
    const int kTaps = QUALITY > 1 ? 12 : 4;
    float lit = 0.0;
    for (int i = 0; i < kTaps; ++i) {
        vec2 offset = kDisc[i] * shadowReach;
        lit += texture(shadowMap, vec3(place.xy + offset, place.z + dot(rise, offset)));
    }
    return mix(1.0, lit / float(kTaps), toLight.w);
#else
    return 1.0;
#endif
}

// How open the sky is here, from how high the neighbourhood stands.
float Openness(vec3 normal) {
#if QUALITY > 1
    if (above.z <= 0.0 || receivesShadow <= 0.0) return 1.0;
    vec2 place = (worldPosition.xz + normal.xz * 0.3 - above.xy) / above.z;
    float around = above.w + (1.0 - texture(heightMap, place).r) * cameraPosition.w;
    return 1.0 - 0.55 * smoothstep(0.0, 1.0, (around - worldPosition.y) * 1.1);
#else
    return 1.0;
#endif
}

// Bright light bends towards white instead of breaking off.
vec3 Expose(vec3 light) {
    const float kStraight = 0.7, kRest = 1.0 - kStraight;
    vec3 over = max(light - kStraight, 0.0);
    return min(light, kStraight) + kRest * over / (over + kRest * 0.8);
}

float FogAt(float distance) {
    float linear = clamp((distance - fogReach.x) * fogReach.y, 0.0, 1.0);
    float clear = 1.0 - linear;
    if (fogReach.z > 0.0) clear *= exp(-fogReach.z * distance);
    return fogReach.w * (1.0 - clear);
}

void main() {
    material = materialPlace;
#ifdef FLAT_SILHOUETTE
    if (worldPosition.y < -0.05) discard;  // nobody shines through the floor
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
    float mirrored = max(dot(normal, halfway), 0.0);
    float sharpness = 8.0 + 60.0 * look.gloss;
    float spark = look.gloss * sun * mirrored / (sharpness - sharpness * mirrored + mirrored);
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
#ifdef WEIGHTED
    result.rgb *= look.alpha;
#endif
#endif
#endif
}
