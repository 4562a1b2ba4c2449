// The picture as it is, for copies between render textures.
vec4 Shade() { return texture(_MainTex, vUv) * vColor; }
