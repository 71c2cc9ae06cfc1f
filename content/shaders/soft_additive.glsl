// Light without body that never outshines white: glows over bright floors.
#unlit
#blend soft_add
#both_sides
#property color _Color 1 1 1 1
#property texture _MainTex

#fragment
void Surface(inout Look look) {
    vec4 texel = texture(_MainTex, uv);
    look.color *= _Color.rgb * texel.rgb;
    look.alpha *= _Color.a * texel.a;
}
