shader "Custom/Chr_Hair_CutOff"
code
  #define CUT 1
  #define HAIR 1
include "Custom/Figure/Values.part"
texture _MainTex black
color _ShadeColor 0.84 0.76 0.92 1
color _BandColor 1 1 1 0
number _ToneEdge 0.50
number _ToneSoft 0.13
number _Cutoff 0.5
queue 2450
include "Custom/Figure/Hair.part"
