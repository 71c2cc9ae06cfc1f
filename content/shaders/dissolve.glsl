// A surface that is eaten away by fire as _DissolveValue runs from 0 to 1.
#include "parts/body.glsl"
#both_sides
#property color _HColor 1 1 1 1            // on its lit side
#property color _SColor 0.55 0.5 0.55 1    // on its shaded side
#property float _RampThreshold 0.5         // where the two meet
#property float _RampSmooth 0.3
#property texture _DissolveMap             // bright places stay longest
#property texture _DissolveRamp            // colours of the burning edge, towards the hole
#property float _DissolveValue 0
#property float _DissolveGradientWidth 0.12

#fragment
float Noise(vec3 at) {
    vec3 cell = floor(at);
    vec3 part = fract(at);
    part = part * part * (3.0 - 2.0 * part);
    float sum = 0.0;
    for (int corner = 0; corner < 8; ++corner) {
        vec3 step = vec3(corner & 1, (corner >> 1) & 1, corner >> 2);
        vec3 near = mix(1.0 - part, part, step);
        float random = fract(sin(dot(cell + step, vec3(12.9898, 78.233, 37.719))) * 43758.5453);
        sum += random * near.x * near.y * near.z;
    }
    return sum;
}

void Surface(inout Look look) {
    Body(look);
    float facing = dot(look.normal, toLight.xyz) * 0.5 + 0.5;
    float side = smoothstep(_RampThreshold - _RampSmooth * 0.5, _RampThreshold + _RampSmooth * 0.5, facing);
    look.color *= mix(_SColor.rgb, _HColor.rgb, side);
    float firmness = (Noise(worldPosition * 7.0) * 0.7 + Noise(worldPosition * 17.0) * 0.3) *
                     texture(_DissolveMap, uv).r;
    float left = firmness - (_DissolveValue * (1.02 + _DissolveGradientWidth) - _DissolveGradientWidth);
    if (left < _DissolveGradientWidth * 0.02 && _DissolveValue > 0.0) discard;
    float burning = _DissolveValue > 0.0 ? clamp(1.0 - left / max(_DissolveGradientWidth, 0.001), 0.0, 1.0) : 0.0;
    vec3 fire = texture(_DissolveRamp, vec2(burning, 0.5)).rgb * mix(vec3(0.7, 0.08, 0.01), vec3(1.0, 0.42, 0.06), burning);
    look.color = mix(look.color, vec3(0.05), min(burning * 2.0, 1.0));
    look.glow += fire * burning * 1.4;
    if (!gl_FrontFacing) {  // the charred inside, seen through the holes
        look.color = vec3(0.16, 0.08, 0.07);
        look.glow = vec3(0.0);
    }
}
