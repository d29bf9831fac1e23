title Keep Warm
synopsis It's ten below. Koharu has brought something in a flask.

scene ice_grey Koharu
music commu_day
  particles snow 0 2 -1.1

- The sixth of January, in the park. Everybody's got a red nose. Koharu's unfolding a blanket on a bench, in a summer dress, as if she had an appointment.
  Koharu face serious
Koharu: You're on time, {P}. Sit down. Not there, that's for the sun.
  face serious
  pose greet
P: There isn't any.
Koharu: I know. I brought some.
  face normal
- She takes out the large flask. It says on the label: "28 August, 16:40." She unscrews the lid, and waits. Nothing comes out. You both look in.
  Koharu face curious

choose
  It's empty. -> empty
  I can smell hay. -> hay

label empty
Koharu: You've got to put your ear to it. That's how you drink it.
  face displeased
  refuse
label hay
- You lean over it. It's very quiet in there. Then there's a bee. It's a long way off, and has got nothing to do.
  Koharu face relieved
Koharu: That was the afternoon when we lay behind the theatre, and nobody said anything. I held the flask up, and shut it. People keep soup in them. I don't understand why.
  face smile
  pose relax
  push

music commu_dusk
- A boy with a sledge has stopped. Behind him there's a lady with a pram. It isn't really possible to say why. It's a flask on a bench.
  Koharu face curious
others Boy
Boy: What have you got in there?
Koharu: Late summer. There isn't much left. You may have a sip, but don't let the door slam.
  face serious
- He puts his ear to it. His scarf gives a small tug. You wouldn't swear to it, but there's a ladybird sitting on his mitten.
  Koharu face surprised
  Koharu pose surprised

choose
  Was that in there, too? -> bird notice
label bird
music commu_heart
Koharu: I didn't put one in.
  face moved
- By three o'clock there are twenty people on and around the bench. They've got their coats open. Somebody's telling the others about a lake. The snow falls round the blanket. It doesn't make a fuss about it.
  Koharu face relieved
Koharu: It's always the same with me. I pack for two, and then it's enough for everybody.
  face smile
  push
- At the end she screws the lid on again. She takes a pencil, crosses out the old label, and writes: "6 January, 15:00."
  Koharu face thinking
P: But that's the middle of winter.
Koharu: You'll be glad of it in August.
  face wink_right
  pose own
result auto
