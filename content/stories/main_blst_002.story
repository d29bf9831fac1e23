title Dorote's Blog: P.S.
synopsis Dorote types with two fingers, and the answers come by post.

scene studio Dorote
music commu_day

- "Dear Internet. Thank you for having me. I hope that you and yours are well."
  Dorote face serious
Dorote: I've been told that a blog has no envelope. I've put one beside the screen, for the look of it.
  face shy
  pose think
Dorote: "P.S. The postman has hung up his letter at home. Over the sofa. P.P.S. The sofa isn't sure what to make of it."
  face smile
- First comment, from Rinko: "You don't have to sign each sentence."
  Dorote face surprised
Dorote: But how will it know that it's over?
  face troubled_smile
  pose think
P: What does the second one say?
Dorote: That's the odd thing. There is no second one. It came this morning. With a stamp.
  face moved
  pose glad
- She shows you a postcard. It says, in careful capitals: "READ YOUR BLOG. VERY DRY IN HERE. THANK YOU. P."
  Dorote face moved
  push
Dorote: Now I must answer, of course. And he'll have to bring it to himself. {P}... this could go on for years.
  face bright
  pose cheer glad
result auto
