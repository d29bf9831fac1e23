title Night Shift on the Radio
place Radio Lumeth, studio 1
situation Tonight: a silent film. On the radio.
others Radio Host

scene radio_quiet Irena
music commu_comic

Radio Host: Who wrote this into the programme? "Eleven o'clock: a silent film"!
  Irena face bold
Irena: I did, darling. It's the best one ever made. Lights off, please. The listeners will be doing the same.
  face bold
  pose own
- The red lamp goes on. She steps up to the microphone. She doesn't say a word.
  background radio
  Irena face serious

choose
  Describe what she's doing. -> describe 10
  Play the piano. -> piano 10
  Don't say anything, either. -> silent 10

label describe
P: She's... looking out of the window. Now she's seen him. Oh dear. He's got a suitcase.
  Irena face sad
  Irena pose sad
jump end
label piano
- You can play one tune, with two fingers. It turns out to be exactly the right one for somebody who's missing a train.
  Irena face surprised
  Irena pose hurry
jump end
label silent
- For four minutes there's only her breathing. In the third minute she lets one single tear fall onto the microphone. "Tock."
  Irena face crying

label end
- The telephone's ringing. Then all of them are. A lady from the upper town would like to know whether he turns round in the end.
  Irena face moved
Irena: Tell her: that depends on who's looking.
  face wink_right
  pose relax
