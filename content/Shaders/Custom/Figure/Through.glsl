// Shows eyes and brows faintly through the hair in front of them, while the face looks at the camera. They are moved toward the
// camera, which keeps their place on the picture. They must be drawn after the hair, which marks its pixels in the stencil.
LINK float facing;
#ifdef VERTEX
void PlaceThrough(vec3 world) {
    facing = smoothstep(0.35, 0.75, PlaceBody(world)) * _Through;
    vec3 near = Eye.w > 0.5 ? -EyeAhead.xyz : normalize(Eye.xyz - world);
    gl_Position += ViewProjection * vec4(near * 0.045, 0.0);
}
#endif
