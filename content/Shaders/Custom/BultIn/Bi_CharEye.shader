shader "Custom/BultIn/Bi_CharEye"
include "Custom/Figure/Values.part"
include "Custom/Figure/Eye.part"
