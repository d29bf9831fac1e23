title Practising the Landing
synopsis Flying isn't the problem, says Suzume.

scene roof_day Suzume
music commu_day

- Suzume is standing on the theatre's roof, with her arms wide open. Below her, at a depth of almost half a metre, there's a mattress.
  Suzume face bold
Suzume: Stand back, {P}! I'm practising!
  face bold
  pose start
P: Flying?
Suzume: No, that's easy. I'm practising the landing!
  face bright
  pose cheer
- She jumps. There's a sound like a sofa being surprised.
  shake camera 0.02 10 @0-30
  Suzume face in_pain
Suzume: That was number nineteen. Sparrows do it with their feet first. I'll have to think about that.
  face thinking
  pose think

choose
  Bend your knees. -> knees 15 right
  Ask a sparrow. -> sparrow 10
  Use the stairs. -> stairs 0 wrong

label stairs
Suzume: The stairs! {P}! Nobody has ever clapped for stairs!
  face angry
  pose scold
jump evening
label sparrow
- You ask one. It looks at the mattress, at Suzume and at you. Then it shows you how it's done. Twice.
  Suzume face surprised
  Suzume pose surprised
jump evening
label knees
Suzume: Knees! They've been there the whole time!
  face shocked
  pose surprised

label evening
music commu_dusk
- Number twenty. Her ribbon flies, her sleeves fly, and then she simply stands there, as if somebody had put her down.
  Suzume face moved
  Suzume pose idle
Suzume: ...Did you see it?
  face moved
  push
P: I saw it.
Suzume: In the show there's a jump from the big moon. Everybody asks whether I'm afraid of it. I'm not. I only wanted somebody to be there when I come down.
  face shy
  blush 1
  pose shy
- So you learn the cue by heart. Moon, jump, and then left of the curtain, two steps forward.
  Suzume face smile
Suzume: Then I can jump as high as I like!
  face bright
  pose cheer
result auto
