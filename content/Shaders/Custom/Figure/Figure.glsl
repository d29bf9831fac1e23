#include "Common.glsl"
#ifdef VERTEX
#define LINK out
#else
#define LINK in
#endif

// The scene's fading; without a controller of colours nothing fades.
vec3 Faded(vec3 color) { return _FadeColV.w > 0.0 ? color * _FadeColV.rgb : color; }

#ifdef VERTEX
// The smoothed normal, where a mesh brings one.
vec3 SmoothNormal() { return dot(Tangent.xyz, Tangent.xyz) > 0.01 ? Tangent.xyz : Normal; }

// A line keeps its width on the picture; only far away it gets thinner with the figure. Small pictures have one sample a pixel, and
// thinner lines than that would have gaps.
float LineWidth(float ahead) {
    float tangent = 1.0 / max(Projection[1][1], 0.01);
    float far = mix(1.0, ahead * tangent / _TanFov, _OutlineZadj);
    float least = PictureSize.y < 700.0 ? min(3.0 * ahead * tangent / PictureSize.y, 0.01) : 0.0;
    return max(min(_Outline * far, 0.0045), least) * VertexColor.a;
}

// The hull of a line, stepped back from the eye so that folds and the nose don't fill with lines.
vec4 LineAt(vec3 world, vec3 outward, float least, float most) {
    float ahead = AheadOf(world);
    vec3 line = world + outward * LineWidth(ahead);
    vec3 away = Eye.w > 0.5 ? EyeAhead.xyz : normalize(line - Eye.xyz);
    return OnPicture(line + away * clamp(ahead * 0.004, least, most));
}
#endif
