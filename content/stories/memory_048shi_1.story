title How Does It Go On?
synopsis Shiori knows every book by heart. That's the trouble.

scene library Shiori
  Shiori sit relax
music commu_dusk

- Nine in the evening. Shiori's sitting on the ladder, at the letter H. She opens a book, reads a single line, and shuts it again.
  Shiori face sad
Shiori: It was the aunt.
  face bored
P: Good evening.
Shiori: Good evening, {P}. In this one it's the gardener. Here they all get married, but for the horse. And there it was only a dream, and I was cross for a week.
  face sad
  pose relax
- She remembers every line she's ever read. People think that must be wonderful. Behind her there are nine thousand books, and she's been everywhere already.
  Shiori face troubled_smile
Shiori: How do you do it? You once told me you'd read your favourite book six times.
  face curious

choose
  I forget the endings. -> forget
  I only remember the dog. -> dog

label forget
- She opens the book again, and shuts it again, and looks at you as if you could fly.
  Shiori face shocked
Shiori: You can just... go back in? And they're all still alive?
  face moved
  pose surprised
jump tell
label dog
Shiori: Only the dog! And then it all happens to you again! ...That's unfair.
  face moved

label tell
Shiori: {P}? Would you tell me a story? One that isn't in here. It doesn't have to be good.
  face shy
  pose shy
  push
- You've never made up a story in your life. She's already put the ladder away. She's sitting on the carpet, with her chin on her knees.
  Shiori face smile
  Shiori sit relax
P: Right. Once upon a time there was...

choose
  ...a lighthouse keeper. -> keeper 10
  ...a very small dragon. -> dragon 10
  ...a sandwich. -> sandwich 10

label keeper
P: ...a lighthouse keeper, who was afraid of the dark.
jump mid
label dragon
P: ...a very small dragon, who'd been given the wrong cave.
jump mid
label sandwich
P: ...a sandwich. It had been on the same plate for three days, and thought about leaving.
label mid
  Shiori face surprised
Shiori: Why?
  face curious
P: I... don't know yet.
Shiori: You don't KNOW? You're telling it, and you don't know?
  face shocked
  pose surprised

music commu_comic
- It isn't a good story. There's a storm in it, and then a second storm, because you'd forgotten the first one. A character called Herbert turns up. Nobody needs him.
  Shiori face anxious
- Shiori's got hold of your sleeve.
  Shiori face anxious
Shiori: And then? What does Herbert do?
  face anxious
  push

choose timed
  He gets into the boat. -> boat 10
  He lied about his name. -> lied 20 right
  He goes home. -> home 5

label home
Shiori: He can't! Not now! ...Can he? I don't know! I really don't know!
  face laugh
jump wait
label boat
Shiori: But the boat's got a hole! You said so! On... you said so a quarter of an hour ago!
  face shocked
jump wait
label lied
- She lets out a small scream. From the shelf "Cookery" somebody says: "Shh."
  Shiori face shocked
  Shiori blush 1

label wait
scene library Shiori
music commu_night
sound se_lumeth keys
- It strikes eleven. The bookseller's jingling his keys. Out in the street the last tram's going by, and you've got Herbert on a cliff, in the fog, with a letter in his hand.
  Shiori face anxious
P: And in the letter it said...
- You haven't got the faintest idea.
  Shiori face curious
P: ...Tomorrow.
  Shiori face shocked
Shiori: NO! {P}! You can't just stop there!
  face shocked
  pose surprised

scene street_night Shiori
music commu_heart
- All the way to the corner she walks a little behind you. She's thinking so hard that you can nearly read it.
  Shiori face thinking
  Shiori pose think
Shiori: I can't sleep tonight.
  face troubled_smile
P: I'm sorry.
Shiori: No. You don't understand. I can't sleep tonight! I've got to know how it goes on!
  face laugh
  pose glad
- She's so happy that she walks into a lamp post, and begs its pardon. In her book there's a bookmark. It isn't between any pages. It says "Herbert".
  Shiori face moved
  push
result auto
