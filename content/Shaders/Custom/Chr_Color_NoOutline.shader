shader "Custom/Chr_Color_NoOutline"
code
  #define OWN_COLOR 1
include "Custom/Figure/Values.part"
color _ChrColor 0 0 0 0
include "Custom/Figure/Body.part"
