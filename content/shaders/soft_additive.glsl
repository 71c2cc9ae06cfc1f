// Light without body that never outshines white: glows over bright floors.
#include "parts/picture.glsl"
#blend soft_add
