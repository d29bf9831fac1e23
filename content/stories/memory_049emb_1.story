title Please Do Not Touch
synopsis One cup in Ember's exhibition is causing a stir. You know why.

others Critic, Lady
scene workshop Ember
music commu_comic

- Three weeks ago. There's a bowl on Ember's table, still wet, as thin as an eggshell. Beside it there's a sign: "Please do not touch."
  Ember face normal
- She's only gone to fetch some wood. You aren't going to touch it. You only want to see whether it's really as soft as it looks.
  Ember walk OUT_RIGHT
- It is.
music commu_tense
- There's a thumb in it. It's yours. You turn the bowl so that the thumb's facing the wall, and look out of the window, as if there were something out there.
  Ember walk IN_RIGHT
  Ember face normal
Ember: Everything all right?
  face curious
P: Lovely view.
Ember: That's the coal shed.
  face bored

scene lobby Ember
music commu_day
- Today. The lobby's been turned into a gallery. There are thirty-six bowls in it. In front of thirty-five of them there's room. In front of number seventeen there's a crowd.
  Ember face bored
  Ember pose relax
Critic: So brave! So naked! The entire loneliness of mankind, in one single dent!
  Ember face normal
Lady: It's like a kiss that changed its mind.
  Ember face thinking
- You've got both your hands in your pockets. Beside you, Ember's eating a biscuit.
  Ember face bored

choose
  I've got to tell you something. -> tell 20 right
  What made you think of it? -> think 10
  Say nothing. Look at the ceiling. -> ceiling 5

label ceiling
Ember: Lovely view?
  face scheming
jump critic
label think
Ember: It came to me while I was fetching wood.
  face scheming
jump critic
label tell
P: Number seventeen. That was...
Ember: Later. He's just getting to the bit about the abyss.
  face wink_right

label critic
Critic: Miss Ember! This thumb! What did you feel when you pressed it in?
  Ember face normal
- Everybody turns round. Somebody's got a notebook. You can feel your ears glowing. You could fire a bowl in them.
  Ember face normal
Ember: Ask the artist.
  face scheming
  pose own
- She points at you with the biscuit.
music off
  Ember face bold

choose timed
  Curiosity. -> curiosity 20 right
  I'm terribly sorry. -> sorry 15
  I'd like to speak to my lawyer. -> lawyer 5

label lawyer
Critic: Magnificent! He's accusing himself!
jump sign
label sorry
Critic: An apology! In clay! Why has nobody ever done that before?
jump sign
label curiosity
- The critic has to sit down. He writes the word in his notebook. He underlines it three times.
  Ember face smile

label sign
music commu_comic
- You have to give autographs. With your thumb. There's an ink pad. Ember's brought it along. She'd brought it along this morning.
  Ember face scheming

scene workshop_night Ember
  Ember sit relax
music commu_night
- In the evening you're both sitting in front of the kiln. It ticks while it cools down. She doesn't talk much, and you don't either, and it's as if somebody had put a blanket round the two of you.
  Ember face relieved
P: You knew it the whole time.
Ember: Clay remembers everything. Also, you had it on your nose.
  face smile
P: Then why did you fire it?
- She pushes a log in. It takes as long as it takes.
  Ember face normal
Ember: I've made about two thousand bowls. They all say, please do not touch. Somebody buys them, and puts them behind glass. They're very much admired.
  face thinking
  push
Ember: They always feel cold to me.
  face troubled_smile
- Number seventeen is standing on the bench. There was an offer for it. It had a lot of zeros. She's turned it down. She's having her soup out of it.
  Ember face smile
Ember: It's got a place for the thumb now. Fits exactly.
  face normal
shot all
- She holds it out to you. It's warm.
  Ember face smile
  push
P: It really does.
Ember: ...Well. It would, wouldn't it?
  face laugh
  blush 1
result auto
