// A surface that is seen through walls as a flat shape.
#include "parts/body.glsl"
#property color _FlatSilhouetteColor 0.2 0.75 1 0.6
#through_walls

#fragment
void Surface(inout Look look) { Body(look); }
