title Five Stars, Says the Critic
synopsis Irena reviews her own dress. She's merciless.

wears Irena pr 1
wears Irena ss 1
scene dressing Irena
music commu_comic

Irena: "The opening: weak." Write that down, darling. "It's simply hanging on a hanger. One waits in vain for a conflict."
  face bored
  pose relax
P: Shouldn't you put it on?
Irena: "The audience demands an entrance."
  face scheming
- The curtain of the changing cubicle closes. It opens. It closes again. The first time was too fast, she says.
  Irena walk OUT_RIGHT
- Then there's only a hand, in a long glove. Then a shoulder. By the time the rest of her comes, you've got up from your chair without noticing it.
  Irena wears 2
  Irena walk IN_RIGHT
  Irena face serious
  Irena pose dress
Irena: "The second act surprises with a train that's longer than most marriages."
  face bold

choose
  Any weak points? -> weak
  Does it have a happy ending? -> ending

label weak
Irena: "You can't sit, eat or be sad in it. I've tried all three. I was sad for four seconds, then I saw myself in the mirror."
  face wink_right
label ending
music commu_heart
- She goes up to the mirror. She's got the next sentence ready. You can see it standing there, behind her lips, in evening dress.
  Irena face thinking
- It doesn't come.
  Irena face moved
  push
Irena: My grandfather had a poster. "Tonight: the great..." and then it was torn off. I always wondered what would have stood there.
  face moved
P: And what do I write now?
  Irena face smile
Irena: "The critic had something in her eye." ...Five stars. And now help me out of here, I've got to blow my nose.
  face crying
  blush 1
result auto
