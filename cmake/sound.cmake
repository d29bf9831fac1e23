# Synthesises the sounds, except the voices of stories (stories.cmake), in many steps, so that all cores share the work.
layer(synthesiser FAST HEADERS Standard FOLDERS tools/synth)
target_compile_options(synthesiser PRIVATE $<$<CONFIG:Release>:-O3> -Wno-psabi)
tool(synth synthesiser)

# Each cue sheet is a bundle of its own, but for those that ship with the program.
file(GLOB sheets CONFIGURE_DEPENDS ${content}/sound/sheets/[^.]*.sheet)
foreach(text ${sheets})
    get_filename_component(name ${text} NAME_WE)
    step(sheet_${name} COMMAND synth ${text} ${bundles}/${name}.cue.engine3d/${name}.cue.bytes COMMENT "Synthesising ${name}")
endforeach()
step(builtin COMMAND synth --builtin ${content}/sound/builtin ${packed}/Sonex COMMENT "Synthesising what ships with the program")
step(touches COMMAND synth --touch ${content}/sound/touch.sheet ${packed}/sound/touch COMMENT "Synthesising the sounds of touches")

# The idols' voices outside stories and songs: hundreds of bundles, made in one step. The texts spoken at home come from cmake/rooms.cmake.
set(voices ${content}/sound/voices.txt)
set(written ${generated}/texts/md/homelines.txt)
foreach(name cd/awakened cd/awakening cd/cards cd/gashalines mb/navi md/voices)
    list(APPEND written ${content}/texts/${name}.txt)
endforeach()
step(speech COMMAND synth --speech ${content}/sound/speech.txt ${voices} ${content}/server/idols.json ${bundles} ${written}
     DEPENDS ${generated}/texts/md/homelines.txt COMMENT "Synthesising speech")

# Songs of kind 3, in which each idol has her own voice
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${content}/server/songs.json)
file(STRINGS ${content}/server/songs.json sung REGEX "\"kind\": 3[,}]")
list(TRANSFORM sung REPLACE ".*\"resource_id\": \"([^\"]*)\".*" "\\1")
file(GLOB scores CONFIGURE_DEPENDS ${content}/sound/scores/[^.]*.score)
foreach(text ${scores})
    get_filename_component(song ${text} NAME_WE)
    if(song IN_LIST sung)
        step(sung_${song} COMMAND synth --sing ${text} ${voices} ${bundles} COMMENT "Synthesising the vocals of ${song}")
    endif()
endforeach()
