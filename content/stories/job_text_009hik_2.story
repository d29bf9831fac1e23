title Flyers at the Station
place Somewhere on the way to work
situation Two hundred flyers, and a wind that can read
others Street Sweeper

scene outdoors Hikari
music commu_day

- There were two hundred flyers in the box. Then the wind opened it, because it wanted to know what was on.
  Hikari face shocked
Hikari: Come back! You haven't been handed out yet!
  face shocked
  pose hurry
Street Sweeper: I've been at this for thirty years, miss. You can't run after paper. You've got to know where it wants to go.
  Hikari face curious

choose
  Where does it want to go? -> where 10
  Run after it anyway. -> run 10
  Wave goodbye to it. -> wave 10

label where
Street Sweeper: To people. It's lonely stuff.
  Hikari face moved
jump end
label run
- She catches seven. Seven people who've never run before run with her, and each of them keeps one.
  Hikari face laugh
  Hikari pose cheer
jump end
label wave
Hikari: Have a good trip! Saturday at eight! Tell everybody!
  face bright
  pose greet

label end
- In the evening one is sticking to the town hall clock. It's still there on Saturday, pointing at eight.
  Hikari face surprised
Hikari: The wind's coming too, {P}! I'm keeping it a seat by the window!
  face bright
  pose cheer glad
