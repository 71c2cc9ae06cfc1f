// A disc on the floor that fills from its middle as _FillAmount runs from 0 to 1. It lies on a square.
#unlit
#both_sides
#blend alpha
#property color _Color 1 1 1 1
#property float _FillAmount 0

#fragment
void Surface(inout Look look) {
    float away = length(uv - 0.5) * 2.0;
    float soft = fwidth(away);
    float disc = 1.0 - smoothstep(1.0 - soft, 1.0, away);
    float rim = smoothstep(0.93 - soft, 0.93, away);
    float full = 1.0 - smoothstep(_FillAmount - soft, _FillAmount + soft, away);
    look.color *= _Color.rgb;
    look.alpha = _Color.a * disc * max(max(rim, full * 0.75), 0.22);
}
