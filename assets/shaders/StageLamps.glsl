// The lamps in a picture: what is much brighter than a wide blur of it, _Around. By day there are hardly any.
uniform sampler2D _Around;

vec4 Shade() {
    vec3 picture = texture(_MainTex, vUv).rgb;
    float light = max(picture.r, max(picture.g, picture.b));
    float usual = dot(texture(_Around, vUv).rgb, vec3(0.3, 0.6, 0.1));
    return vec4(picture * 0.75 * smoothstep(0.5, 0.9, light - 0.8 * usual), 0.0);
}
