shader "Custom/Chr_Basic_CutOff"
code
  #define CUT 1
include "Custom/Figure/Values.part"
number _Cutoff 0.5
queue 2450
include "Custom/Figure/Body.part"
