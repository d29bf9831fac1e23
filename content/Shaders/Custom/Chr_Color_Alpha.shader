shader "Custom/Chr_Color_Alpha"
code
  #define OWN_COLOR 1
include "Custom/Figure/Values.part"
color _ChrColor 0 0 0 0
queue 3000
tag RenderType Transparent
include "Custom/Figure/Clear.part"
