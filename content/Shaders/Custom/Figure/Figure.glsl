#include "Common.glsl"
#ifdef VERTEX
#define LINK out
#else
#define LINK in
#endif

// Applies the scene's fading. Without a GlobalColorCtrl nothing fades.
vec3 Faded(vec3 color) { return _FadeColV.w > 0.0 ? color * _FadeColV.rgb : color; }

#ifdef VERTEX
// The smoothed normal, where a mesh brings one.
vec3 SmoothNormal() { return dot(Tangent.xyz, Tangent.xyz) > 0.01 ? Tangent.xyz : Normal; }

// An outline keeps its width on the picture. Only far away it gets thinner, as the figure gets smaller.
float LineWidth(float ahead) {
    float far = mix(1.0, ahead / (max(Projection[1][1], 0.01) * _TanFov), _OutlineZadj);
    return min(_Outline * far, 0.0045) * VertexColor.a;
}
// The least width of an outline in pictures with one sample a pixel, where thinner ones would break into specks. Widened ones get paler.
float LeastWidth(float ahead) { return PictureSize.z < 2.0 ? min(2.4 * ahead / (max(Projection[1][1], 0.01) * PictureSize.y), 0.01) : 0.0; }
float ShownWidth(float ahead) { return max(LineWidth(ahead), LeastWidth(ahead) * min(VertexColor.a * 4.0, 1.0)); }

// A vertex of the outline's hull, moved away from the eye so that folds and the nose don't fill with lines.
vec4 LineAt(vec3 world, vec3 outward, float least, float most) {
    float ahead = AheadOf(world);
    vec3 line = world + outward * ShownWidth(ahead);
    vec3 away = Eye.w > 0.5 ? EyeAhead.xyz : normalize(line - Eye.xyz);
    return OnPicture(line + away * clamp(ahead * 0.004, least, most));
}
#endif
