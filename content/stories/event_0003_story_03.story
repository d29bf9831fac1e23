title The Timetable
synopsis The caravan is gone. It has left something hanging by the door.

scene lobby Vivica Irena Wynne
music commu_day
- On the wall of the theatre hangs a timetable now. It has got one line, and the line says: "You are here."
  Vivica face curious
  Irena face smile
  Wynne face thinking
Wynne: I've looked at it with the big glass and with the small one. The ink's dry. It was never dry before.
  face thinking
  pose think
Vivica: So we've arrived? But I've still got my travelling boots on!
  face surprised
  pose surprised
Irena: At the end of a film, you sit there for a moment, until the lights come on. That's allowed. That's the best part.
  face moved
  nod

choose
  Stay seated for a moment. -> stay
  Listen for the bell. -> bell

label bell
- You listen. Very far away, it rings for somebody else's second act.
  Vivica face moved
  Wynne face smile
label stay
music commu_heart
- So the four of you sit down on the stairs. Nobody says anything. Vivica holds out for almost a minute.
  Irena sit relax
  Wynne sit think
  Vivica sit relax
  Irena face relieved
  Wynne face relieved
Vivica: ...Now it's exactly quiet enough for a drum.
  face scheming
  pose enjoy
Wynne: Look! There's a second line on it. "Departure: whenever you like."
  face bright
  pose cheer glad
  Irena face laugh
result auto
