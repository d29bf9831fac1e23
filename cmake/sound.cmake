# Synthesises the sounds, except the voices of stories (stories.cmake), in many steps, so that all cores share the work.
file(GLOB synth_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/synth/*.cpp ${CMAKE_SOURCE_DIR}/tools/synth/*.h ${CMAKE_SOURCE_DIR}/tools/Lines.*)
add_library(linereader STATIC ${CMAKE_SOURCE_DIR}/tools/Lines.cpp)  # other tools get it by linking the synthesiser
target_include_directories(linereader PUBLIC ${CMAKE_SOURCE_DIR})
use_precompiled(linereader standard)
layer(synthesiser HEADERS standard FOLDERS tools/synth USES linereader engine)
target_compile_options(synthesiser PRIVATE -O3 -Wno-psabi)
program(synth HEADERS standard SOURCES ${CMAKE_SOURCE_DIR}/tools/synth/main.cpp LAYERS synthesiser engine_parts)

set(sound_files)
# The steps depend on source files, not on the program: that is linked again after each change in the engine.
set(synth_step_sources ${synth_sources})
list(FILTER synth_step_sources EXCLUDE REGEX "/(main|Speech|StoryVoices|SongVoices)\\.")
list(APPEND synth_step_sources ${CMAKE_SOURCE_DIR}/engine/audio/CueSheetFile.cpp ${CMAKE_SOURCE_DIR}/engine/audio/WaveFile.cpp)
set(run_synth env GLIBC_TUNABLES=glibc.malloc.hugetlb=1 $<TARGET_FILE:synth>)  # like in_large_pages (CMakeLists.txt), but without the malloc thresholds, which synth sets itself
function(sheet text file)
    get_filename_component(name ${text} NAME_WE)
    set(deps ${CMAKE_BINARY_DIR}/sound/${name}.d)
    add_custom_command(OUTPUT ${file} COMMAND ${run_synth} ${text} ${file} ${deps}
                       DEPENDS ${text} ${synth_step_sources} DEPFILE ${deps} COMMENT "Synthesising ${name}" VERBATIM)
    set(sound_files ${sound_files} ${file} PARENT_SCOPE)
endfunction()
file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/sound)

# Each downloaded cue sheet is a bundle of its own. Cue sheets that ship with the program go to its content folder.
file(GLOB sheets CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/sound/sheets/[^.]*.sheet)
foreach(text ${sheets})
    get_filename_component(name ${text} NAME_WE)
    sheet(${text} ${CMAKE_BINARY_DIR}/generated/Bundles/${name}.cue.engine3d/${name}.cue.bytes)
endforeach()
file(GLOB sheets CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/sound/builtin/[^.]*.sheet)
foreach(text ${sheets})
    get_filename_component(name ${text} NAME_WE)
    sheet(${text} ${CMAKE_BINARY_DIR}/content/Sonex/${name}.cue)
endforeach()
# The idols' voices outside stories and songs: hundreds of bundles, made in one step. The texts spoken at home come from cmake/rooms.cmake.
set(idol_voices ${CMAKE_SOURCE_DIR}/content/sound/voices.txt)
set(written ${CMAKE_BINARY_DIR}/generated/texts/md/homelines.txt)
foreach(name cd/awakened cd/awakening cd/cards cd/gashalines mb/navi md/voices)
    list(APPEND written ${CMAKE_SOURCE_DIR}/content/texts/${name}.txt)
endforeach()
add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/sound/speech VERBATIM COMMENT "Synthesising speech"
                   DEPENDS ${CMAKE_SOURCE_DIR}/content/sound/speech.txt ${idol_voices} ${CMAKE_SOURCE_DIR}/content/server/idols.json
                           ${CMAKE_SOURCE_DIR}/sound/IdolCodes.h ${CMAKE_SOURCE_DIR}/tools/synth/Speech.cpp ${CMAKE_SOURCE_DIR}/tools/synth/StoryVoices.cpp
                           ${written} ${synth_step_sources}
                   COMMAND ${run_synth} --speech ${CMAKE_SOURCE_DIR}/content/sound/speech.txt ${idol_voices}
                           ${CMAKE_SOURCE_DIR}/content/server/idols.json ${CMAKE_BINARY_DIR}/generated/Bundles ${written}
                   COMMAND touch ${CMAKE_BINARY_DIR}/sound/speech)
list(APPEND sound_files ${CMAKE_BINARY_DIR}/sound/speech)
# Songs in which each idol has her own voice: those of kind 3.
set(sung_songs)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/server/songs.json)
file(STRINGS ${CMAKE_SOURCE_DIR}/content/server/songs.json lines REGEX "\"kind\": 3[,}]")
foreach(line IN LISTS lines)
    string(REGEX REPLACE ".*\"resource_id\": \"([^\"]*)\".*" "\\1" song ${line})
    list(APPEND sung_songs ${song})
endforeach()
list(REMOVE_DUPLICATES sung_songs)
file(GLOB scores CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/sound/scores/[^.]*.score)
foreach(song ${sung_songs})
    set(score ${CMAKE_SOURCE_DIR}/content/sound/scores/${song}.score)
    if(NOT score IN_LIST scores)
        continue()  # tools/names reports what a new song lacks
    endif()
    add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/sound/sung_${song} VERBATIM COMMENT "Synthesising the vocals of ${song}"
                       DEPENDS ${score} ${idol_voices} ${CMAKE_SOURCE_DIR}/tools/synth/SongVoices.cpp ${CMAKE_SOURCE_DIR}/tools/synth/Speech.cpp ${synth_step_sources}
                       COMMAND ${run_synth} --sing ${score} ${idol_voices} ${CMAKE_BINARY_DIR}/generated/Bundles
                       COMMAND touch ${CMAKE_BINARY_DIR}/sound/sung_${song})
    list(APPEND sound_files ${CMAKE_BINARY_DIR}/sound/sung_${song})
endforeach()
set(touches)
foreach(name rhy_tap_v01_t03 rhy_tap_v02_t03 rhy_tap_v03_t01 RHY_TAP_010 air_tap_v01_t02 app_flick_v01_t04)
    list(APPEND touches ${CMAKE_BINARY_DIR}/content/sound/touch/${name}.flac)
endforeach()
add_custom_command(OUTPUT ${touches} DEPENDS ${CMAKE_SOURCE_DIR}/content/sound/touch.sheet ${synth_step_sources} VERBATIM
                   COMMAND ${run_synth} --touch ${CMAKE_SOURCE_DIR}/content/sound/touch.sheet ${CMAKE_BINARY_DIR}/content/sound/touch)
list(APPEND sound_files ${touches})
file(GLOB mixes CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/sound/builtin/[^.]*.mix)
foreach(text ${mixes})
    get_filename_component(name ${text} NAME)
    add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/content/Sonex/${name} DEPENDS ${text}
                       COMMAND ${CMAKE_COMMAND} -E copy ${text} ${CMAKE_BINARY_DIR}/content/Sonex/${name} VERBATIM)
    list(APPEND sound_files ${CMAKE_BINARY_DIR}/content/Sonex/${name})
endforeach()
add_custom_target(sounds ALL DEPENDS ${sound_files})
set_property(GLOBAL APPEND PROPERTY CONTENT_MAKERS sounds)
