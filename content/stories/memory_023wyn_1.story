title The Case That Was Solved Too Early
synopsis Everybody is hiding something from Wynne. Unfortunately, she's a detective.

scene library Wynne
music commu_tense

- On Tuesday evening you're asked to come to the bookshop, to the shelf "Crime, M to R". Wynne steps out from behind a ladder.
  Wynne face serious
Wynne: Were you followed?
  face serious
  pose serious
P: By a pigeon.
Wynne: That's mine. Sit down. Exhibit A: since Thursday, people stop talking when I come in.
  face thinking
- She lays a magnifying glass on the table. Then a hair ribbon, a till receipt, and a crumb in a bag.
  Wynne face serious
Wynne: Exhibit B: thirty balloons, paid in cash. Exhibit C: Pellia asks me whether I like cherries. "Only theoretically," she says. Nobody likes cherries theoretically.
  face bold
  pose own

choose
  What do you suspect? -> suspect 15
  I know nothing. -> nothing 10
  Is that my receipt? -> receipt 5

label receipt
Wynne: You've got a hole in your pocket. I've been sewing it up and undoing it again since Friday, so as not to lose the trail.
  face scheming
jump solved
label nothing
Wynne: You said that very well. You practised. On the stairs, I think. The third one creaks at "nothing".
  face scheming
jump solved
label suspect
- She shuts the nearest book, to be on the safe side. Then she leans forward, and her voice gets very small.
  Wynne face anxious

label solved
Wynne: It's a surprise party. For me. On Friday at eight, in the dressing room. The password is "teapot".
  face troubled_smile
  pose sad
P: ...
Wynne: I didn't want to know! I only wanted to know whether I could know! And then I could!
  face anxious
  pose hurry

scene dressing Wynne
music commu_comic
- On Wednesday you practise being surprised, in front of the mirror.
  Wynne face serious
Wynne: All right. I come in. It's dark. Somebody coughs. It's Hikari. The light goes on, and...
  face serious
- She does her face.
  Wynne face shocked
P: That's somebody who's found a body.
  Wynne face troubled_smile
Wynne: And this one?
  face laugh
P: That's the one who put it there.
  Wynne face bored
Wynne: Third attempt. Moved, but with dignity.
  face wink_right
P: I'd move out.
- By ten o'clock she's got nine sorts of surprise, numbered. She chooses the seventh. It's warm, a bit clumsy, and takes two seconds.
  Wynne face relieved
Wynne: They've put so much work into it, {P}. Suzume hasn't said a word to me for four days. To be safe. I can't take that away from her.
  face moved
  pose think
  push

scene street Wynne
music commu_dusk
- Thursday, half past six. You're both walking to the tram. Wynne's practising number seven on a letter box.
  Wynne face surprised
Wynne: Too much eyebrow. {P}, hold my bag for a moment. I've only got to fetch my umbrella from the...
  face thinking
  pose relax
- She opens the stage door. It's dark inside. Somebody coughs.
  Wynne face curious
wipe dressing Wynne Suzume
music commu_bloom
  particles petals 0 2.4 -1.1
Suzume: SURPRISE! Now I can talk again! Happy birthday! We knew you knew! So we made it Thursday!
  face laugh
  pose cheer glad
  Wynne face puzzled
- Wynne stands there. It isn't number seven. It isn't any of the nine. It's a face that she didn't know she had, and it takes a good deal longer than two seconds.
  Wynne face shocked
  Wynne pose surprised
shot Wynne
Wynne: But... the receipt... the cherries... you've been laying false trails. For ME?
  face moved
  push
P: It was a lot of work. The pigeon helped.
- She gets out her notebook. She looks for the right page. Then she shuts it again, without having written anything.
  Wynne face crying
  Wynne hold book on
Wynne: I'd like to leave this one open.
  face moved
  blush 1
  hold book off
  pose glad
result auto
