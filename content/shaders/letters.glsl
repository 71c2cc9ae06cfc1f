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
    float seen = smoothstep(edge - soft, edge + soft, distance);
    if (outline) {  // it doesn't shine through the letter that fades above it
        float above = smoothstep(0.5 - soft, 0.5 + soft, distance);
        seen *= (1.0 - above) / max(1.0 - above * look.alpha, 0.004);
    }
    look.alpha *= seen;
}
