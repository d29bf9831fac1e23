shader "Custom/CharEye_Merged"
include "Custom/Figure/Values.part"
include "Custom/Figure/Eye.part"
