title The Last Biscuit
synopsis Five o'clock, two idols, one biscuit and very good manners.

scene cafe Dorote Kaede
music commu_comic

- It's five o'clock in the café opposite the theatre. On the plate lies one biscuit.
  Dorote face serious
  Kaede face serious
Dorote: Please, Kaede. It's yours.
  face smile
  pose greet
Kaede: Oh no, please! You poured the tea.
  face shy
  pose shy
Dorote: You carried the tray.
  face serious
  pose relax
Kaede: You held the door!
  face troubled_smile
  pose hurry
- They've been at it for a quarter of an hour. The waiter has sat down in order to watch.
  Dorote face serious
  Kaede face serious

choose
  Break it in two. -> two 15 right
  Order another one. -> another 5
  Eat it. -> eat 0 wrong

label eat
- It's very quiet in the café.
  Dorote face shocked
  Kaede face shocked
Dorote: ...That was the bravest thing I've ever seen.
  face moved
  pose surprised
jump tea
label another
Kaede: Then there are two last biscuits! {P}, now it's twice as difficult!
  face anxious
  pose hurry
jump tea
label two
- It breaks into a large half and a small half.
  Dorote face surprised
  Kaede face surprised
Kaede: Please take the large one!
  face shy
  pose greet
Dorote: I couldn't possibly.
  face serious

label tea
music commu_heart
- In the end the sparrows get it. They don't say please. They don't even ask who poured.
  Dorote face smile
  Kaede face smile
Dorote: Same time tomorrow?
  face smile
  pose relax
Kaede: After you!
  face bright
  pose enjoy
result auto
