shader "Custom/Chr_Span"
code
  #define SPANGLES 1
include "Custom/Figure/Values.part"
number _SpanFine 220
number _SpanShine 1.1
include "Custom/Figure/Outline.part"
include "Custom/Figure/Body.part"
