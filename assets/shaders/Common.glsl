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

// A little sharper than the plain choice among a picture's smaller copies.
vec4 Picture(vec2 uv) { return texture(_MainTex, uv, -0.5); }

// How much of this pixel lies within the shape: a rounded box, or a letter. Letters are kept as distances
// from their outline; vUv and vEdge are in texels of that picture: the distance that stands for white, how
// much bolder, the softness.
float Cover() {
    float distance = -1e6, border = 0.0, pixel = 1e-6;
#ifdef HAS_BOXES
    distance = vHalfSize.x > 0.0 ? BoxDistance(vUv2, vHalfSize, vEdge.x) : -1e6;
    // Across the edge, so that it stays sharp on surfaces seen from the side.
    pixel = max(length(vec2(dFdx(distance), dFdy(distance))), 1e-6);
    border = vEdge.y;
#endif
#ifdef HAS_GLYPHS
    float value = texture(_Glyphs, vUv / vec2(textureSize(_Glyphs, 0))).r;
    bool isGlyph = vFill == fillGlyph;
    pixel = isGlyph ? PixelSize(vUv) : pixel;
    // Strokes of about a pixel would look pale: all are drawn a tenth of a pixel bolder.
    distance = isGlyph ? (0.5 - value) * 2.0 * vEdge.x - vEdge.y - 0.1 * pixel : distance;
    border = isGlyph ? 0.0 : border;
#endif
#ifdef HAS_EDGES
    // Over one pixel, or softly to either side of the edge.
    float width = max(pixel, vEdge.z * 2.0);
    float cover = clamp(0.5 - distance / width, 0.0, 1.0);
    if (vEdge.z > 0.0) cover = cover * cover * (3.0 - 2.0 * cover);
    if (border > 0.0) cover *= clamp(0.5 + (distance + border) / width, 0.0, 1.0);
    return cover;
#else
    return clamp(0.5 - distance / pixel, 0.0, 1.0);
#endif
}

// Less than one shade up or down, different for neighbouring pixels.
float Grain() {
    return (fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) - 0.5) / 255.0;
}

vec4 Standard() {
    vec4 color = vColor;
#ifdef HAS_PICTURES
    vec4 picture = Picture(vUv);
    color = vFill == fillPicture ? color * picture : color;
#endif
#if defined(HAS_BOXES) || defined(HAS_GLYPHS)
    float cover = Cover();
    color *= cover;
#ifdef HAS_EDGES
    // Wide soft lights would show the steps of their 256 shades.
    if (cover > 0.0 && vEdge.z > 16.0) color.rgb += Grain();
#endif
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
