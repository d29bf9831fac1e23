title Ten Past Ten
synopsis Every evening row F gets up before the last song is over. It isn't because of the song.
others Odo = odo_001, Busman

scene wings Isaura
music commu_day

- The last song begins at five past ten. Four minutes later, in row F, somebody reaches for a coat.
  Isaura face curious
- Then it's two coats. Then it's forty. They tiptoe out sideways, bent over, as if it were raining in here.
  Isaura face surprised
Isaura: They're running away! I'll get them back, {P}!
  face shocked
  pose hurry
- She gets them back. All forty. Now they're standing in the lobby, out of breath, and looking at the clock. Isaura isn't out of breath.
  Isaura face bright

scene lobby Isaura Perrin
music commu_comic
Perrin: It's the bus. The last one goes at ten past ten. I know it by its brakes.
  face smile
  Isaura face surprised
Isaura: But the song goes on until fourteen minutes past. And the best bit comes at thirteen!
  face shocked
  pose surprised
Perrin: They don't know there's a best bit. They're all terribly good at the beginning, though.
  face thinking
  pose think
Odo: It was like that before we closed, too. One composer left out his endings, after a while. He said they were only for the mice.
  Isaura face sad
  Perrin face troubled_smile
P: Couldn't we begin four minutes earlier?
Odo: The bus that brings them gets here at five to eight. It's the same bus.

cast Alba Isaura Perrin
Alba: Then we'll drive them home ourselves! I can take one! Two, if they hold on tight!
  face bold
  walk RUN_IN_LEFT
  Isaura face bright
- Forty people count the seats on a motorbike. Then they look at the door.
  Alba face laugh
Perrin: You can stop anything that's got wheels. It's only got to be able to see you.
  face wink_right
  pose greet

choose
  We ask the driver to wait. -> ask 20 right
  We run after the bus. -> run 15
  We stop the clock. -> clock 5

label clock
Odo: Somebody's tried that. The clock's under the stage now. It's still going.
jump out
label run
Isaura: I hoped you'd say that! I've been warm for an hour!
  face laugh
  pose cheer
jump out
label ask
Perrin: Asking. Right. That's the one everybody forgets.
  face smile
  nod

label out
scene street_bus Alba Isaura Perrin
music commu_night
- The stop is just across the street. The bus is there already. It's blue, and very old, and somebody has painted a swallow on its side.
  Alba face curious
  Isaura face curious
  Perrin face smile
- The window is open. There's a man with a cap at the wheel. He's looking straight ahead.
Perrin: Evening! Could you wait for four minutes?
  face bright
  pose greet
Busman: No.
  Perrin face surprised
Isaura: Three and a half?
  face anxious
Busman: There are twenty-three stops on this line, and somebody's standing at every one of them. If I'm late here, I'm late for them all.
  Alba face moved
  Perrin face moved
- Nobody can say anything to that. On the other side of the street, behind the tall windows, they've got to the third verse.
  Isaura face sad

shot Isaura
- The man with the cap turns his head. Only a little, and only for as long as the verse lasts.
  Isaura face curious
  push
- Then it's ten past ten. The doors close. The swallow drives off, with forty coats and two thirds of a song.
  background street_night @90
shot all
Isaura: {P}... did you see that?
  face surprised
  pose think
Isaura: He was humming.
  face moved
  Perrin face curious
  Alba face surprised
result auto
