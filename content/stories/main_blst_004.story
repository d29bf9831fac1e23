title Perrin's Blog: Stop One
synopsis The timetable of line seven has got a small star now. Perrin has read what it stands for.

scene studio Perrin
music commu_day

- "Hello from stop one! It's the one right across from our door. I've been to three hundred and twelve places, and never there."
  Perrin face smile
Perrin: Well, I've waited there. That's not the same as being there.
  face thinking
  pose think
P: And what's it like?
Perrin: You can see us from there. With all the windows lit. I never knew how warm we look from outside.
  face moved
  push
Perrin: First comment, from Isaura: "New record on line seven! Fifty-nine minutes! The dog came along!"
  face laugh
Perrin: Second comment, from Alba: "Stop nineteen says thank you for the song. It also ate the poster."
  face laugh
  pose enjoy
- Then there's a photo. It's the timetable, behind its glass. After "10.10 p.m." somebody has painted a small blue star, by hand.
  Perrin face curious
P: What does it stand for?
shot all
- She makes it bigger. Right at the bottom it says, in the same blue: "Or when it's over."
  Perrin face moved
  push
Perrin: ...I need a postcard of that, {P}. I need three hundred and twelve!
  face bright
  blush 1
  pose cheer
result auto
