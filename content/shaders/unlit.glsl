// Its own colour, whatever the light.
#unlit
#property color _Color 1 1 1 1
#property texture _MainTex

#fragment
void Surface(inout Look look) { look.color *= _Color.rgb * texture(_MainTex, uv).rgb; }
