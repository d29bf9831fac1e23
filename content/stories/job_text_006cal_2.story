title The Harbour Fair
place Old harbour, the diving tower
situation She's to open the fair with a jump. Somebody has forgotten the water.
others Mayor

scene harbour_day Calira
music commu_comic

- It's low tide. Under the diving tower lies a very surprised crab.
  Calira face curious
Mayor: It says "three o'clock, jump"! I've got a speech! It ends with "splash"!
  Calira face smile
Calira: The water will be back at six. It's very reliable. It's only got a different calendar.
  face smile
  pose relax

choose
  Then the speech takes three hours. -> speech 10
  Jump into the band's big drum. -> drum 10
  Let the crab open the fair. -> crab 10

label speech
- He manages it. In the second hour, people start to take notes. When he says "splash", there is one.
  Calira face bright
  Calira pose cheer
jump end
label drum
- It's a deep, round sound. They say you could hear it as far as the lighthouse, and that the lighthouse applauded.
  Calira face laugh
  Calira pose cheer
jump end
label crab
- It cuts the ribbon with one snip. It has been practising for this all its life.
  Calira face moved
  Calira pose glad

label end
Calira: Next year I'll bring the sea a reminder. In a bottle.
  face smile
  nod
