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

// A line keeps its width on the picture; only far away it gets thinner with the figure.
float LineWidth(float ahead) {
    float far = mix(1.0, ahead / (max(Projection[1][1], 0.01) * _TanFov), _OutlineZadj);
    return min(_Outline * far, 0.0045) * VertexColor.a;
}
// With one sample a pixel, lines that are thinner would fall into specks. What they gain in width, they lose in darkness.
float LeastWidth(float ahead) { return PictureSize.z < 2.0 ? min(2.4 * ahead / (max(Projection[1][1], 0.01) * PictureSize.y), 0.01) : 0.0; }
float ShownWidth(float ahead) { return max(LineWidth(ahead), LeastWidth(ahead) * min(VertexColor.a * 4.0, 1.0)); }

// The hull of a line, stepped back from the eye so that folds and the nose don't fill with lines.
vec4 LineAt(vec3 world, vec3 outward, float least, float most) {
    float ahead = AheadOf(world);
    vec3 line = world + outward * ShownWidth(ahead);
    vec3 away = Eye.w > 0.5 ? EyeAhead.xyz : normalize(line - Eye.xyz);
    return OnPicture(line + away * clamp(ahead * 0.004, least, most));
}
#endif
