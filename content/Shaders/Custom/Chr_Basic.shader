shader "Custom/Chr_Basic"
include "Custom/Figure/Values.part"
include "Custom/Figure/Outline.part"
include "Custom/Figure/Body.part"
