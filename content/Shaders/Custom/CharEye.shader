shader "Custom/CharEye"
include "Custom/Figure/Values.part"
include "Custom/Figure/Eye.part"
