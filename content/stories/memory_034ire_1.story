title The Day Without Sound
synopsis The doctor has forbidden Irena to speak until tonight. She has made preparations.

scene lobby Irena
music commu_comic

- [ A GREY MORNING. A GREAT THEATRE. ]
  Irena face serious
- [ A WOMAN WITHOUT A VOICE. ]
  Irena face sad
  Irena pose sad
- She's really holding them up, the titles, one after the other. White letters on black cardboard, with a little border. She must have been up all night.
  Irena face serious
P: Good morning, Irena. How's your throat?
  Irena face in_pain
- [ "IT IS NOTHING, DARLING." ]
  Irena pose relax
- She lays the back of her hand against her forehead, and sinks down the side of the ticket booth. It takes her half a minute. An old gentleman who only wanted two tickets applauds.
  Irena face crying

choose
  Bring her a glass of water. -> water 15 right
  Applaud, too. -> clap 10
  You could simply write me notes. -> notes 5

label notes
  Irena face reluctant
- [ "NOTES ARE FOR MILKMEN." ]
jump chase
label clap
- She bows. There's a card for that as well: [ SHE IS MOVED. ]
  Irena face moved
jump chase
label water
- [ A KIND STRANGER! ]
  Irena face moved
P: We've known each other for a year.
- [ HE DOES NOT KNOW HER SECRET. ] "He" has been crossed out, and "he or she" written above it. She's careful about such things.
  Irena face wink_right

label chase
wipe stage Irena
music commu_tense
- [ MEANWHILE, AT THE REHEARSAL... ]
  Irena face anxious
  Irena pose hurry
- What follows is a chase, because Tovane is asleep on the trolley with the scenery, and the trolley is rolling. Nobody shouts. It's astonishing how much faster you run without shouting.
  Irena face shocked
- [ THE ABYSS! ] It's the orchestra pit. It's one metre twenty deep, and full of cushions.
  Irena face shocked
  Irena pose surprised

choose timed
  Grab the trolley! -> grab
  Grab Tovane! -> tovane

label grab
- You grab it. It takes you along for a bit. Irena catches the two of you at the very edge, with one hand. With the other one she's holding up a card.
  Irena face bold
jump saved
label tovane
- You've got Tovane. The trolley goes on by itself, like a star who doesn't need anybody. Irena holds the card up to it as it falls.
  Irena face bold

label saved
- [ SAVED! ]
  Irena pose cheer
- Tovane opens one eye, reads it, and shuts it again.
  Irena face relieved

scene roof Irena
music commu_dusk
- [ EVENING. ]
  Irena face smile
- She's only got three cards left. She lays them down on the chimney, face down, and looks out over the town for a while. Her hands are quite still. You've never seen that before.
  Irena face normal
P: You've talked more today than you usually do.
  Irena face surprised
- She thinks about that. She takes the first one, and turns it over. There's nothing on it at all. It's simply black.
  Irena face thinking
- In a silent film, that's where somebody says something that the audience can imagine for itself.
  Irena face shy
  push

choose
  Imagine it. -> imagine agree
label imagine
music commu_heart
- You imagine it. It's good. It's probably better than anything you could write.
  Irena face moved
  Irena blush 1
- The second card: [ THE CLOCK STRIKES EIGHT. ] And it does. She must have timed it. That was the hour the doctor said.
  Irena face smile
P: You're allowed to speak again!
- She breathes in. The whole town seems to lean forward a little. All day long you've wondered what the first word would be.
  Irena face serious
  Irena pose own
Irena: ...Cut.
  face laugh
  push
- The third card is lying on the chimney to this day. It says [ THE END ], and below it, in pencil: "as if".
  Irena face wink_right
result auto
