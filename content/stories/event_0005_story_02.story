title Low Tide
synopsis The fair has gone out with the water. One thing has been left behind on purpose.

scene harbour_day Danica Shiori Ember
music commu_day
- The quay is empty. There's still a ring on the stones, as large as a wheel, and in its middle lies a single coin.
  Danica face curious
  Shiori face curious
  Ember face smile
Danica: Somebody has dropped it! I'll run after them! I'm fast!
  face bright
  pose start
Shiori: Wait. It's lying on its edge. Nobody drops a coin on its edge.
  face thinking
  refuse
Ember: It's still warm. Feel. As if it had just been made.
  face surprised
  pose think

choose
  Leave it where it is. -> leave
  Make a wish. -> wish

label wish
- You close your eyes. When you open them again, everybody is looking at you, and nobody asks. That's the best thing you can do with a wish.
  Danica face smile
  Ember face smile
jump end
label leave
Shiori: "Page one," it says in my book. "It waited until it was needed." I like books that begin like that.
  face moved
  nod

label end
music commu_heart
Ember: I'll fire a little bowl for it. So that it doesn't get rained on.
  face smile
  pose relax
Danica: And I'll look in on it every morning, before training. I'll say: "Not today? Fine!"
  face laugh
  pose cheer glad
- The water comes back, and goes round the ring, quite carefully, as if there were still somebody riding on it.
  Shiori face moved
  Ember face moved
result auto
