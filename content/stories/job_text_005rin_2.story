title Night Shift on the Radio
place Wherever the van stands
situation Live on the air in two minutes, and the aerial is a coat hanger
others Radio Host

scene theatre_night Rinko
music commu_comic

- Tonight the programme comes from out here. That's to say: it would, if the aerial hadn't stayed in the studio.
  Rinko face bored
Radio Host: Is it bad?
  Rinko face thinking
Rinko: It's a coat hanger, Mr Host. It's got hopes and dreams. {P}, stand over there and lift your arm.
  face scheming
  pose serious
- You lift your arm. Out of the loudspeaker comes a waltz.
  Rinko face surprised

choose
  Lift the other one, too. -> other 10
  Hold still. -> still 10
  Dance. -> dance 10

label other
Rinko: Now you're getting two stations. Choose one. The other one's the police.
  face shocked
  pose hurry
jump end
label still
Rinko: Perfect. Don't sneeze for an hour.
  face smile
  nod
jump end
label dance
Rinko: It goes up and down when you turn. ...Don't stop, the listeners think it's an effect.
  face laugh
  pose enjoy

label end
Radio Host: Good evening! We're coming to you tonight with the kind support of somebody's left arm!
  Rinko face bright
Rinko: I'm building you into the next one, {P}.
  face smile
  pose relax
