// Solid and lit, until a colour is laid over it as far as _AddColor's alpha says: rooms whose lights go out.
#include "parts/body.glsl"
#keyword DR_ADDCOLOR_ON off
#property float _Shine 0  // shines by itself, 0 to 1

#fragment
void Surface(inout Look look) {
    Body(look);
    look.color = mix(look.color, _AddColor.rgb, _AddColor.a);
    look.glow = (look.glow + ToLight(look.color) * _Shine) * (1.0 - _AddColor.a);
}
