title Questioning a Witness
synopsis Wynne is writing about her dress. It's refusing to give evidence.

scene library Wynne
wears Wynne ss 1
music commu_tense

Wynne: For the record. The time is nineteen hours and four minutes. Present: myself, {P}, and the dress.
  face serious
  pose serious
P: You're wearing it.
Wynne: So that it doesn't run away. Question one. Where were you on the evening of the third, between eight and ten?
  face serious
- The dress rustles.
  Wynne face thinking
Wynne: "On the stage." That's what they all say. Why is there a thread missing at the left sleeve? Why is there a petal in the lining? And who, I ask you, sewed a pocket into the hem, where nobody would ever look?
  face bold
  pose own

choose
  What's in the pocket? -> pocket
  No further questions. -> none

label none
Wynne: I've got eight more! One of them's a trick question.
  face displeased
label pocket
music commu_heart
- She turns up the hem. The pocket's as big as a stamp. In it there's a scrap of paper, rolled up very tightly, and the handwriting's older than the theatre's roof.
  Wynne face surprised
Wynne: "To whoever wears it next: on the third step it pulls a bit to the left. Let it. It knows the way."
  face moved
  push
- She reads it twice. Then she gets out a pencil, and looks for a place to write below it.
  Wynne face smile
P: And the blog?
Wynne: "The witness remains silent. I've decided to believe it."
  face wink_right
  pose relax
result auto
