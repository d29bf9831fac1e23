title Small Change
synopsis Every coin in the fountain is a wish. Yuzuna has caught one by mistake.

scene park_dusk Yuzuna
music commu_dusk

- By the fountain in the park, people turn round, throw a coin over their shoulder, and make a wish. Yuzuna's standing behind them. She can't help it. Her hand just goes up.
  Yuzuna face bored
- "Smack."
  Yuzuna face surprised
Yuzuna: Oh.
  face surprised
P: That was somebody's wish.
Yuzuna: It was in the air. In the air it belongs to whoever's quickest. That's the rule at the market.
  face troubled_smile
  pose shy
- The coin's still warm. The person who threw it is already on the other side of the lawn. It's a girl with a satchel. She's looking round, to see whether anything has changed.
  Yuzuna face thinking

choose
  Throw it in for her. -> throw
  Ask her what she wished. -> ask

label throw
Yuzuna: No. A wish doesn't fly twice. It'd be a used one.
  face serious
  refuse
jump girl
label ask
Yuzuna: If she tells, it won't come true.
  face curious
P: She doesn't have to say it. You've caught it.

label girl
others Girl
music commu_comic
- Yuzuna goes across. She holds out the coin. The girl looks at it. She looks up, and turns as red as the evening.
  Yuzuna face smile
Girl: You're... you're the one who never drops anything.
  Yuzuna face surprised
Girl: I wished I could do it, too. I've got to catch in sports tomorrow. They always pick me last.
  Yuzuna face moved
  push
- Yuzuna says nothing. She takes three steps back. She puts her hand into her jacket, where there's always one, and throws.
  Yuzuna face smile
  Yuzuna pose start
- The lemon hits the satchel. So does the second one. The third one hits you. You weren't even playing.
  Yuzuna face laugh
Yuzuna: You're looking at the lemon. Don't. Look at the one who's throwing.
  face smile
  pose relax
music commu_heart
- The lamps come on in the park. It's the eighteenth, or the nineteenth. The girl's looking at Yuzuna. She doesn't look at her hand at all. It goes up by itself.
  Yuzuna face curious
- "Smack."
  Yuzuna face bright
Girl: ...It's come true!
  Yuzuna face moved
  Yuzuna pose cheer glad
- Yuzuna has kept the coin. When she's asked what it's for, she says: "Change."
  Yuzuna face wink_right
result auto
