shader "Custom/CharEye"
include "Custom/Figure/Values.part"
color _ShadeColor 0.80 0.74 0.84 1
number _Through 0.75
number _Glint 1
code
  #include "Custom/Figure/Eye.glsl"
include "Custom/Figure/Eye.part"
