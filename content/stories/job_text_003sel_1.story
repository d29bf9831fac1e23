title Behind the Counter
place Bakery "The Second Batch", the morning shift
situation Twelve rolls to the dozen. The baker says thirteen.
others Baker, Customer

scene cafe Selka
music commu_comic

Baker: Thirteen! A baker's dozen! One on top, for the way home!
  Selka face shocked
Selka: But that's... then twelve isn't twelve! {P}! What else isn't?
  face shocked
  pose hurry
- The queue's waiting. Selka's standing there with a roll in each hand, and looks like somebody who's found a hole in the floor.
  Selka face anxious

choose
  The thirteenth isn't a number. -> number 10
  Eat it yourself. -> eat 10
  Ask the customer. -> ask 10

label number
P: It's a greeting.
  Selka face curious
Selka: Twelve rolls and one greeting. ...That works out!
  face bright
  nod
jump end
label eat
- She eats it. Now it's twelve again. It's also the first time the order of the universe has tasted of butter.
  Selka face surprised
  Selka pose enjoy
jump end
label ask
Customer: The one on top? My boy gets that one. He waits at the window.
  Selka face moved

label end
- At noon the till's right to the penny. Selka has sold six hundred rolls, and fifty that can't be counted.
  Selka face relieved
Selka: I've written them in a column of their own, Captain. It says: "for the way home."
  face smile
  pose relax
