// A picture over what is there, so much of it.
uniform vec4 _Strength;

vec4 Shade() { return texture(_MainTex, vUv) * _Strength.x; }
