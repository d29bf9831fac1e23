title The Contract Has Flown
synopsis Has anybody seen an important piece of paper? About this size, with a beak?

scene office Chiyo
music commu_comic

P: Chiyo, there was a contract on my desk. For the great hall. Four pages, signed, very important.
  Chiyo face curious
Chiyo: White?
  face curious
P: White.
Chiyo: Good paper? A bit stiff? Makes a lovely noise when you run your thumbnail over it?
  face anxious
  pose think
P: Chiyo.
  Chiyo face shocked
  Chiyo pose surprised
Chiyo: It was just lying there. Flat. I only wanted to cheer it up!
  face shocked

scene hall_cranes Chiyo
music commu_tense
- From the ceiling of the hall hang one thousand cranes. Nine hundred and ninety-six of them are made of coloured paper. The other four have clauses.
  Chiyo face troubled_smile
Chiyo: There's a white one. And there. And... oh dear. I went through a white phase in March.
  face troubled_smile
  pose hurry
- In each of the cranes there's a word from somebody in the audience. Nobody's allowed to read those. So each white one has to be opened by somebody who's looking the other way.
  Chiyo face serious

choose
  Fetch the long ladder. -> ladder 10
  Clap your hands. -> clap 15
  Ask which of them looks legal. -> legal 20 right

label ladder
- You fetch the long ladder. Chiyo's already at the top of it. She went up the curtain.
  Chiyo face bold
  Chiyo pose start
jump found
label clap
- All one thousand of them swing a little. Four swing more slowly, as if they had to check something first.
  Chiyo face surprised
jump found
label legal
Chiyo: That one! He's been frowning since Thursday. I thought it was his fold.
  face laugh
  pose own

label found
- Page two comes down first. Then page four, and then page one, which she'd given particularly long legs.
  Chiyo face bright
Chiyo: And the third one's over the royal box, because he's shy. Come here, you. It's only for a moment.
  face smile
  pose greet

wipe lobby Chiyo
music commu_tense
others Director
- Ten minutes later. The director of the great hall is already standing in the lobby. He's got a fountain pen, and no sense of humour.
  Chiyo face anxious
Chiyo: I've ironed them. With my behind. You can hardly see it!
  face shy
  pose shy
- He holds the pages up to the light. You could play noughts and crosses on them. He runs his finger along one of the folds. Then along the next one.
  Chiyo face serious
Director: What... was this?
  Chiyo face anxious

choose timed
  A mistake. We're very sorry. -> sorry 5
  A crane. -> crane 20 right
  It came like that. -> came 0 wrong

label came
Director: From my own office?
  Chiyo face anxious
Chiyo: From a tree, originally.
  face troubled_smile
jump end
label sorry
Chiyo: It wasn't a mistake! It was a crane!
  face displeased
  pose pout
jump end
label crane
Chiyo: A very good one. He could nearly have flown.
  face bold
  pose cheer

label end
- The director puts the cap back on his pen. He makes sure that nobody from his office has come along.
  Chiyo face curious
Director: I could only ever do the boat.
music commu_heart
  Chiyo face surprised
- They sit down on the stairs. It takes them half an hour, because he wants to do the beak by himself.
  Chiyo face bright
  Chiyo sit relax
Chiyo: Wing down, neck up, and a little beak, beak, beak... there. Now blow in here, from below. Carefully. He's never had any air before.
  face bright
  push
- So there's no contract for the great hall. There's only a white crane in a glass case, in the director's office, with two signatures on its left wing. It's valid. The lawyers have checked.
  Chiyo face laugh
  Chiyo pose cheer glad
result auto
