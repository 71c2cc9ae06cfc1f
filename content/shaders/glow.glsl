// A coat of light over a body, as an additional material. With _Shift running from 0 to 1 a bright band runs
// over it, upwards from _Position.
#unlit
#blend add
#property color _Color 0.4 0.8 1 0.5
#property vector _Position 0 0 0 0
#property float _Shift 0
#property float _Height 2  // metres that the band runs

#fragment
void Surface(inout Look look) {
    float edge = 1.0 - max(dot(look.normal, look.toCamera), 0.0);
    float height = (worldPosition.y - _Position.y) / max(_Height, 0.01);
    float away = (height - _Shift) * 5.0;
    float band = _Shift > 0.0 && _Shift < 1.0 ? exp(-away * away) : 0.0;
    float near = distance(worldPosition, _Position.xyz) < _Height * 4.0 ? 1.0 : 0.0;  // far from _Position nothing glows
    look.color = _Color.rgb;
    look.alpha = _Color.a * near * (edge * edge * edge + band);
}
