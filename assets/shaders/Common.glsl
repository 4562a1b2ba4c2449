// What every shader begins with. A shader's own file says `vec4 Shade()`: the colour of this pixel,
// multiplied by its alpha. It can use:
//   vUv, vUv2   the two places given by the vertices
//   vColor      the vertex colour, multiplied by its alpha
//   Picture(uv) the texture there
//   Standard()  what the standard shader draws: boxes, pictures, letters
// and any uniform named like a material's property.
precision highp float;
precision highp int;

#ifdef VERTEX_SHADER

layout(location = 0) in vec3 position;
layout(location = 1) in vec4 color;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec2 uv2;
layout(location = 4) in vec2 halfSize;
layout(location = 5) in vec3 edge;
layout(location = 6) in uvec2 kind;

uniform mat4 _Matrix;
uniform vec4 _Tint;

out vec4 vColor;
out vec2 vUv, vUv2, vPlace;
flat out vec2 vHalfSize;
flat out vec3 vEdge;
flat out uint vFill;

void main() {
    gl_Position = _Matrix * vec4(position, 1.0);
    vec4 tinted = color * _Tint;
    // What glows adds its light and covers nothing.
    float cover = 1.0 - float(kind.y) / 255.0;
    vColor = vec4(tinted.rgb * tinted.a, tinted.a * cover);
    vUv = uv;
    vUv2 = uv2;
    vPlace = position.xy;
    vHalfSize = halfSize;
    vEdge = edge;
    vFill = kind.x;
}

#else

in vec4 vColor;
in vec2 vUv, vUv2, vPlace;
flat in vec2 vHalfSize;
flat in vec3 vEdge;  // radius, border, softness
flat in uint vFill;

uniform sampler2D _MainTex;
uniform sampler2D _Glyphs;
uniform vec4 _ClipBox;   // centre, half size
uniform vec2 _ClipEdge;  // radius, softness

out vec4 result;

const uint fillPicture = 1u, fillGlyph = 2u;

// How much of `place` one pixel covers.
float PixelSize(vec2 place) {
    vec2 right = dFdx(place), up = dFdy(place);
    return max(sqrt(abs(right.x * up.y - right.y * up.x)), 1e-6);
}

// From the edge of a rounded box around 0; negative inside.
float BoxDistance(vec2 place, vec2 halfSize, float radius) {
    vec2 corner = abs(place) - halfSize + radius;
    return min(max(corner.x, corner.y), 0.0) + length(max(corner, 0.0)) - radius;
}

float Soft(float distance, float softness) {
    return 1.0 - smoothstep(-softness, softness, distance);
}

// A little sharper than the plain choice among a picture's smaller copies.
vec4 Picture(vec2 uv) { return texture(_MainTex, uv, -0.5); }

float Rounded() {
    float pixel = PixelSize(vUv2);
    if (vHalfSize.x <= 0.0) return 1.0;
    float distance = BoxDistance(vUv2, vHalfSize, vEdge.x);
    float cover = vEdge.z > 0.0 ? Soft(distance, vEdge.z) : clamp(0.5 - distance / pixel, 0.0, 1.0);
    if (vEdge.y > 0.0) cover *= clamp(0.5 + (distance + vEdge.y) / pixel, 0.0, 1.0);
    return cover;
}

// Letters are kept as distances from their outline. vUv and vEdge are in texels of that picture:
// the distance that stands for white, how much bolder, the softness.
float Glyph() {
    float pixel = PixelSize(vUv);
    float value = texture(_Glyphs, vUv / vec2(textureSize(_Glyphs, 0))).r;
    float distance = (value - 0.5) * 2.0 * vEdge.x + vEdge.y;
    return vEdge.z > pixel * 0.5 ? smoothstep(-vEdge.z, vEdge.z, distance) : clamp(0.5 + distance / pixel, 0.0, 1.0);
}

vec4 Standard() {
    vec4 color = vColor;
#ifdef HAS_PICTURES
    vec4 picture = Picture(vUv);
    color *= vFill == fillPicture ? picture : vec4(1.0);
#endif
#ifdef HAS_GLYPHS
    float glyph = Glyph();
    color *= vFill == fillGlyph ? glyph : 1.0;
#endif
#ifdef HAS_BOXES
    float box = Rounded();
    color *= vFill == fillGlyph ? 1.0 : box;
#endif
    return color;
}

vec4 Shade();

void main() {
    result = Shade();
#ifdef HAS_CLIP
    float distance = BoxDistance(vPlace - _ClipBox.xy, _ClipBox.zw, _ClipEdge.x);
    float pixel = PixelSize(vPlace);
    // A soft clip fades within its edge, so that nothing shows outside.
    result *= _ClipEdge.y > 0.0 ? clamp(-distance / _ClipEdge.y, 0.0, 1.0) : clamp(0.5 - distance / pixel, 0.0, 1.0);
#endif
}

#endif
