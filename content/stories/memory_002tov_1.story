title A Map of Places to Sleep
synopsis Tovane knows twenty-three of them. One is marked with a question mark.

scene studio
music commu_comic

- There's a piece of paper on the studio's floor. It shows the theatre from above, and twenty-three small crosses.
P: "One: the costume rack, behind the bears. Two: the piano, from below. Three: ..."
scene studio Tovane
music commu_comic
Tovane: That's private.
  face displeased
  pose serious
- You could swear the pile of gym mats hadn't been a person before.
  Tovane face bored
Tovane: Anyway, "three" is out of date. Odo oils the hinges now. Where there was a lovely slow creak, there's nothing. I can't sleep with nothing.
  face bored
  pose relax

choose
  Ask for a tour. -> tour 15 right
  Ask why she's so tired. -> why 10
  Lie down on the mats. -> mats 20 right

label mats
- She looks down at you for a while. Then she moves your head a hand's breadth to the left. It's perfect.
  Tovane face surprised
Tovane: Most people fight it. You've got talent, boss.
  face smile
  pose relax
jump walk
label why
Tovane: Everybody asks that. Nobody asks the cat.
  face displeased
  pose pout
Tovane: ...All right. Come along. I'll show you the good ones.
  face bored
jump walk
label tour
Tovane: Felt soles only. And you don't tell Selka. She'd number them.
  face scheming
  pose greet

label walk
scene wings Tovane
music commu_day
Tovane: Eight. Between the ropes. When somebody rehearses, they all hum along a little. You sleep inside a harp.
  face smile
  pose enjoy
scene lobby Tovane
Tovane: Sixteen. The ticket booth. Nobody has wanted a ticket for years, so nobody came. ...It isn't as good as it was, now.
  face troubled_smile
  pose think
P: Are you complaining about the audience?
Tovane: I'm a martyr of my own success.
  face bold
  pose own
scene roof Tovane
music commu_night
Tovane: Twenty-two. You can hear the whole town turning over in its sleep. That's the best one.
  face smile
  pose relax
P: And twenty-three? It's got a question mark.
- She pulls the map out of your hand, rather quickly for somebody who's tired.
  Tovane face surprised
  Tovane pose surprised
shot Tovane
Tovane: I live above the railway. The night trains... it's not the noise. It's the gaps. I lie there and wait for the next one. So I dance until I don't.
  face sad
  pose sad
  push
Tovane: Here I can sleep because somebody's always there. Somebody hammers, Mirea does her scales. If something happened, they'd wake me. You have to be sure of that.
  face shy
  pose shy

choose timed
  I'd wake you. -> wake 20 right
  You should see a doctor. -> doctor 5
  What's at twenty-three? -> where 15

label doctor
Tovane: I did. He said: "Have you tried counting sheep?" I had him count. He was gone at forty. Very peaceful man.
  face bored
  pose relax
jump last
label wake
- She says nothing for as long as it takes a train to cross the bridge.
  Tovane face moved
  push
Tovane: In time for the second half. And not with the trumpet.
  face shy
  blush 1
jump last
label where
Tovane: I'll show you. It's only there when somebody's singing.
  face smile
  pose relax

label last
scene hall Tovane
  Tovane sit relax
music commu_heart
- Up on the stage Mirea is practising, alone, the same eight bars. Tovane sits down in the first row and pulls you into the seat beside her.
  Tovane face relieved
Tovane: Twenty-three. I've never managed it. Whenever I nearly drop off, it gets too beautiful, and I want to know how it ends.
  face smile
  sit relax
Tovane: Tell me tomorrow, boss. How it ended. If I... if I should...
  eyes close
  face relieved
  push
- Her head comes down on your shoulder like a very small landing. On the stage, Mirea sees it, and sings the next eight bars a little softer.
  Tovane eyes close
- You don't move for two hours. Later, someone has crossed out a question mark, and written, in tiny letters: "occupied".
  Tovane eyes close
result auto
