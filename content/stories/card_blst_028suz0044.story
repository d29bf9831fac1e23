title Wings, to Be Returned by Six
synopsis Suzume's dress has feathers. The sparrows have noticed.

scene roof_day Suzume
wears Suzume ss 1
music commu_day

- The roof, noon. Suzume stands quite still, in the dress of her great night. On its left shoulder sits a sparrow.
  Suzume face serious
Suzume: Don't frighten her, {P}. She's choosing.
  face serious
P: What is she choosing?
Suzume: A feather. She says it's for a nest. I've told her this one's silk. She says that's quite all right.
  face smile

choose
  Give her the small one. -> small
  The wardrobe counts them! -> count

label count
Suzume: Two hundred and twelve. I know! But she's got four eggs, {P}. Four!
  face anxious
  pose think
jump sew
label small
- The sparrow takes the small one, looks at it from both sides, and then takes the one next to it, too.
  Suzume face bright

label sew
music commu_comic
Suzume: All right. Two hundred and ten. If anybody asks, I was flying, and there was wind.
  face scheming
  pose glad
P: And when they want to see it?
Suzume: Then I'll jump. It's what the dress is for!
  face bold
  pose cheer
scene roof Suzume
music commu_dusk
- In the evening there's a nest above the letter M of the big sign. It glitters a little whenever the lamps go on.
  Suzume face moved
shot Suzume
Suzume: Look, {P}. Now there's a bit of the show that never ends.
  face moved
  push
result auto
