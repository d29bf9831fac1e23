title The Comet Was Strawberry
synopsis Amane has discovered a comet. The observatory has written back.

scene roof Amane
music commu_night

Amane: There! Between the Big Teapot and the Lost Glove! Do you see it, {P}? It's mine!
  face bright
  pose cheer
- You look through the telescope. Between the Big Teapot and the Lost Glove hangs a little red smudge, with a tail.
  Amane face curious
P: And it's new?
Amane: Brand new! It isn't on any map! Everybody else got up there before me, {P}. The Greeks, and the Arabs, and an organist, with his sister. I thought it was all taken!
  face moved
  pose enjoy
- She's already written to the royal observatory. Six pages, with a watercolour.
  Amane face smile

choose
  What's it called? -> called
  Make a wish. -> wish

label called
Amane: Encore. Because it came when I'd already packed up.
  face shy
  blush 1
jump letter
label wish
Amane: I've got one already. It's about three fingers wide, and glowing red.
  face laugh

label letter
scene cafe Amane
music commu_comic
- Four weeks later the answer's there. It's got a crest on it. Amane has ordered hot chocolate for the entire café.
  Amane face bright
Amane: You read it out! I'm too excited! With a solemn voice, please!
  face bright
  pose hurry
P: "Dear Miss Amane. Thank you very much for your observation. Our instruments were pointed at the place in question for ten nights..."
  Amane face moved
P: "...It's completely empty. However, we did have a look at your letter under the microscope. There was a fingerprint on page four. We are fairly sure..."
- You stop.
  Amane face curious

choose
  Read on. -> read
  "...that you're a genius." -> genius

label genius
- She takes the letter out of your hand. She's got very good eyes. It comes from looking at things that are far away.
  Amane face anxious
label read
Amane: "...that it is jam."
  face puzzled
- The whole café's got hot chocolate in front of it, and nobody knows where to look.
  Amane face puzzled
music commu_dusk
Amane: I'd had toast. On the first evening.
  face sad
  pose sad
  push

scene roof Amane
  Amane sit sad
music commu_night
- You find her on the roof again. The telescope has been cleaned, and it's got its cap on. She's sitting with her back to the sky.
  Amane face sad
Amane: There are six thousand of them that you can see. They've all got names, and they're all somebody else's. I only wanted one. It could have been a tiny one.
  face crying

choose timed
  Have you got any jam left? -> jam
  Look up. -> up

label up
Amane: It isn't there any more. I washed it off.
  face sulking
label jam
- You fetch the jar. You unscrew the cap. With your little finger, and with all the care that you've got, you put it back: a small red dot, with a tail.
  Amane face surprised
  Amane pose surprised
P: Right ascension?
  Amane face moved
Amane: ...A bit more to the left.
  face shy
  push
- And there it hangs again. Between the Big Teapot and the Lost Glove, a little fatter than before. She looks at it for a very long time.
  Amane face moved
music commu_heart
Amane: Do you know what? The others are all burning, {P}. You can't ever get close to them. That's the only one in the whole sky that you can...
  face smile
P: Amane, no.
- She already has.
  Amane face scheming
Amane: It's strawberry!
  face laugh
  pose cheer
- Since then there's been a new sign next to the telescope. "Comet Encore. Returns every evening, after supper. Please bring toast."
  Amane face bright
  Amane pose own
result auto
