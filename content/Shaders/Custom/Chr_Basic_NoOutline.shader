shader "Custom/Chr_Basic_NoOutline"
include "Custom/Figure/Values.part"
include "Custom/Figure/Body.part"
