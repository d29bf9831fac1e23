title String Twenty-Three
synopsis One adult, one harp, and a string that has had enough.

others Conductor
wears Kotone pr 1
wears Kotone ex 1
scene street_day Kotone
music commu_comic

Kotone: Two tickets, please! One adult and one harp.
  face bright
  pose greet
- The tram conductor looks at Kotone. He looks at the harp. It's taller than he is, and it's gilded, and it's wearing a raincoat.
  Kotone face smile
Conductor: Harps are luggage.
  Kotone face shocked
  Kotone pose surprised
Kotone: Luggage. Did you hear that, Florentine? ...She says it's the flattest word she's heard all week.
  face thinking
  pose think

choose
  She's under six. She's free. -> free 10
  Could Florentine have a seat? -> seat 20 right
  We'll walk. -> walk 5

label free
Conductor: How old is she, then?
Kotone: A hundred and forty. You don't ask a lady that.
  face shocked
jump tram
label walk
- You walk for as long as it takes to get round the corner. The harp isn't built for corners. The tram waits. The conductor's holding the door open, and looking at his shoes.
  Kotone face troubled_smile
jump tram
label seat
- Somebody gets up. An elderly lady, of all people. She says she'd rather stand beside a harp than sit beside her husband.
  Kotone face laugh

label tram
- So Florentine rides by the window. At every bend she hums a little. By the time you reach the theatre, the whole tram's in F major, and the conductor's humming as well.
  Kotone face smile

scene stage Kotone
  Kotone wears 2
music commu_tense
- Half past eight. The hall is full. Kotone has played two pieces, and you can't see much of her but two hands and the tip of a nose. You're kneeling in the wings with the music.
  Kotone face serious
- "Twang."
  Kotone face shocked
P: What was that?
Kotone: Twenty-three.
  face anxious
  push
- There it hangs, curled up like a cat. Forty-six strings are left. And the next piece begins with twenty-three, and ends with twenty-three, and has got nineteen more of them in between.
  Kotone face troubled_smile
Kotone: She's done it on purpose. I cheated with that note all week. I always took it a bit too quickly, because it's so lonely up there. Strings notice that.
  face sad
  pose sad

choose timed
  Leave it out. -> out
  Can somebody sing it? -> sing

label out
Kotone: Leave it out? You can't leave out a tooth and go on smiling.
  face displeased
label sing
- She looks into the wings. Nobody's there. They're all changing. There's only you, with the music upside down.
  Kotone face curious
Kotone: {P}. You're string twenty-three.
  face bold
  pose start
P: I'm WHAT?
Kotone: A G. Hmmm. Like that. And don't think. Strings don't think either, they only wait until it's their turn, and then they give everything.
  face serious

wipe stage Kotone
music commu_heart
- You're sitting on a stool behind the harp, with your head at the height of the gap. She plays. Then there's the gap. She looks at you.
  Kotone face curious
- "Hmmm."
  Kotone face surprised
- It isn't beautiful. It's a little hoarse, and it comes from the knees. But it's there. She closes her eyes, and goes on, as if somebody had held a door open for her.
  Kotone eyes close
  Kotone face relieved
- By the twelfth one you've stopped counting. By the last one there's something odd about it: it's got bigger. Row by row, the whole hall's humming along.
  Kotone eyes open
  Kotone face moved
- She lets it ring. She doesn't take it too quickly, this time. It isn't lonely up there at all.
  Kotone face crying
  push

scene wings Kotone
music commu_day
Kotone: Florentine says you were flat.
  face serious
P: Oh.
Kotone: But very punctual. She'd like to have you back.
  face laugh
  pose cheer glad
- There's a new string on the harp now. Between it and the frame hangs a small paper label. You have to kneel down to read it. "23. Understudy: {P}."
  Kotone face smile
result auto
