title The Harbour Fair
place Old harbour, pier 3
situation The stage is on the boat. The boat has left.
others Captain, Fisherwoman

scene harbour_day Calira
music commu_day

- Three hundred people stand on the pier and look at the stage, which is about a hundred metres out and getting smaller.
  Calira face surprised
Captain: I was told at four!
  Calira face troubled_smile
Fisherwoman: It was four when you left! It's been four for an hour, that clock's broken!
  Calira face smile
Calira: A hundred metres. Three minutes. I could hold my breath for that, but I think they'd rather see me.
  face thinking
  pose think

choose
  Swim. I'll bring the dress by boat. -> swim 10
  Sing from here. Let them turn round. -> sing 10
  Ask the fishing boats for a bridge. -> bridge 10

label swim
sound se_result applause
- She dives without a splash. When she climbs on board, the applause is already there and waiting.
  Calira face bright
  Calira pose cheer
jump end

label sing
- She sings from a crate of mackerel. The gulls join in for the refrain, nearly in time.
  Calira face smile
  Calira pose enjoy
jump end

label bridge
- Sixteen boats, bow to stern. Calira walks across them as if the harbour had been built for it.
  Calira face bold
  Calira pose greet
jump end

label end
Fisherwoman: My grandmother says the fair has never been better, and she's seen the one with the whale.
  Calira face moved
Calira: I'd like to come back next year. On time, and still by sea.
  face smile
  nod
