// Text in the world. Its texture holds distances to the letters' edges: 0.5 is the edge, more is inside.
#unlit
#blend alpha
#both_sides
#property texture _MainTex
#property float _OutlineWidth 0.28  // as a distance in the texture

#fragment
void Surface(inout Look look) {
    bool outline = uv.x >= 1.5;  // outlines are copies that come with a place beyond the texture
    float distance = texture(_MainTex, outline ? uv - vec2(2.0, 0.0) : uv).a;
    float edge = outline ? 0.5 - _OutlineWidth : 0.5;
    float soft = max(fwidth(distance) * 0.7, 0.001);
    look.alpha *= smoothstep(edge - soft, edge + soft, distance);
}
