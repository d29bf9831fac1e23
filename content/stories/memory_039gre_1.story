title Four Minutes
synopsis Greta has never been late. It is now 19:01.

scene theatre_night Hikari Selka
music commu_comic

- 18:59. In front of the theatre. In one minute Greta will come round the corner. People here set their watches by it.
  Hikari face bright
  Selka face smile
Selka: Fifty-eight, fifty-nine, and...
  face bright
  pose start
- 19:00. The corner's empty.
  Selka face shocked
  Hikari face surprised
Hikari: Perhaps it's the corner that's early?
  face thinking
- 19:01. The old gentleman from number six shakes his watch. The tram driver shakes his tram. Somewhere a cuckoo comes out, sees nobody, and goes back in.
  Selka face anxious
  Hikari face anxious
Selka: She's been on time one thousand, one hundred and six times! It'll never be an even number again!
  face crying
  pose hurry

choose
  Go and look for her. -> look 15
  Wait. -> wait 20 right
  Ring the police. -> police 5

label police
P: Hello? I'd like to report a missing person. For one minute. ...Hello?
  Selka face troubled_smile
label look
- You run as far as the corner. You look everywhere but behind the advertising pillar. Nobody ever looks there.
  Selka face anxious
  Hikari face anxious
label wait
scene theatre_night Hikari Selka
music commu_tense
- 19:02. Nobody's talking any more. Somebody's fetched a blanket, without quite knowing what for.
  Hikari face sad
  Selka face anxious
- 19:03. Bretta's come out, with a torch. Noemi's got soup. Tovane is awake. That's how bad it is.
  Hikari face anxious
  Selka face sad
- 19:04.
  Hikari face shocked
  Selka face shocked
  Hikari pose surprised
cast Greta
Greta: Good evening. I'm four minutes late.
  face smile
  walk IN_RIGHT
music commu_comic
- What happens next can't be described in the right order. There's a lot of hugging in it. The soup doesn't survive.
  Greta face surprised
  Greta blush 1
P: Where WERE you?
Greta: Behind the advertising pillar.
  face shy

scene workshop_night Greta
  Greta sit relax
music commu_dusk
- Later, in her workshop. Two dozen clocks are going, and all of them agree. She's sitting among them, and has still got Noemi's scarf on, and Hikari's, and the blanket.
  Greta face relieved
Greta: I was there at 18:51. I always am. Then I stand behind the pillar until it's time.
  face shy
  pose relax
P: And today?
Greta: I'd been mending the station clock. The stationmaster said: "We only ever notice her when she's wrong."
  face thinking
  pose think
  push
Greta: So I thought that I could try that. I'd given you a minute. I thought that you'd go in, and begin. It would only have been sensible.
  face troubled_smile
- A cuckoo looks out. She shakes her head at it. It goes in again.
  Greta face smile
shot all
Greta: And then you just went on standing there. All of you. I saw it through the gap. I couldn't come out, because I was... something was wrong with my eyes. It took three minutes.
  face moved
  push

choose
  Never do that again. -> never
  We'd have waited till midnight. -> midnight

label never
Greta: No. It was extremely inaccurate. ...It was lovely.
  face bright
jump end
label midnight
Greta: That's four hours, fifty-six minutes.
  face shocked
P: About that.
Greta: "About." That's the nicest word that anybody's ever said to me.
  face moved
  blush 1

label end
music commu_heart
- Among the clocks in her workshop there's one now that's always four minutes slow. Customers keep pointing it out to her.
  Greta face smile
Greta: I know. That one isn't for the time.
  face wink_right
  pose own
result auto
