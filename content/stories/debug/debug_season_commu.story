title What can happen in a cut
synopsis For developers: each kind of actor once, told by the line that stands there.
wears Mirea pr 1
wears Mirea ex 1

scene street Mirea Tovane
actor_load_cuesheet memory_002tov_1
actor_load_cvault memory_002tov_1
music commu_day

- A face, a pose, a blush, a look aside.
  Mirea face bright
  Mirea pose greet
  Mirea blush 2
  Mirea look 80 0
  Tovane gaze camera
- Closed eyes, an open mouth.
  Mirea eyes close
  Tovane mouth Open
- A nod and a refusal.
  Mirea eyes blink
  Tovane mouth Close
  Tovane gaze default
  Mirea nod
  Tovane refuse
- An action, and the pose that it leads to.
  Mirea pose cheer glad
  Tovane pose scold angry
- Her own gesture, and turning to somebody by degrees.
  Mirea pose gesture
  Tovane actor_chara_dorotate 0 60 0 easeInOutSine relative @0-40
- Another dress.
  Mirea wears 2
- Something in her hand.
  Mirea hold cup on
- Nothing in her hand, and the first dress.
  Mirea hold cup off
  Mirea wears 1
- No shadow, hair at rest.
  Mirea actor_visible_shadow off
  Mirea actor_reset_sway
- She walks out.
  Tovane walk OUT_RIGHT
- She runs in again.
  Tovane walk RUN_IN_RIGHT
- Moved by hand: a step ahead, half turned.
  Tovane actor_set_position -0.3 0 0.5
  Tovane actor_set_rotation 0 40 0
- On another layer she lies before the rest.
  Tovane actor_idol_layer layer10

scene street Mirea
- One who stands.
- One who sits.
  Mirea sit think
- As another one sits, and she stands again.
  Mirea stand solo_sit
  camera solo_sit
- A face in the window, for who can't be seen.
  symbol odo 001
- A line without a voice comes next, slowly typed.
actor_text_nv null adv_broken_title @0-150
- Somebody else's voice, and her lips.
  Mirea actor_lip_cvault memory_002tov_1_3 @0-120
  actor_sound voice play memory_002tov_1 memory_002tov_1_3
- Another line, and lips that only hear it.
  Mirea actor_voice_mouth @0-120
  actor_sound voice play memory_002tov_1 memory_002tov_1_21
cast Chiyo
- She hears it, too, and keeps her mouth closed: she mumbles.
  Chiyo show
  Chiyo actor_voice_mouth @0-120
  actor_sound voice play memory_002tov_1 memory_002tov_1_21
cast Mirea
- The page of the loading, for a moment.
  Mirea show
  actor_disp_loading on @20-21
  actor_disp_loading off @90-91

- The camera: placed, turned, moved.
  actor_camera_set_position 0.4 1.3 2.6
- Placed by its angle.
  actor_camera_set_rotation 0 188 0
- Placed by what it looks at.
  actor_camera_set_position_lookat 0 1.4 1.8 0 1.4 0
- Turned evenly.
  actor_camera_dorotate 4 184 0 fast @0-50
- Turned with an ease.
  actor_camera_dorotate_v2 0 180 0 easeInOutSine fast @0-50
- Moved away, looking on.
  actor_camera_domove 0.6 0 1 easeInOutSine relative camera @0-50

- The background: larger, shifted, far away, on its layer.
  actor_doscale_2dbg 1.3 1.3 easeInOutSine @0-40
  actor_domove_2dbg 80 0 easeInOutSine @0-40
  actor_distance_2dbg 40
  actor_2dbg_layer Default
- In the world, and back before the camera.
  actor_chmode_2dbg world @0-30
  actor_chmode_2dbg camera @40-50
- Gone: the colour behind it.
  actor_visible_2dbg off
  actor_camera_background_color 120 200 170
- A shaken camera.
  actor_visible_2dbg on
  actor_doscale_2dbg 1 1 linear
  actor_domove_2dbg 0 0 linear
  shake camera 0.04 12
- A shaken window.
  shake mw 12 12
- A shaken background.
  shake bg2d 12 12
- White, and back.
  fade white_fadeout_ex_ui @0-30
  fade white_fadein_ex_ui @40-70

- Snow.
  particles snow 0 2 -1.1
- More of it, faster, moved aside and tilted.
  actor_test_particle snow 90 2
  actor_domove_particle snow 1 2 0 easeInOutSine @0-60
  actor_dorotate_particle snow 0 0 30 easeInOutSine @0-60
- No more snow.
  clear snow
  actor_debugprint here
  wait @0-70

- A flat idol, as small stories once had them.
  Mirea actor_job_2dstand on
- The place by which jobs are told.
  Mirea actor_job_2dstand off
  actor_show_job_title adv_btn_00 adv_btn_01
wipe entrance Mirea
- Behind a curtain: the entrance, whose doors open.
  doors
- That was all.
