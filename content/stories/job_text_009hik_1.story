title Flyers at the Station
place In front of the station
situation Two hundred flyers, one rush hour
others Commuter, Stationmaster

scene street_day Hikari
music commu_day

- Ten past seven. Hikari has been awake for three hours, and it shows: she has already handed a flyer to the same pigeon twice.
  Hikari face bright
Hikari: Good morning! Concert on Saturday! Good morning! ...{P}, they all look at their shoes.
  face troubled_smile
  pose greet
Commuter: Sorry, I'm late.
  Hikari face sad
  Hikari pose idle
Hikari: So are the flyers! They've been waiting since yesterday!
  face displeased
  pose pout
P: Perhaps we shouldn't say it louder. Perhaps we should say it differently.
  Hikari face curious

choose
  Fold them into paper planes. -> planes 10
  Wish everybody a good day first. -> wish 10
  Stand next to the coffee stall. -> coffee 10

label planes
- The first one lands in a briefcase, the second in a hat. By the tenth, people are ducking on purpose, and laughing.
  Hikari face laugh
  Hikari pose cheer
jump end

label wish
Hikari: Have a good day! No, really, have one! I've tried it out this morning, it's excellent!
  face bright
  pose enjoy
- A man stops. Then he turns round and asks for two.
  Hikari face moved
jump end

label coffee
- Anybody with a cup in one hand has the other one free. Hikari calls this "science".
  Hikari face bold
  Hikari pose own
jump end

label end
Stationmaster: Two hundred, you said? There isn't one on my floor. I've been here for thirty years, and there is always one on my floor.
  Hikari face surprised
Hikari: Did you hear that, {P}? They took us home with them!
  face moved
  pose cheer glad
