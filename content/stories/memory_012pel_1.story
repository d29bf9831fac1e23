title What's Missing
synopsis Pellia can taste any recipe. There's one soup that won't tell her.

scene cafe Pellia
music commu_comic

- The café is closed on Mondays. Pellia isn't. There are fourteen pots on the counter, and in each of them is the same soup, nearly.
  Pellia face serious
Pellia: I'm so glad you're here! Open your mouth, please. Don't say anything. Only swallow and think of somebody's grandmother.
  face serious
  pose hurry
P: Whose?
Pellia: Mine!
  face bright
- It tastes of carrots, and pepper, and of coming in from outside.
  Pellia face curious

choose
  It's perfect. -> perfect 10
  Something's missing. -> missing 20 right
  More salt. -> salt 0 wrong

label salt
Pellia: That's what people say when they don't know what to say. Salt's the weather of soups.
  face bored
  refuse
jump tell
label perfect
Pellia: Yes. It is. That's what's wrong with it.
  face sad
jump tell
label missing
- She puts the spoon down so fast that it rings.
  Pellia face surprised
Pellia: You can taste it, too? The hole? It's about this big, and it's brown!
  face moved
  pose surprised

label tell
Pellia: I can do any cake in any window of this town, {P}. One crumb's enough. But hers I can't. I was eight. I thought there'd always be soup.
  face sad
  pose sad
  push
- You look into the pots. You look at the shelf, the stove, and at the whisk of shining steel in her hand.
  Pellia face thinking
P: What did she stir it with?
  Pellia face surprised
Pellia: With her spoon. With the old one. It was quite black on one side, she always forgot it in the...
  face surprised

choose
  In the pot. -> pot agree
label pot
music commu_bloom
- She doesn't answer. She's already upstairs. Something heavy falls over, and then it's quiet, and then she comes back with a shoebox.
  Pellia walk RUN_OUT_LEFT
- There's a wooden spoon in it. One side of it is burnt. It's got a dent, exactly as wide as a small girl's front teeth.
  Pellia walk IN_LEFT
  Pellia face moved
Pellia: I kept it because it was hers. I never thought of asking it.
  face moved
  pose glad
- She stirs. Three times to the left, once to the right. It smells of smoke, a bit, and of somebody who's calling you to supper for the second time.
  Pellia face crying
Pellia: That's it. Burnt wood. It was never in the recipe. It was only always there.
  face crying
  push
scene cafe_night Pellia
music commu_heart
- You eat it out of cups, standing up. There are fourteen pots of it. By nine o'clock the whole street is sitting on the steps.
  Pellia face smile
  Pellia hold cup on
Pellia: {P}? You were right. Something was missing. It wanted to be eaten up.
  face bright
  nod
result auto
