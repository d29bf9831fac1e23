title Behind the Counter
place Wherever there's a table free
situation The bakery is on the road. The oven isn't.
others Baker

scene street_day Pellia
music commu_day

- A table, a cloth, sixty rolls. They were warm when they set out.
  Pellia face troubled_smile
Baker: Nobody buys a cold roll. A cold roll is only a stone that's been nicely brought up.
  Pellia face sad
Pellia: It isn't the warmth that people want. It's the moment when somebody opens the oven. {P}, how do you open an oven that isn't there?
  face thinking
  pose think

choose
  Say "aaah". -> aah 10
  Toast them over a candle. -> candle 10
  Tell them how they were baked. -> tell 10

label aah
- She does. You can smell it. Three people turn round and swear their grandmother has just come in.
  Pellia face moved
  Pellia pose enjoy
jump end
label candle
- It takes four minutes for each. So there's a queue. And where there's a queue, there must be something good.
  Pellia face scheming
  Pellia pose relax
jump end
label tell
Pellia: At four o'clock it was dark, and it rose anyway. That one there sang a little.
  face smile
  pose greet

label end
Baker: Sold out. By voice alone. I'll have to pay you by the decibel.
  Pellia face bright
Pellia: I'd rather have the last one. With you two. In three pieces.
  face smile
  nod
