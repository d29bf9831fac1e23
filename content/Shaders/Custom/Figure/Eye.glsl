#include "Custom/Figure/Body.glsl"
#include "Custom/Figure/Through.glsl"
LINK vec2 at, middle;

#ifdef VERTEX
// Places the glint, which moves less than the eye does.
void PlaceEye() {
    at = Coordinate;
    vec2 turned = (mat3(ToView) * mat3(ToWorld) * Normal).xy;
    middle = 0.5 - _MainTex_Tiling.zw * GlintFollows + turned * 0.08;
}
#else
// An oval that leans to the right.
float Spot(vec2 from, vec2 size) { from = vec2(from.x - GlintLean * from.y, from.y) / size; return clamp((1.1 - dot(from, from)) * 3.0, 0.0, 1.0); }

// The picture moves and grows around its middle, where the pupil is.
vec3 Looking() {
    vec2 moved = clamp((at - 0.5) * _MainTex_Tiling.xy + 0.5 + _MainTex_Tiling.zw, 0.01, 0.99);
    vec3 color = texture(_MainTex, moved).rgb * _Color.rgb;
    float aside = at.x - 0.5;
    color *= mix(vec3(1.0), _ShadeColor.rgb, Smooth((at.y - LidShadow + LidShadowBow * aside * aside) * LidShadowEdge + 0.5));
    vec4 more = texture(_SubTex, moved);
    color += more.rgb * more.a;
    float glint = Spot(at - middle - vec2(GlintX, GlintY), vec2(GlintWide, GlintHigh)) +
        Spot(at - middle - vec2(SparkX, SparkY), vec2(SparkWide, SparkHigh)) * SparkLight;
    return Shown(mix(color, vec3(1.0), glint * _Glint));
}
#endif
