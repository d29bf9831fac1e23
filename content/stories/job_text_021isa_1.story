title Flyers at the Station
place Along the night express
situation Two hundred flyers, and they're all meant for one train
others Passenger

scene station_empty Isaura
music commu_comic

- The printer's made a mistake. The flyers are for the people on the night express. The night express doesn't stop here.
  Isaura face curious
Isaura: But it slows down a bit! At the bend. How long's the platform, {P}?
  face bold
  pose start
P: Three hundred metres. Isaura, no.
  Isaura face laugh

choose
  Run along with her. -> run 10
  Ring a bell. -> bell 10
  Hold up a large sign. -> sign 10

label run
- You manage as far as the second bench. She manages eight carriages. In the last one somebody gives her a sandwich.
  Isaura face bright
  Isaura pose cheer
jump end
label bell
- All the windows go down at once. One hundred and twelve heads, one hundred and twelve hands. It's the longest handshake in the history of the railway.
  Isaura face laugh
  Isaura pose enjoy
jump end
label sign
- It says: "WOULD YOU LIKE A FLYER?" By the time the train's past, she's got the answers. Nine of them were "yes, please", and one was "marry me".
  Isaura face surprised
  Isaura blush 1

label end
Passenger: Excuse me! You've dropped one!
  Isaura face curious
Isaura: That's yours! I had one left over. Have a good journey!
  face bright
  pose glad
- The express has been stopping at our station ever since. The driver says it's because of the bend.
  Isaura face relieved
