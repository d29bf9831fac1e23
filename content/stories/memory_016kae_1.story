title The Empty Page
synopsis Kaede keeps each day as a leaf. One is missing.

scene autumn Kaede
music commu_bloom

- Kaede has a book that closes with a belt. There's a leaf on each page, and below it, in very small letters, what it was for.
  Kaede face smile
  Kaede hold book on
Kaede: This is the day when I missed the bus, and the next one had a dog in it. And this one's from the pier. It's got ice cream on it.
  face smile
- You turn the pages. Maple, birch, a parking ticket, "there weren't any trees". Then there's one with nothing on it at all.
  Kaede face surprised
Kaede: Oh! Please go on. That one's only... stuck.
  face shy
  hold book off
  pose shy

choose
  Turn the page for her. -> turn 15
  Ask what day it was. -> ask 20 right
  Stick a leaf on it. -> stick 5

label stick
- You find one on the path. She looks at it, and at the page, and gives it back to you with both hands.
  Kaede face troubled_smile
Kaede: It's very pretty. But it wasn't there.
  face troubled_smile
  refuse
jump tell
label turn
- "Tuesday. Somebody turned the page for me." She writes that down later, under a very small clover.
  Kaede face moved
jump tell
label ask
- Nobody's asked her that before. She'd already prepared a bow, in case.
  Kaede face surprised

label tell
Kaede: It was an audition. I'd practised for a year. They called my name, and my knees shook so loudly that I couldn't hear the piano.
  face sad
  pose sad
Kaede: So I bowed. And then I left. They thought it was the end of the song.
  face sad
  push
Kaede: You should keep the days you were there for. I wasn't there for that one.
  face troubled_smile
- It's late in the year. The trees in the park have given up everything that they had. On the very last one, at the very top, there's still one leaf, and it's shaking.
  Kaede face surprised
  Kaede look 30 50

choose
  It looks like somebody I know. -> know agree
label know
music commu_heart
- She looks up at it for a long time. The wind pulls. It trembles with its whole body, and doesn't let go.
  Kaede face moved
Kaede: It's been shaking the whole time. And it's the only one that's still there.
  face moved
  push
- And then, as if it had only waited to be asked, it comes down. It turns round three times, and lands in front of her shoes. You could swear it bows.
  background autumn_bare @20
  Kaede face surprised
  Kaede pose surprised
- Kaede bows as well. She takes the book, and a pencil, and writes something under the empty page.
  Kaede face smile
  Kaede hold book on
Kaede: "The day my knees shook. They're good knees. They held."
  face smile
result auto
