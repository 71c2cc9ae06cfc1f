// Light without body: sparks, beams, glows.
#include "parts/picture.glsl"
#blend add
