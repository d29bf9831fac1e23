title Flyers at the Station
place Back exit, by the bins
situation Two hundred flyers, and somebody who doesn't like talking to people
others Commuter

scene street_day Tamsin
music commu_comic

- Tamsin's been standing at the back exit for an hour. Nobody comes out here. She's chosen it very carefully.
  Tamsin face bored
P: You've still got two hundred.
Tamsin: A hundred and ninety-nine. One's in use.
  face normal
- There's a ginger cat asleep on it.
  Tamsin face relieved

choose
  Ask the cat for help. -> help 10
  Let's go round to the front. -> front 10
  Stand here for a bit. -> stand 10

label help
Tamsin: She'd like a word with her agent first.
  face wink_right
  pose think
jump end
label front
Tamsin: There are people there.
  face troubled_smile
P: That's the idea.
Tamsin: I see. I just wanted to know whether it was on purpose.
  face bored
jump end
label stand
- It's quite nice here. It's warm, because of the bakery's wall. After a while there are two more cats, and you've forgotten what you came for.
  Tamsin face relieved
  Tamsin pose relax

label end
Commuter: Oh! Is that... may I stroke her?
  Tamsin face surprised
- Then somebody stops behind him. And somebody else. At twenty past eight the entire rush hour's standing beside the bins, on tiptoe, whispering.
  Tamsin face surprised
  Tamsin pose surprised
Tamsin: You can. One after the other. It costs one flyer.
  face scheming
  pose own
