// Lit, and seen through by the alpha of _Color.
#include "parts/body.glsl"
#blend alpha

#fragment
void Surface(inout Look look) {
    Body(look);
    look.alpha = _Color.a * texture(_MainTex, uv).a;
}
