title Tomorrow
synopsis The caravan is on time. That's the trouble with it.

scene harbour_dark Irena Wynne Vivica
music commu_dusk
wears Wynne sr 1
wears Irena sr 1
wears Vivica sr 1
- The wagons stop where the road does. There is a quay, a little mist, and a sign that says "Tomorrow". The sun isn't up yet.
Vivica: It's empty. No stage, no people. I've unpacked the big drum for nobody.
  face disappointed
  pose pout
Irena: This is where I cry at the window. Except that there's no window. And I don't want to.
  face puzzled
  pose relax
shot Wynne
Wynne: A mystery with no clues. I like those best. What do we know? It's always a day away. Nobody has ever been here before us.
  face thinking
  pose think
  push
Wynne: Then of course it's empty. It isn't waiting for a show. It's waiting for somebody to begin.
  face surprised
  pose start
shot all
P: Then let's open.
Vivica: One! Two! You can't count in a sunrise, they said. Three! Four!
  face laugh
  pose cheer
- The first light comes over the water, exactly on the beat. On the quay stands a theatre. It's theirs. It had been around the corner all night.
  background harbour_day @10
  background theatre @200
  Irena face moved
  Wynne face bright
Irena: So that's how it ends. They come home, and it's morning, and somebody has made tea.
  face smile
  pose glad
Wynne: The caravan has gone. It left the timetable. There's one more line on it, look. "Theatre, tonight, eight o'clock."
  face wink_right
  pose greet
result auto
