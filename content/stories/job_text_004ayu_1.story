title A Day Among Flowers
place Flower shop "Glass Roof"
situation The florist has a cold, and forty bouquets to tie
others Florist

scene garden Ayune
music commu_bloom

- The florist can't smell a thing today. Ayune can, which is why she has been sorting the buckets with her eyes closed.
  Ayune eyes close
  Ayune face relieved
Ayune: Freesia. Sweet pea. And this one is... {P}, that's your hair.
  eyes blink
  face surprised
  pose surprised
Florist: She's quicker thad be. With ady dose.
  Ayune face smile
Ayune: This one is for somebody's first day at school. The card says "brave". What does brave smell like, {P}?
  face curious
  pose think

choose
  Like rain on warm stones. -> rain 10
  Like sunflowers. -> sun 10
  Like mint. -> mint 10

label rain
Ayune: Then it needs fern, and something small and white that opens late. Yes. That's very brave.
  face moved
  nod
jump end

label sun
Ayune: One, in the middle, taller than it ought to be. Everybody will see it first. That's the idea of it.
  face bright
  pose enjoy
jump end

label mint
Ayune: You have to touch it to smell it. ...That's a good answer. I'd have needed until noon.
  face smile
  pose relax
jump end

label end
- In the evening forty bouquets stand by the door. It begins to rain on the glass roof, and nobody thinks of going home yet.
  Ayune face moved
  background garden_rain @10
Florist: Take the odes that are left. Add thadk you. Thadk you.
  Ayune face bright
  Ayune pose greet
