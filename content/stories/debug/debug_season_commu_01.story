title All rows of the walk
synopsis For developers: what stories can do between their cuts.

actor_autofadein_off
scene park Mirea
music commu_day
ambience ambi_bg2d_sea sea
- The screen was there at once, and so was the sea.
row stop_ambient_sonex
sound se_system adv_correct
row stop_se_sonex
row stop_bgm_sonex
- Quiet.
row show_title | A title in between
row wait_title_showoff
row fade_screen | 0.5 | true | true
row fade_screen | 0.5 | true | false
row camera_fade_out | 0.5
row camera_fade_in | 0.5
row message_window | false
- The window was away for a moment.
row puts | nobody | Put there at once. Tap.
row wait_next
row text | Mirea | Written on, | null | 0 | 1
row newline
row text | Mirea | and on. | null | 0 | 1
row create_character | 002tov | guest | layer1 | 0.5 | 0 | 0 | 0
- Somebody was made in between.
row set_position | guest | -0.5 | 0 | 0
row set_rotation | guest | 0 | 30 | 0
row set_transform | Character | guest | 0.5 | 0 | 0.2 | 0 | 0 | 0
- She has been moved about.
row trigger_animrig | guest | none
row set_active_child | Character | guest | false
- And she's gone.
row camera_transform | ADV | mainCamera | 0 | 1.4 | 2 | 0 | 180 | 0
- The camera stands nearer.
choose
  One way. -> lot notice
label lot
chance left right
label left
- By lot: left.
jump two
label right
- By lot: right.
label two
choose
  Again? -> two
  Go on. -> three
label three
choose timed shares shuffled
  Right. -> end 10 right
  Wrong. -> end 5 wrong
  Neither. -> end
label end
result auto
