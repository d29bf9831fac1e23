title The Frozen Pond
place The pond in the park, opening day
situation Eighty people at the railing, and nobody on the ice
others Mayor, Boy

scene ice Vesna
music commu_day

Mayor: ...And so I declare the ice open! After you, please!
  Vesna face smile
- Nobody goes. Eighty people are holding on to the railing, and looking at their new skates.
  Vesna face curious
Vesna: They only need to see how it's done, {P}. Excuse me.
  face bold
  pose start
- She turns seven times on one foot, and stops without a sound. It's so beautiful that everybody takes half a step back.
  Vesna face surprised
Boy: I can't do THAT.
  Vesna face anxious
  push

choose
  Do it more slowly. -> slow 10
  Fall over. -> fall 10
  Take the mayor along. -> mayor 10

label slow
- She does it more slowly. Now you can see exactly how difficult it is.
  Vesna face troubled_smile
Vesna: That made it worse. ...There's one thing I haven't shown them.
  face serious
jump down
label fall
Vesna: On purpose? In front of people? I haven't fallen since I was four!
  face shocked
  pose surprised
jump down
label mayor
- The mayor gets as far as his second sentence. Then he's holding on to Vesna, and Vesna's got nothing to hold on to.
  Vesna face shocked

label down
- It's a very short fall, and a very long slide. It ends in the snow on the other side, with her legs in the air.
  Vesna face surprised
- Quiet. Then somebody giggles. Then there's a scraping, like eighty people letting go of a railing.
  Vesna face laugh
Vesna: It's lovely and cool down here! There's room for everybody!
  face laugh
  pose cheer glad
