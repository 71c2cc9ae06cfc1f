// The look of what has no body: a picture in its own colour, whatever the light. How it blends is up to each.
#unlit
#both_sides
#property color _Color 1 1 1 1
#property texture _MainTex

#fragment
void Surface(inout Look look) {
    vec4 texel = texture(_MainTex, uv);
    look.color *= _Color.rgb * texel.rgb;
    look.alpha *= _Color.a * texel.a;
}
