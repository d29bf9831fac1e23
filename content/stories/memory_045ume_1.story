title Best After
synopsis Umeko pickles plums, radishes and secrets. The secrets take three years.

scene workshop Umeko
music commu_day

- On the left of the shelf there are plums. On the right there are jars with nothing in them. They've got labels all the same, and the lids are screwed on very tightly.
  Umeko face smile
P: These are empty.
Umeko: Shh! They're full. Don't shake them.
  face shocked
  pose surprised
- She takes one down, and wipes the dust off it. "K., about the cake." "R. and the photocopier." "Somebody who doesn't really like cats."
  Umeko face scheming
Umeko: People come to me, {P}. They say: "Umeko, I've got to tell somebody." So they tell a jar. I put the lid on, and then it can stand there for three years. After that it's mild.
  face smile
  pose relax

choose
  Whose is the photocopier? -> photo 5
  Why three years? -> why 15
  I've got one, too. -> mine 20 right

label photo
- She looks at you so sweetly that you notice only afterwards that she hasn't answered. You don't even know any more what you'd asked.
  Umeko face wink_right
jump top
label why
Umeko: After one year they're still sour. After two they're only embarrassing. And after three most people laugh when I give them back.
  face bright
jump top
label mine
- She holds out a jar to you, and turns away, and hums loudly. You tell it. You won't be told here what it was, either.
  Umeko face relieved
- "Plop," says the lid.
  Umeko face bright

label top
music commu_dusk
- On the very top shelf, at the back, there's one more. It's small. The label says "U.", and a date. The date's today.
  Umeko face surprised
P: U.? Is that...
Umeko: Oh. Is it today already?
  face anxious
  pose hurry
- She fetches the ladder. She puts the ladder away again. She says there's still something to be done about the radishes.
  Umeko face troubled_smile
Umeko: It's from my first week here. I was in the cellar. I'd taken off my shoes, so that nobody could hear me crying. I don't remember any more what I said. But it was the worst one I had.
  face sad
  pose sad
  push

scene lobby Umeko
music commu_tense
- You carry it upstairs together. Somewhere with a lot of light, she said, and with a door. In the lobby the others are just coming back from the rehearsal.
  Umeko face anxious

choose
  Shall I go away? -> away 15
  Shall I open it? -> open 10
  Have you got a plum? -> plum 20 right

label away
Umeko: No! If it's still sour, I'll need somebody who makes a face with me.
  face shocked
jump lid
label open
Umeko: Nobody opens somebody else's jar. That's the only rule there is.
  face serious
jump lid
label plum
- She's always got one in her sleeve. You both have one. For a moment neither of you has got a face at all.
  Umeko face reluctant

label lid
music off
- "Plop."
  Umeko eyes close
  push
- She holds it to her ear, and listens. Around her somebody's looking for a shoe. Thalia's telling the one with the goat. Somebody calls: "Umeko, are you coming? We've kept you a place!"
  Umeko eyes open
  Umeko face surprised
music commu_comic
Umeko: Pfff. Hihi. Hahahaha!
  face laugh
  pose enjoy
P: What? What did it say?
- She can hardly speak. She holds the jar to your ear. It's against the rule, but it's her jar.
  Umeko face laugh
shot all
Umeko: "They'll never learn my name."
  face crying
  push
music commu_heart
- "UMEKO!" calls the whole staircase.
  Umeko face moved
Umeko: It's turned out really sweet, hasn't it?
  face moved
  blush 1
- She rinses out the jar, and puts a plum in it. Yours is on the shelf. It's got two years, eleven months and thirty days left. You catch yourself looking forward to it.
  Umeko face smile
  Umeko pose own
result auto
