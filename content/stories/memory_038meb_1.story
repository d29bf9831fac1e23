title Nothing Yet
synopsis There's a pot of earth in the studio. That's all, for the time being.

scene studio Mebuki
music commu_day

- Day 1.
  Mebuki face smile
Mebuki: I've planted something, {P}. It's for everybody. I'll put it by the window. And then please don't do anything.
  face smile
  pose greet
P: For how long?
Mebuki: Yes!
  face bright
- Day 4. Nothing.
  Mebuki face smile
- Day 9. Nothing. Mebuki comes by, says "Good morning" to the pot, pours three drops on it out of a can that's as big as a goose, and goes away again, deeply contented.
  Mebuki face relieved

choose
  What is it going to be? -> what 10
  Is it perhaps dead? -> dead 5
  Good morning, pot. -> morning 20 right

label what
Mebuki: If I tell you, it'll feel rushed.
  face thinking
jump twelve
label dead
- She covers the pot's ears. You wouldn't have thought it had any.
  Mebuki face shocked
  Mebuki pose surprised
jump twelve
label morning
Mebuki: You see? That's half of it.
  face bright
  nod

label twelve
wipe studio Selka Pellia
music commu_comic
- Day 12. There's a queue at the window sill.
  Selka face serious
  Pellia face curious
Selka: Nothing, for the twelfth time. I'm keeping a list. It's a very even row.
  face serious
Pellia: I bet it's parsley! I've brought a cake, for the waiting!
  face bright
  pose enjoy
- Day 17. Somebody's put chairs there. Day 20. The kettle's moved in. At noon every day there are eight of them sitting round the pot, drinking tea, and telling it what's on today.
  Selka face smile
  Pellia face smile
- Day 23. Two who haven't spoken to each other since the thing with the microphone are holding the same teapot. They only notice when it's empty.
  Selka face curious
  Pellia face smile

scene roof Mebuki
music commu_dusk
- Day 30. It's late. Mebuki has taken the pot up to the roof, so that it sees something of the town. It looks the way it looked on day 1.
  Mebuki face smile
P: Mebuki. Honestly. What have you planted?
- She waits until the weathercock is looking the other way. Then she comes so close that you can smell the compost.
  Mebuki face scheming
Mebuki: Nothing.
  face scheming
  push
P: Nothing YET.
Mebuki: No. Nothing! It's only earth! I didn't have any seeds that day!
  face laugh
  pose cheer

choose timed
  But all those people! -> people
  You tricked me! -> tricked

label tricked
Mebuki: I said I'd planted something. And look how big it's got! It's got twelve chairs!
  face bold
jump slow
label people
Mebuki: Yes. Haven't they come up beautifully?
  face moved

label slow
music commu_heart
Mebuki: At home they always said: "Mebuki's slow." The last one to walk, the last one to talk. And whenever I'd got there, everybody had already gone on.
  face sad
Mebuki: So I thought: what if there was something that everybody had to wait for?
  face shy
  pose shy
  push
Mebuki: I'm always first there.
  face smile

scene studio Mebuki
music commu_heart
- Day 31. Noon. Eight cups, eight spoons. Nobody's looking at the pot any more, really. They're in the middle of a story about a trombone.
  Mebuki face relieved
- And so you're the only one who sees it. In the middle of the earth, a bit to the left, there's something green. It's about as big as a comma.
  Mebuki face smile
P: Mebuki. Look.
  Mebuki face curious
- She looks. She puts down the can, without hurrying. Then it reaches her, and she's across the room in one jump.
  Mebuki face shocked
  Mebuki pose surprised
Mebuki: But I didn't plant that!
  face shocked
  push
result auto
