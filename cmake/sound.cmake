# Synthesises the sounds, except the voices of stories (stories.cmake), in many steps, so that all cores share the work.
file(GLOB synth_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/synth/*.cpp ${CMAKE_SOURCE_DIR}/tools/synth/*.h ${CMAKE_SOURCE_DIR}/tools/shared/Lines.*)
layer(synthesiser HEADERS standard FOLDERS tools/synth USES tools_shared engine)
target_compile_options(synthesiser PRIVATE -O3 -Wno-psabi)
program(synth HEADERS standard SOURCES tools/synth/main.cpp LAYERS synthesiser engine_parts)

# The steps depend on source files, not on the program: that is linked again after each change in the engine.
set(synth_step_sources ${synth_sources})
list(FILTER synth_step_sources EXCLUDE REGEX "/(main|Speech|[A-Za-z]*Voices)\\.")
list(APPEND synth_step_sources ${CMAKE_SOURCE_DIR}/engine/audio/CueSheetFile.cpp ${CMAKE_SOURCE_DIR}/engine/audio/WaveFile.cpp)
macro(sheet name text file)
    step(sheet_${name} "${synth_step_sources}" "$<TARGET_FILE:synth>;${text};${file}" COMMENT "Synthesising ${name}")
endmacro()

# Each downloaded cue sheet is a bundle of its own. Cue sheets that ship with the program go to its content folder.
file(GLOB sheets CONFIGURE_DEPENDS ${content}/sound/sheets/[^.]*.sheet)
foreach(text ${sheets})
    get_filename_component(name ${text} NAME_WE)
    sheet(${name} ${text} ${bundles}/${name}.cue.engine3d/${name}.cue.bytes)
endforeach()
file(GLOB sheets CONFIGURE_DEPENDS ${content}/sound/builtin/[^.]*.sheet)
foreach(text ${sheets})
    get_filename_component(name ${text} NAME_WE)
    sheet(${name} ${text} ${CMAKE_BINARY_DIR}/content/Sonex/${name}.cue)
endforeach()
# The idols' voices outside stories and songs: hundreds of bundles, made in one step. The texts spoken at home come from cmake/rooms.cmake.
set(idol_voices ${content}/sound/voices.txt)
set(written ${generated}/texts/md/homelines.txt)
foreach(name cd/awakened cd/awakening cd/cards cd/gashalines mb/navi md/voices)
    list(APPEND written ${content}/texts/${name}.txt)
endforeach()
set(speech ${content}/sound/speech.txt ${idol_voices} ${content}/server/idols.json)
set(synth ${CMAKE_SOURCE_DIR}/tools/synth)
set(speech_sources ${synth}/Speech.cpp ${synth}/Speech.h ${synth_step_sources})
set(idol_codes ${CMAKE_SOURCE_DIR}/sound/IdolCodes.h)
step(speech "${generated}/texts/md/homelines.txt;${idol_codes};${synth}/IdolVoices.cpp;${speech_sources}"
     "$<TARGET_FILE:synth>;--speech;${speech};${bundles};${written}" COMMENT "Synthesising speech")
# Songs in which each idol has her own voice: those of kind 3.
set(sung_songs)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${content}/server/songs.json)
file(STRINGS ${content}/server/songs.json lines REGEX "\"kind\": 3[,}]")
foreach(line IN LISTS lines)
    string(REGEX REPLACE ".*\"resource_id\": \"([^\"]*)\".*" "\\1" song ${line})
    list(APPEND sung_songs ${song})
endforeach()
list(REMOVE_DUPLICATES sung_songs)
file(GLOB scores CONFIGURE_DEPENDS ${content}/sound/scores/[^.]*.score)
foreach(song ${sung_songs})
    set(score ${content}/sound/scores/${song}.score)
    if(NOT score IN_LIST scores)
        continue()  # tools/names reports what a new song lacks
    endif()
    step(sung_${song} "${idol_codes};${synth}/SongVoices.cpp;${speech_sources}" "$<TARGET_FILE:synth>;--sing;${score};${idol_voices};${bundles}"
         COMMENT "Synthesising the vocals of ${song}")
endforeach()
step(touches "${synth_step_sources}" "$<TARGET_FILE:synth>;--touch;${content}/sound/touch.sheet;${CMAKE_BINARY_DIR}/content/sound/touch"
     COMMENT "Synthesising the sounds of touches")
file(GLOB mixes CONFIGURE_DEPENDS ${content}/sound/builtin/[^.]*.mix)
foreach(text ${mixes})
    get_filename_component(name ${text} NAME_WE)
    step(mix_${name} "${text}" "sh;-c;install -Dm644 \"$1\" \"$2\" && echo \"$2\" >\"$MADE\";copy;${text};${CMAKE_BINARY_DIR}/content/Sonex/${name}.mix"
         COMMENT "Copying the mix ${name}")
endforeach()
maker(sounds)
