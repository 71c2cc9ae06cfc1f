// A surface that swells around a height, as a body about to burst.
#include "parts/body.glsl"
#property float _WidthX 0.5    // distance from the middle at which the swelling is full, in metres
#property float _WidthY 0.4    // how far it reaches up and down, in metres
#property float _PoofYPos 0.8  // height of its middle above _Position
#property float _PoofMin 0     // metres that everything swells
#property float _PoofMax 0     // metres that it swells at that height
#property vector _Position 0 0 0 0

#vertex
void Shape(inout vec3 position, vec3 normal) {
    vec3 from = position - _Position.xyz;
    float height = (from.y - _PoofYPos) / max(_WidthY, 0.01);
    float belly = exp(-height * height);
    // Arms and feet, further out, grow with the belly but not beyond it.
    float reach = clamp(length(from.xz) / max(_WidthX, 0.01), 0.0, 1.0);
    vec3 outward = vec3(from.x, 0.0, from.z) / max(length(from.xz), 0.05);
    float swelling = mix(_PoofMin, _PoofMax, belly);
    position += (normal * 0.5 + outward * 0.5 * reach) * swelling;
}

#fragment
void Surface(inout Look look) { Body(look); }
