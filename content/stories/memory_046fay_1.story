title Where Is Your Watch?
synopsis Faye has made your watch disappear. So far it's going very well.

scene wings Faye
music commu_comic

Faye: Would you lend me your watch for a moment, {P}? Thank you. One cloth. One breath. And...
  face bold
  pose own
- The cloth falls. There's no watch beneath it. There's only Faye's empty glove, and a smile that costs extra.
  Faye face wink_right
P: Wonderful! And where is it now?
Faye: It's now in your left shoe.
  face scheming
- You take off your left shoe. There's a foot in it.
  Faye face curious
Faye: Right shoe.
  face normal
- ...
  Faye face puzzled

choose
  Take your time. -> time 15
  It was my grandfather's. -> grandpa 10
  You've lost it. -> lost 5

label grandpa
- You can watch the colour leave her face. It goes from top to bottom, like a curtain.
  Faye face shocked
jump hunt
label lost
Faye: A magician doesn't lose things. They're... travelling.
  face displeased
jump hunt
label time
Faye: That's a very unfortunate expression at the moment.
  face troubled_smile

label hunt
Faye: This has never happened. I put it up the sleeve, from there it goes to the pocket, and from the pocket... {P}, don't look at me like that. I'm mysterious.
  face anxious
  pose hurry

wipe dressing Faye
music commu_tense
- You search the entire theatre. It's remarkable what you find when you're looking for something else.
  Faye face serious
- In the top hat: Rita's keys. They've been missing since spring. In the piano: nineteen spoons. Behind the mirror sits a dove. She looks as if she'd got used to it.
  Faye face surprised
Faye: Marguerite! That was in OCTOBER!
  face shocked
  pose surprised
- The dove says something that isn't in any children's book.
  Faye face troubled_smile
Faye: Everything I make disappear, I put somewhere. I always think: I'll fetch it tomorrow. And then there's applause.
  face sad
  pose sad
  push

choose
  What else is missing? -> else
  Have you ever been fooled? -> fooled

label else
Faye: My hometown. I left it in the middle of a trick. They're probably still looking behind the curtain.
  face troubled_smile
  pose shy
jump sit
label fooled
Faye: Not since I was six. My uncle pulled a coin out of my ear. I saw how he did it. I've never forgiven him. I'd so loved having money in my ear.
  face sad

label sit
- She sits down on the floor, among the spoons. The hat's crooked. Without the smile she looks quite lost.
  Faye face sad
  Faye sit sad
P: Faye? What's the time?
Faye: Ten past four. Why do you...
  face normal
- She's looked at her wrist, without thinking. There's a watch on it. It's yours.
  Faye face puzzled
music off
- She doesn't move. You can see her going backwards through the entire afternoon, step by step, as far as the moment when you helped her up onto the piano stool.
  Faye face shocked
  push
Faye: That... was YOU?
  face shocked
P: I've been practising since January. With Odo.
music commu_heart
- A magician has just been fooled. In such a case it's hard to say what happens next. You've prepared an apology. You've got it in your left shoe.
  Faye face surprised
Faye: You've put... in MY... and I didn't SEE it!
  face moved
  stand solo 1
  pose cheer glad
- She throws a spoon into the air. It doesn't come down again. She's too happy to notice.
  Faye face laugh

scene roof Faye
music commu_night
- In the evening she wants to see it again. And again. She doesn't want to know how it's done. She puts her fingers in her ears, in case you should tell her.
  Faye face bright
Faye: One more time. And, {P}? The thing with the ear. Could you do that one, too?
  face shy
  blush 1
  push
- You've got a coin up your sleeve. You've had it there since January.
  Faye face moved
result auto
