title Return Ticket
synopsis Mirea took three trains to get here. The way back is still in her purse.
others Conductor

scene lobby Mirea
music commu_dusk

- Mirea has turned out her purse on the ticket counter. Two hairpins, a pebble, a strawberry sweet, and a piece of green cardboard.
  Mirea face troubled_smile
Mirea: {P}? What time is it? I mean, exactly?
  face anxious
  pose hurry
P: Ten past six.
Mirea: Then it's got five hours and fifty minutes left.
  face sad
  pose sad
- It's a railway ticket. "Three changes. Return. Valid until midnight today."
  Mirea face shy
Mirea: When I left, my mother said: "Take one for both ways, then you're not so far off." I've carried it about with me every day. It's gone quite soft.
  face shy
  pose shy

choose
  Would you like to go? -> go 10
  I'll come to the station with you. -> station 20 right
  You could sell it. -> sell 0 wrong

label sell
Mirea: Who to? It only goes to my bedroom.
  face surprised
  refuse
jump walk
label go
- She thinks about it properly. You can see her get out at each stop and look around.
  Mirea face thinking
Mirea: ...I'd only stand there and hum what we're rehearsing.
  face smile
  refuse
jump walk
label station
Mirea: You don't mind? It's not a very big thing. It's only a very long one.
  face moved
  nod

label walk
scene station Mirea
music commu_night
- It's ten past eight. The last train to the north stands there with its doors open. It looks at you.
  Mirea face anxious
Conductor: Are you getting in, miss?
  Mirea face surprised
  Mirea pose surprised
Mirea: No. I've come to... I'd like to not use this, please.
  face serious
  pose serious
- He takes the ticket, turns it over, and gets out his pliers. But he doesn't punch a hole. He looks for a place first.
  Mirea face curious
Conductor: Where do you live now?
- She doesn't look at him. She looks at you, and then at a lit window above the market, behind which somebody's counting.
  Mirea face moved
Mirea: Over there.
  face moved
  push
- Click. It's a very small star. The doors close, and the train goes without her, as it does every night.
  background station_empty @90
  Mirea face smile
Mirea: Now it's only good for one way, {P}.
  face smile
  pose glad
P: Which one?
Mirea: The way I came.
  face bright
  pose greet
result auto
