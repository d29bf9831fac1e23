title A Cinema with Wheels
synopsis Three wagons, one projector, and a driver who doesn't believe in arriving.

scene road Alba Irena Lunet
music commu_dusk

- The moon is full. There are three wagons on the old road behind the town that weren't there yesterday, and a motorcycle that thinks it's a horse.
Alba: Brakes: none. Lights: the moon. Seats: forty, if people like each other. We leave as soon as anyone asks where to.
  face bold
  pose greet
  Irena face curious
  Lunet face smile
P: Where to?
Alba: Ha! Get in!
  face laugh
  pose start
shot Irena
Irena: My grandfather showed films in the villages. A bedsheet, a lamp, and somebody who cried at the right places. I've got the lamp, {P}. And I can cry.
  face smile
  pose own
  push
shot all
Lunet: It only runs by moonlight. I've measured it. At half moon we'd only get half the way.
  face serious
  nod
- The first wagon gives a jerk. Something falls off. Nobody turns round.
  shake camera 0.02 10 @0-40
  Irena face surprised
  Alba face bright
Alba: Next stop: the next one!
  face laugh
  pose cheer
