shader "Custom/Chr_Basic_NoOutline_Merged"
code
  #define MERGED 1
include "Custom/Figure/Values.part"
color _ClothShadeColor 0.80 0.74 0.88 1
include "Custom/Figure/Body.part"
