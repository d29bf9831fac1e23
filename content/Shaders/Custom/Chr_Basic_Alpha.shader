shader "Custom/Chr_Basic_Alpha"
include "Custom/Figure/Values.part"
queue 3000
tag RenderType Transparent
include "Custom/Figure/Clear.part"
