title Ready or Not
synopsis Why somebody who likes the dark owns so many lamps.

scene wings Fenna
music commu_comic

- There's a trapdoor behind the curtain, and in it stands Fenna, up to her waist, like somebody in a swimming pool.
  Fenna face scheming
Fenna: There's a second theatre under this one, {P}. Same size. Nobody's ever played in it. Mind the step, it's not there.
  face laugh
  pose greet

scene attic Fenna
music commu_night
- You've gone down for so long that it has begun to go up again. Fenna has got three lamps on, two in her pockets and one, she says, for emotional reasons.
  Fenna face smile
Fenna: And now: out.
  face scheming
- She puts them all out. It's so dark that you can hear it.
  fade black_fadeout_ex_ui @0-40
P: You aren't afraid?
Fenna: Of this? No. It's the oldest thing there is. It was here before the lights, and it's kept everything tidy.
  fade black_fadein_ex_ui @0-60
  face smile
  pose relax

choose
  Then why all the lamps? -> why 20 right
  I'm a little afraid. -> afraid 15
  Say "boo". -> boo 5

label boo
Fenna: Ha! ...Again. A bit more to the left. There's an echo that's never had a turn.
  face laugh
  pose cheer
jump why
label afraid
Fenna: Then take this one. It's small, but it's brave. It once lit a whole wedding.
  face moved
  nod
label why
Fenna: We used to play hide-and-seek, in the old mine. I was good. I was so good that it got dark, and they went home to supper.
  face smile
  pose think
Fenna: They thought I'd won and gone. I heard them calling "ready or not" for a while. And then I didn't hear it any more.
  face sad
  pose sad
  push
Fenna: It wasn't the dark. The dark was nice to me. It was that nobody was looking.
  face troubled_smile
Fenna: Since then I take one lamp for me, and the others for people who've hidden too well.
  face smile
  pose relax
- You look at her, between all her little lights. She's got cobwebs in her hair. It's rather like a crown.
  Fenna face smile
choose
  Found you. -> found notice
label found
music commu_heart
- She doesn't say anything. Then she wipes her face with her sleeve, and leaves a black line right across her nose.
  Fenna face crying
Fenna: ...That took you long enough.
  face moved
  blush 1
  push
Fenna: My turn to count. You've got until fifty, {P}. And I warn you: I'm very, very good at this, too.
  face bold
  pose start
result auto
