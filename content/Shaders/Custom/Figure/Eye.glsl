#include "Custom/Figure/Body.glsl"
#include "Custom/Figure/Through.glsl"
LINK vec2 at, middle;

#ifdef VERTEX
// Places the glint, which moves less than the eye does.
void PlaceEye() {
    at = Coordinate;
    vec2 turned = (mat3(ToView) * mat3(ToWorld) * Normal).xy;
    middle = 0.5 - _MainTex_Tiling.zw * 0.6 + turned * 0.08;
}
#else
float Spot(vec2 from, float size) { return Smooth((1.0 - dot(from, from) / (size * size)) * 2.5); }

// The picture moves and grows around its middle, where the pupil is. The larger glint lies on the side of the light.
vec3 Looking() {
    vec2 moved = clamp((at - 0.5) * _MainTex_Tiling.xy + 0.5 + _MainTex_Tiling.zw, 0.01, 0.99);
    vec3 color = texture(_MainTex, moved).rgb * _Color.rgb;
    color *= mix(vec3(1.0), _ShadeColor.rgb, Smooth((at.y - 0.62) * 3.0));  // the lid's shadow
    vec4 more = texture(_SubTex, moved);
    color += more.rgb * more.a;
    float side = _Light.x < 0.0 ? 1.0 : -1.0;
    float glint = Spot(at - middle - vec2(0.11 * side, 0.13), 0.095) + Spot(at - middle - vec2(-0.10 * side, -0.14), 0.035) * 0.7;
    return Shown(mix(color, vec3(1.0), glint * _Glint));
}
#endif
