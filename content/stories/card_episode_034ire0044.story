title The Last Reel
synopsis There's a film in the cellar. It hasn't got an ending.

scene hall Irena
music commu_dusk

- She found it behind the boiler: seven tins, rusty, with a ribbon round them. "The Lighthouse Bride." Irena's grandfather used to talk about it. Nobody has seen it for sixty years.
  Irena face moved
Irena: Sit down, darling. I've had the seats dusted. Both of them.
  face moved
  pose relax
- The sheet flickers. A young woman in white waits on a rock. She waits through six reels, in every kind of weather. Irena doesn't breathe. You hold a handkerchief each.
  Irena face sad
  Irena sit relax
- Then there's a light on the horizon. The woman gets to her feet. She shades her eyes with her hand. And...
  Irena face anxious
  push
- Flap. Flap. Flap. The seventh tin was empty. There's only a piece of paper in it: "Forgive me. E."
  Irena face shocked

choose
  Who was E.? -> who
  Was it a boat? -> boat

label who
Irena: Ernestine Vale. She played the bride. She took the ending with her, and never made another film.
  face thinking
jump end
label boat
Irena: Sixty years she's been standing there like that! With her hand up! Her arm must be killing her!
  face crying

label end
music commu_comic
- Irena gets up. She pulls the sheet straight, puts the lamp behind it, and steps in between. Now there's only her shadow. It's got its hand above its eyes.
  Irena stand solo 1
  Irena face serious
  Irena pose own
P: What are you doing?
Irena: Somebody's got to let her sit down. Come here. You're the light on the horizon.
  face bold
- So you walk across the hall, with a torch, quite slowly. The shadow on the sheet begins to tremble. It leans forward. It laughs. It loses a shoe.
  Irena face laugh
  Irena pose cheer
music commu_heart
- There's a small noise, from the very last row. Somebody's sitting there. She's got white hair, and a stick, and a film tin on her knees.
  Irena face surprised
others Old Lady
Old Lady: That's better than the one we shot. In ours he only wanted to ask the way.
  Irena face shocked
- Irena opens her mouth. For the first time in her life she's got no line for it. So she does what people do in films. She holds out her arms.
  Irena face moved
  push
Old Lady: I took it home with me because I couldn't stand it. I thought: as long as nobody sees it, he might still get out of the boat.
  Irena face crying
- You never put in the seventh reel. The tin's standing on the shelf, with the ribbon round it. And whenever they show the film, somebody gets up at the end, and does the light.
  Irena face smile
  Irena pose relax
result auto
