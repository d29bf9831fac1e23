shader "Custom/Chr_OutlineOnly"
include "Custom/Figure/Values.part"
color _ChrColor 0 0 0 0
numbers _ZShift1000MinArray 3
numbers _ZShift1000MaxArray 3
code
  #define SHIFTS_BY_CLASS 1
include "Custom/Figure/Outline.part"
