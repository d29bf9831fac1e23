title The Sun Was Here
synopsis Hikari has overslept. The world has gone on all the same.

scene bedroom_day Hikari
music commu_comic

- Ten past nine. In front of Hikari's bed stand Mirea's slippers, three alarm clocks, and you. Nobody's got the heart to wake her.
  Hikari face relieved
  Hikari eyes close
- Then she opens one eye. It wanders to the window. There's light in it.
  Hikari eyes open
  Hikari face curious
music commu_tense
Hikari: It's UP! Sunshine! It's up, and I wasn't there!
  face shocked
  pose surprised
P: You sang until two in the morning. Everybody thought...
Hikari: Who waved at it? Somebody's got to wave at it! I've done that every single day since I was six!
  face crying
  pose hurry

choose
  It managed by itself. -> itself 5
  It looked for you. -> looked 20 right
  You're allowed to sleep. -> sleep 15

label itself
- That was the wrong thing to say. You can see it sink in.
  Hikari face in_pain
Hikari: ...So it can do it without me.
  face sad
  pose sad
jump street
label looked
P: It came in at your window at ten to seven. It went across the carpet, and up the bed, and stopped at your nose. It stayed there for a long time.
  Hikari face moved
Hikari: It DID?
  face moved
jump street
label sleep
Hikari: But the others are. I'm the one who's up!
  face troubled_smile

label street
scene street_day Hikari
music commu_day
- She runs down into the street in her slippers. The baker says good morning. The man with the newspapers does, too. On the corner there's a queue of people, all looking at their watches, and then at her.
  Hikari face curious
others Baker
Baker: There she is! We've been standing about since seven. Nobody quite knew whether it had begun.
  Hikari face surprised
Baker: Somebody said it was light already. But you can't just take anybody's word for it.
  Hikari face moved
  push
music commu_heart
- She climbs onto a fruit crate. She's got a pillow crease across her cheek. She takes a breath that's been waiting since sunrise.
  Hikari face bold
Hikari: GOOD MORNING!
  face laugh
  pose cheer glad
- And everybody sets off. Up above, behind the chimney, somebody seems to have waited a moment as well.
  Hikari face laugh
result auto
