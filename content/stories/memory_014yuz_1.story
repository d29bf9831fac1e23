title The Eighth One
synopsis Yuzuna can juggle seven lemons. The eighth isn't the problem.

scene park Yuzuna
music commu_day

- Yuzuna stands in the middle of the lawn, and above her hangs a sort of yellow cloud.
  Yuzuna face bored
P: Seven.
Yuzuna: Seven. With eight, the wind would have to help, and it's got other plans.
  face thinking
- She doesn't look at her hands. She never does. She's looking at the trees, as if they were telling her something boring.
  Yuzuna face bored
Yuzuna: People always count. As if I did it to have many.
  face displeased
  pose pout

choose
  Why do you do it? -> why 15
  Can I have one? -> one 20 right
  Is there a world record? -> record 0 wrong

label record
Yuzuna: Yes. It's held by a man who lives alone.
  face bored
jump tell
label one
- All seven come down at once. She catches six. The seventh hits you on the shoe.
  Yuzuna face surprised
Yuzuna: ...People don't ask. They applaud.
  face surprised
  blush 1
jump tell
label why
Yuzuna: So that my hands are busy. Otherwise they wait.
  face thinking

label tell
Yuzuna: We had a market stall. Fruit on the left, and opposite, on the right, my mother. When somebody wanted lemons, she didn't carry them over. She threw them.
  face smile
  pose relax
Yuzuna: I never looked. I only had to put my hand up. There was always one in it.
  face smile
  push
- She puts her hand up, now, quite without thinking. Nothing comes. The hand notices it before she does.
  Yuzuna pose greet
  Yuzuna face sad
Yuzuna: Then she got the shop in the capital. It's got a roof, and a lift. So I throw them to myself. It's the same thing. Almost.
  face troubled_smile
  pose think

choose
  Throw one to her. -> throw
  Tell her first. -> say

label say
Yuzuna: Don't say "now". I can hear it in your shoes.
  face curious
label throw
music commu_bloom
- You take the lemon off the grass. You don't throw well. It flies too high, and turns left at the oak.
- She looks at the trees. She puts her hand up.
  Yuzuna pose greet
  Yuzuna face thinking
- Smack.
  Yuzuna face shocked
  Yuzuna pose surprised
scene park Yuzuna
music commu_heart
Yuzuna: The wind was against it. And you can't aim. That was impossible.
  face moved
P: You weren't looking.
Yuzuna: No.
  face smile
  push
- She turns it round in her fingers. Then, without any warning, it comes back, and before you can think, you've put your hand up.
  Yuzuna face bright
Yuzuna: Eight.
  face bold
  pose cheer glad
result auto
