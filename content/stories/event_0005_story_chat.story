title High Tide
scene harbour_fair Shiori
Shiori: {P}, the fair is here! It's in my book! Please come and look!
  face bright
  pose greet
