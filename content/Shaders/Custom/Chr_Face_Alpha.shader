shader "Custom/Chr_Face_Alpha"
code
  #define FACE 1
include "Custom/Figure/Values.part"
color _ShadeColor 0.95 0.82 0.82 1
number _Warmth 0.04
number _ToneEdge 0.40
number _ToneSoft 0.07
toggle _IsReddish 0
color _ReddishColor 0.667 0.5 0.5 1
number _ReddishIntensity 0
queue 3000
tag RenderType Transparent
include "Custom/Figure/Clear.part"
