title The Last Page
synopsis Shiori knows how every book ends. All but one.
place The second-hand bookshop
situation A quarter to midnight
others Man

scene library Shiori
music commu_night

- The last customers have gone. Shiori's putting back the books that only wanted to be looked at. There's one that she strokes across the spine, each time she passes.
  Shiori face smile
P: Is that a favourite?
Shiori: I don't know. The last page is missing. Somebody's torn it out, very carefully, along the seam.
  face thinking
  pose think
- She remembers every line she's ever read. She's read this one seventeen times all the same. It always ends with a comma.
  Shiori face sad
sound se_lumeth shopbell
- The bell. There's a man on the doormat, in a hat. He's holding an envelope like something that might spill.
  Shiori face curious
Man: You've got a book here, I think. I bought it when I was twenty. And then I sold it again. But not all of it.
  Shiori face shocked
  push

choose shares
  Why did you do that? -> why 10 right
  That's damage to property! -> damage 0 wrong
  Would you like to sit down? -> sit 5

label damage
- The man turns his hat round. It's got a very worn brim. You can see that he's told himself the same thing for forty years, and better.
  Shiori face anxious
label sit
- He sits down on the ladder, on the second rung. The envelope sits on his knee.
  Shiori face normal
label why
Man: I didn't want it to be over. It was the summer when everything was still going on, and I thought: if I don't turn the page, then it'll stay like that.
  Shiori face moved
Man: It didn't stay like that. But I never read it. I only kept it safe.
  Shiori face surprised
Shiori: You don't know it, either?
  face surprised
  pose surprised
- He holds out the envelope. Shiori doesn't take it. It's the first time you've seen her afraid of something printed.
  Shiori face anxious
  push

choose shares
  Read it aloud. -> read 5
  Sew it back in first. -> sew 10 right
  I could look it up for you. -> look 5 wrong

label look
- Two people look at you as if you had offered to unwrap their presents for them.
  Shiori face displeased
jump sew
label read
Shiori: ...No. It's got to be in its place. You don't tell somebody the end while he's standing in the doorway.
  face serious
label sew
music commu_heart
- She fetches a needle, and a thread as thin as breath. Page two hundred and eighty-nine goes back to page two hundred and eighty-eight. You could swear the book sighs.
  Shiori face serious
- Then it lies there. The clock strikes. Neither of them has looked. Both of them very nearly have.
  Shiori face smile
Man: Tomorrow?
  Shiori face bright
Shiori: Tomorrow. At ten. I'll put out two chairs.
  face bright
  nod
- You turn off the green lamp. In the dark you hear her whispering the last line she knows, with the comma. It's never sounded so much like an invitation.
  Shiori face relieved
  Shiori pose glad
result auto
