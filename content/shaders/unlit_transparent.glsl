// Its own colour, seen through by its alpha: sprites, lines, smoke, marks on the floor.
#include "parts/picture.glsl"
#blend alpha
