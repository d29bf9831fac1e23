shader "Custom/Chr_Hair"
code
  #define HAIR 1
include "Custom/Figure/Values.part"
texture _MainTex black
color _ShadeColor 0.84 0.76 0.92 1
color _BandColor 1 1 1 0
number _ToneEdge 0.50
number _ToneSoft 0.13
# Like the hair itself, lines let eyes and brows show through.
pass outline
  cull front
  stencil ref _Stencil+64 read 63 test greaterequal pass replace
include "Custom/Figure/Line.part"
include "Custom/Figure/Hair.part"
