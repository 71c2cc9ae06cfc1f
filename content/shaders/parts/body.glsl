// The look that everything solid shares: characters are tinted, flash and get rims through it.
#property color _Color 1 1 1 1
#property texture _MainTex
#keyword DR_ADDCOLOR_ON on
#property color _AddColor 1 1 1 0        // light added on top, by its alpha
#property color _EmissionColor 0 0 0 1   // shines by itself
#property float _Gloss 0                 // 0 dull to 1 polished
#property float _FlatRimSize 0           // 0 to 1
#property color _FlatRimColor 1 1 1 1
#property int _ModColorEnabled 0
#property float _Saturation 1            // of the own colours, as far as the next three are used
#property float _ModR 0
#property float _ModG 0
#property float _ModB 0

#fragment
void Body(inout Look look) {
    // A vertex colour's alpha says how far the material dyes it: clothes, but not the skin.
    look.color *= mix(vec3(1.0), _Color.rgb, look.alpha) * texture(_MainTex, uv).rgb;
    look.alpha = 1.0;
    vec3 tint = vec3(_ModR, _ModG, _ModB);
    float tinted = _ModColorEnabled > 0 ? min(length(tint) * 4.0, 1.0) : 0.0;
    float grey = dot(look.color, vec3(0.3, 0.59, 0.11));
    look.color = mix(look.color, clamp(mix(vec3(grey), look.color, _Saturation) + tint, 0.0, 1.0), tinted);
    look.gloss = _Gloss;
    look.glow += ToLight(_EmissionColor.rgb);
    if (DR_ADDCOLOR_ON) look.glow += ToLight(_AddColor.rgb) * _AddColor.a;
    if (_FlatRimSize > 0.0) {
        float rim = smoothstep(0.0, 0.06, _FlatRimSize - max(dot(look.normal, look.toCamera), 0.0));
        look.glow = mix(look.glow, ToLight(_FlatRimColor.rgb), rim * _FlatRimColor.a);
    }
}
