// An older picture over the one of the standard shader. _Strength: how much of it is left.
uniform sampler2D _FadeTex;
uniform vec4 _Strength;

vec4 Shade() { return mix(Standard(), vColor * texture(_FadeTex, vUv2), _Strength.x); }
