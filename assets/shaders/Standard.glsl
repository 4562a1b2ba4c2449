// Boxes, pictures and letters.
vec4 Shade() { return Standard(); }
