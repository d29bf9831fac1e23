title Sunny, with a Chance of Hikari
synopsis The weather presenter has lost his voice, and the map has lost its clouds.
place Lumeth Television, studio two
situation Four minutes before the weather
others Director

scene weather Hikari
music commu_comic

Director: Four minutes! The presenter has lost his voice, the clouds have fallen off the map, and who's this?
Hikari: Good morning! I'm Hikari! I get up before the weather does!
  face laugh
  pose cheer
- It is half past seven in the evening. Nobody dares to tell her.
  Hikari face smile
Director: Fine. You point, you smile, you say what it says there. Three, two...
  Hikari face serious
  Hikari pose start
Hikari: Good evening, and good morning to everybody who's doing it wrong! Tomorrow... {P}, there's nothing written here!
  face shocked
  pose hurry
  push

choose timed shares
  Tomorrow there'll be weather! -> weather 5
  Just look out of the window. -> window 10 right
  Clouds! Say clouds! -> clouds 0 wrong

label weather
Hikari: Tomorrow there'll be weather! All day! In the whole country! You can't miss it!
  face laugh
  pose cheer
jump map
label clouds
Hikari: Clouds! Big ones! I'm sorry, everybody. I don't want them either.
  face troubled_smile
  pose sad
jump map
label window
- She runs out of the picture. You hear a window being opened. She runs back in with wet hair.
  Hikari walk RUN_OUT_LEFT
Hikari: It's raining! But only from above, and it smells as if it had nearly finished!
  face bright
  walk RUN_IN_LEFT

label map
- One of the fallen clouds is still sticking to the north coast. She peels it off with a fingernail.
  Hikari face thinking
  Hikari pose think
Hikari: There's a lady in the north who's written to us. She's ninety, and tomorrow's her birthday, and she'd like to sit in the garden. What do I tell her?
  face anxious
  pose think
  push

choose timed shares
  The truth: it'll rain until noon. -> truth 10 right
  Sunshine, of course! -> sun 5 wrong
  Move the cloud to the sea. -> move 5

label sun
Hikari: Sunshine! ...No. No, wait. You can't promise somebody else the sun, and then not bring an umbrella.
  face troubled_smile
  pose sad
label truth
Hikari: It'll rain until noon. Then it'll stop, because I'm getting up at four to tell it. Put the cake on the window sill so that the garden can see it!
  face smile
  pose greet
jump last
label move
Hikari: Off you go! The fish won't mind. They're wet anyway.
  face bold
  pose greet

label last
sound se_result applause
Director: ...And we're off the air. In thirty years I've never had a weather forecast that ended in applause.
  Hikari face laugh
  Hikari pose cheer
- The telephone rings. It's the north coast. The lady would like to know what time "four" is, because she wants to help.
  Hikari face moved
  Hikari pose glad
result auto
