title Ten Coins, One Wish
synopsis The fair has come up the harbour on the tide, and it only takes its own money.

scene harbour_fair Shiori Ember Danica
music bgm_inst_festival bgm_inst_festival
wears Shiori sr 1
wears Ember sr 1
wears Danica sr 1
- A big wheel, twenty tents and a smell of burnt sugar. At low tide yesterday, there was only mud.
Danica: I've won a goldfish, and thrown it back! From forty metres! It waved!
  face laugh
  pose cheer
Ember: They fire their own mugs here, in a kiln on a boat. I asked if it isn't dangerous. They said only for the boat.
  face moved
  pose enjoy
Shiori: It's in a book, on page two hundred and six. "When the harbour fair comes, don't pay with silver. Sing, and look into your pocket."
  face thinking
  pose think
P: And then?
shot Shiori
Shiori: Page two hundred and seven is missing. So I sang the first line. And...
  face shy
  pose shy
  push
shot all
- She opens her hand. There lies a warm, heavy coin, with an anchor on it.
  Danica face surprised
  Ember face surprised
Ember: It's still hot. That's good work.
  face smile
  pose glad
Danica: There's a machine behind the tents! It's got a slot and a box, and it says "One wish each". Team! We need more coins!
  face bright
  pose hurry
Shiori: Then we need more songs.
  face smile
  pose greet
result auto
