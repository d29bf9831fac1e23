title Open from Two to Three
synopsis There's a plant in your office which has never flowered. Ayune says it has.

scene office Ayune
music commu_day

- For three months Ayune has watered a plant in your office. It looks like a heap of green rulers.
  Ayune face smile
  Ayune hold can on
Ayune: It's doing very well, {P}. It flowered on Tuesday.
  face smile
P: I was here on Tuesday. All day.
Ayune: Yes. Those are its opening hours, you see. It's got others.
  face bright
  hold can off

choose
  Set an alarm clock. -> alarm 10
  Wait up for it with her. -> wait 20 right
  Put a lamp over it. -> lamp 0 wrong

label lamp
Ayune: Then it would think it's been day all along, and it's missed everything.
  face troubled_smile
  refuse
jump night
label alarm
Ayune: It doesn't like being rung at. But you may whisper to yourself from time to time.
  face smile
jump night
label wait
Ayune: I'd hoped you'd say that. I've brought two cushions since the first week.
  face moved
  blush 1

label night
scene attic Ayune
music commu_night
- A quarter to two. You've carried it up to where it's darkest. Ayune has her eyes closed, because she doesn't need them for this.
  Ayune eyes close
  Ayune face relieved
Ayune: My grandmother had one in the stairwell. When I couldn't sleep, I sat down on the fourth step and waited until it smelt of her.
  face smile
  eyes close
P: Of the plant?
Ayune: Of my grandmother. It had been there longer than she had. At some point they'd swapped.
  face smile
  eyes close
- And then it's there. You haven't heard anything, and you can't see anything, but suddenly the attic's got one more room.
  Ayune face moved
  push
Ayune: Vanilla. Rain. A little bit of stair.
  face moved
  pose glad
- You sit there until three. Then it closes, without any fuss, like a shop.
  Ayune face relieved
Ayune: Most people only know it as the one that never flowers. I don't think it minds. It's got its regulars.
  eyes blink
  face smile
  pose relax
result auto
