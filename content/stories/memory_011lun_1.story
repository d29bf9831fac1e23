title Day Shift
synopsis Lunet has to work at noon. She has never been there before.

scene dressing Lunet
  Lunet hold sunglasses on
music commu_comic

- Twelve o'clock, a matinee for two hundred school children. In the darkest corner of the dressing room stand a pair of sunglasses and an umbrella.
  Lunet face serious
Lunet: Good evening, {P}.
  face normal
P: It's noon.
Lunet: I've heard of it.
  face troubled_smile
  pose think

choose
  It's quite nice out there. -> nice 10
  Take my arm. -> arm 20 right
  The show begins at one. -> one 5

label one
Lunet: At one. That's when I usually begin, too. I see now why nobody was ever there.
  face thinking
jump out
label nice
Lunet: People say that of the dentist.
  face bored
jump out
label arm
- She takes it with two fingers, as if it were the rail of a very steep staircase.
  Lunet face shy

label out
scene park Lunet
  Lunet hold sunglasses on
music commu_day
- Outside, noon is in full swing. Lunet stands in the middle of it like somebody who's got off at the wrong station.
  Lunet face shocked
  Lunet pose surprised
Lunet: It's overexposed.
  face shocked
P: That's the lawn.
Lunet: Somebody should turn it down. How do you see the details? Everything's shouting at once.
  face troubled_smile
  pose hurry
- A duck walks past. She's only ever seen it asleep. It's got a green head. She has to sit down for a moment.
  Lunet face surprised
Lunet: I've photographed that duck sixty times. I always thought she was grey, and rather serious.
  face moved
  pose think
- She takes off her sunglasses. And then she stops moving altogether.
  Lunet hold sunglasses off
  Lunet face surprised
  Lunet look -20 60
shot Lunet
Lunet: {P}. Above the lighthouse. Left of the cloud. Do you see that?
  face surprised
  look -20 60
  push

choose
  The moon! -> moon notice
label moon
music commu_heart
- It hangs up there in the blue, as thin as a thumbprint on a window. Two hundred children are running about below it. Nobody looks up.
  Lunet face moved
Lunet: You work here, too?
  face moved
Lunet: All these years I've said good night, and gone to bed. And you've simply stayed on. Without any contrast, without any stars. You never said a word.
  face moved
  push
- She nods to it, as one does among colleagues. Then she fetches the camera out of the umbrella.
  Lunet face smile
  Lunet hold camera on
Lunet: Number four thousand and thirteen. Title: "Overtime."
  face bold
scene lobby Lunet
music commu_dusk
- The picture has been hanging in the corridor since Monday. It's pale blue all over. Visitors step closer, and then back again, and then they ask where the picture is.
  Lunet face smile
P: You really can't see anything on it.
Lunet: No. You have to know it's there.
  face smile
  pose relax
- She adjusts the frame, which was quite straight, and puts the sunglasses back on.
  Lunet hold sunglasses on
  Lunet face wink_right
Lunet: I've asked Rita for another matinee. Don't tell anybody. I've got a reputation to lose.
  face scheming
  pose greet
result auto
