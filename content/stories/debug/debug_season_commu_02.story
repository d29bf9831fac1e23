title Wide and high
synopsis For developers: two pictures side by side, and one above the other.

scene street
- Two pictures side by side.
  actor_p2d_bg bg2d_harbour bg2d_road off on on
  actor_visible_2dbg off
  actor_domove_p2dbg 640 0 linear
- From the first one to the second one.
  actor_domove_p2dbg -640 0 easeInOutSine @0-150
- Larger.
  actor_doscale_p2dbg 1.2 1.2 easeInOutSine @0-40
- Two pictures one above the other.
  actor_visible_p2dbg off
  actor_vp2d_bg bg2d_roof bg2d_street off on on
  actor_domove_vp2dbg 0 360 linear
  actor_doscale_vp2dbg 1 1 linear
- From below to above.
  actor_domove_vp2dbg 0 -360 easeInOutSine @0-150
- One picture again.
  actor_visible_vp2dbg off
  actor_visible_2dbg on
