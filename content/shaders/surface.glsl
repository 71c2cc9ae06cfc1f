// Solid and lit: what nearly everything is made of.
#include "parts/body.glsl"

#fragment
void Surface(inout Look look) { Body(look); }
