title Something Is Missing
synopsis Row F, seat 12. Between eight and ten o'clock. Wynne's investigating.

scene hall Wynne
music commu_tense

Wynne: Nobody leaves the hall! A theft has been committed!
  face serious
  pose start
- It's half past ten at night. Nobody's in the hall but you and her. She's lying on her stomach between rows E and F, with the big magnifying glass.
  Wynne go below
P: What's been stolen?
Wynne: That's what's so clever about it. I don't know.
  come below
  face bold
  pose think
Wynne: At eight o'clock there was a man sitting here with his shoulders up to his ears. Grey coat, wet shoes. He looked like somebody who'd been given the ticket. At ten he went out without it.
  face serious
P: Without the ticket?
Wynne: Without whatever it was that he'd brought along. I saw him on the stairs. He was at least four kilos lighter.
  face curious

choose
  Perhaps it's under the seat. -> seat
  Perhaps somebody took it off him. -> took

label seat
- You look. There's a peppermint there, and a bit of evening.
  Wynne face thinking
jump when
label took
- Her eyes light up. She gets out her notebook, and writes "several culprits?" She looks at the stage.
  Wynne face surprised

label when
Wynne: When did it happen? At 8:14 he was still looking at his watch. At 8:50 he laughed, but only on one side. And at 9:31...
  face thinking
  hold book on
P: That was your solo.
  Wynne face puzzled
- She stops writing.
  Wynne face shocked
Wynne: I was on the stage. I had the opportunity. I've got no alibi. {P}, I was looking right at him!
  face shocked
  hold book off
  pose surprised
  push

choose
  Did you do it on purpose? -> purpose notice
label purpose
music commu_heart
Wynne: ...He looked so tired. I only thought: that one there, he could do with a verse.
  face shy
  blush 1
- The door to the foyer opens. There's a man in a grey coat standing there. His shoes are still wet. Wynne turns pale, and holds out both wrists to him.
  Wynne face anxious
others Man
Man: Excuse me. I think I left something here.
  Wynne face sad
Wynne: I know. It was me. I'm very sorry. I could try to give it back.
  face sad
- He thinks about it. He rolls his shoulders, once, as if he were trying on a new coat.
  Wynne face curious
Man: No, no. I only meant my umbrella.
  Wynne face laugh
  Wynne pose glad
- The case is closed. The loot was never found. Since then he's been coming every Saturday, without an umbrella, and with something under his arm that he'd like to get rid of.
  Wynne face smile
result auto
