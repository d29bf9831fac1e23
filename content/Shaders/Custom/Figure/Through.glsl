// What lies a little behind hair shows faintly through it, as long as the face looks this way. Moved along the ray to the eye,
// it stays where it is on the picture. It must be drawn after the hair, which has marked its pixels.
LINK float facing;
#ifdef VERTEX
void PlaceThrough(vec3 world) {
    facing = smoothstep(0.35, 0.75, PlaceBody(world)) * _Through;
    vec3 near = Eye.w > 0.5 ? -EyeAhead.xyz : normalize(Eye.xyz - world);
    gl_Position += ViewProjection * vec4(near * 0.045, 0.0);
}
#endif
