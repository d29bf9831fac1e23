shader "Custom/Chr_Hair_NoOutline"
code
  #define HAIR 1
include "Custom/Figure/Values.part"
texture _MainTex black
color _ShadeColor 0.84 0.76 0.92 1
color _BandColor 1 1 1 0
number _ToneEdge 0.50
number _ToneSoft 0.13
include "Custom/Figure/Hair.part"
