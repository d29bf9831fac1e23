title The Man at Stop Nine
synopsis Marisol has got a policeman, a bishop and a statue to dance. One is missing.

others Man
scene street Marisol
music commu_comic

Marisol: Bet you a lemon ice I'll get anybody in this street to dance. You choose!
  face bold
  pose own
P: The policeman.
  Marisol face scheming
- It takes forty seconds. It begins in his left thumb. By the end he's directing the traffic in four-four time, and the traffic likes it.
  Marisol face laugh
  Marisol pose cheer
P: The lady with all the shopping bags.
- Marisol takes six of them. Together it's a samba. The eggs survive.
  Marisol face bright
Marisol: That's two ices! Everybody can, {P}. It's in there already. You only have to hold the door open!
  face laugh
  pose enjoy

choose
  The man at stop nine. -> man 20 right
  The dog. -> dog 10
  Me. -> me 15

label dog
- The dog's been dancing the whole time. He belongs to the street. He points with his nose at the bus stop.
  Marisol face curious
jump man
label me
Marisol: You? You've been tapping your foot for ten minutes. You don't even count any more!
  face wink_right
- So you point at the bus stop.
  Marisol face curious

label man
- There's a man at stop nine, with a hat and a stick. He's looking at the other side of the street, as if there were something there that used to be bigger.
  Marisol face curious
Marisol: Good evening! Shall we?
  face bright
  pose greet
Man: No.
  Marisol face surprised
- She tries it with the fingers. She tries it with the shoulders. She does the turn that got the bishop. The man moves his hat a little, because she's standing in the light.
  Marisol face troubled_smile
  Marisol pose hurry
Man: You're very good. But you're dancing at me, miss.
  Marisol face shocked

scene street Marisol
music commu_dusk
- She comes back to you. She looks at her hands. It's a moment before you understand what's so strange about it: she's standing still.
  Marisol face sad
Marisol: They've always said yes. What do I do when somebody says no?
  face anxious
  pose sad

choose
  Sit down beside him. -> sit
  Ask him why. -> why

label why
Marisol: You don't ask that standing up.
  face thinking
label sit
- She sits down on the bench. The nine goes past, and he doesn't get on. The next nine goes past. They look across the street together.
  Marisol face normal
  Marisol sit relax
- Then you can hear it. It's very soft. He's tapping his stick on the kerb. One, and two small ones. One, and two small ones.
  Marisol face surprised
Marisol: ...That isn't a samba.
  face curious
Man: That's a waltz. There was a dance hall over there. Where the bank is. On Fridays.
  Marisol face moved
shot Marisol
Marisol: I can't waltz. I've never got a waltz from anybody. Nobody on the street carries one.
  face shy
  push
- The man looks at her for the first time. He stands up, which takes a while. He hangs his stick on the timetable.
  Marisol face surprised
shot all
music commu_heart
Man: You begin backwards. That's the whole secret. You've got to trust that there's something behind you.
  Marisol stand solo 1
  Marisol face moved
  Marisol pose glad
- When the next nine comes, the driver doesn't open the doors. He turns up the radio. He's got eighteen passengers, and not one of them looks at his watch.
  Marisol face smile

scene cafe_night Marisol
music commu_heart
Marisol: That was his bet, wasn't it? I mean, he got me to dance.
  face moved
  pose relax
P: Then you owe him an ice.
Marisol: On Friday! He's bringing his good shoes. And I'm going to go backwards the WHOLE way round the bank!
  face laugh
  pose cheer glad
result auto
