title Both Legs
synopsis Sayuri invites you to tea. All you've got to do is sit.

scene studio Sayuri
music commu_dusk

Sayuri: Please sit, {P}.
  face smile
  pose greet
- You sit. On your heels, with a straight back, as she does. It's very quiet. There's a bowl, a kettle, and a branch with one single blossom on it.
  Sayuri face normal
  Sayuri sit relax
- Minute one. You feel the day fall away from you. You're a lake. You're a mountain.
  Sayuri face relieved
- Minute three. The mountain's left foot has gone to sleep.
  Sayuri face normal
P: How long does... the water...
Sayuri: The kettle will tell us.
  face smile

choose
  Wriggle your toes. -> toes 10
  Think of something nice. -> nice 15
  Be a better mountain. -> mountain 20 right

label toes
- You wriggle your toes. They aren't there any more. Something down there that used to be friends with you is now a box of ants.
  Sayuri face normal
jump six
label nice
- You think of standing. You think of it in detail.
  Sayuri face normal
jump six
label mountain
- You breathe out. You grow roots. One root goes straight through your knee.
  Sayuri face normal

label six
- Minute six. It's reached the hip. In your pocket your phone's buzzing. It's like a kind word in a foreign language.
  Sayuri face normal
- And Sayuri sits there like a drawing of herself. Not a hair moves. A butterfly comes in at the window, looks round for something that's alive, and settles on you.
  Sayuri face relieved
  Sayuri eyes close
  push
P: How do you do that? How can anybody sit so still?
- She opens her eyes. You could say that something flickers there. You could also say it's only the steam.
  Sayuri eyes open
  Sayuri face thinking
Sayuri: One lets go of the wish to get up.
  face serious
- That's so beautiful that you'd like to write it down. Then, at last, the kettle says: "Psss." She pours. She turns the bowl, twice. You drink. It tastes like a meadow that means business.
  Sayuri face smile

music commu_comic
P: Thank you. That was wonderful. I'll just... oh. Oh no.
  Sayuri face curious
- You've stood up. Your legs haven't. You make the acquaintance of the floor, the tray, and the branch with the one single blossom.
  shake camera 0.02 8 @0-30
  Sayuri face shocked

choose timed
  Could you help me up? -> help
  I'll live here from now on. -> live

label live
P: It's quite nice down here. You see a lot of skirting board.
  Sayuri face troubled_smile
label help
- She doesn't move.
  Sayuri face puzzled
P: Sayuri?
Sayuri: In a moment.
  face normal
- She still isn't moving. She's smiling, very politely. There's a small drop on her forehead.
  Sayuri face anxious
  push
P: ...Sayuri. Can YOU get up?
  Sayuri face shy
  Sayuri blush 2
Sayuri: Not since I was eight.
  face shy
P: WHAT?
Sayuri: They go to sleep in the second minute. Both of them. They all said: "Look how still that child sits!" It would have been rude to explain it.
  face troubled_smile
  blush 1
- She looks down at her knees. Then something happens to her shoulders. It goes up, it goes down, and it takes the hair ornament with it. She's laughing. She does that quite silently, too.
  Sayuri face laugh

scene park Sayuri
music commu_heart
- Half an hour later the two of you get as far as the park. You're walking like two deckchairs.
  Sayuri face smile
  Sayuri pose relax
Sayuri: You won't tell anybody, {P}?
  face curious
P: I'm letting go of the wish to.
  Sayuri face laugh
- On Thursday there's tea again. There are two bowls, a branch, and, quite new, two chairs.
  Sayuri face bright
  Sayuri pose own
result auto
