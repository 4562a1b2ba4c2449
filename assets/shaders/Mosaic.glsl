// A picture in coarse squares, each a mean of what it covers.
uniform vec4 _Squares;  // side by side

vec4 Shade() {
    vec2 size = vec2(textureSize(_MainTex, 0));
    float side = size.x / _Squares.x;
    vec2 place = (floor(vUv * size / side) + 0.5) * side / size;
    return textureLod(_MainTex, place, log2(side) - 1.0) * vColor;
}
