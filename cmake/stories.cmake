# Makes scenarios, texts and voices from the stories in content/stories, and pictures from content/backgrounds.
layer(storymaker HEADERS standard FOLDERS tools/stories USES engine)
add_library(scenariodata OBJECT ${CMAKE_SOURCE_DIR}/story/engine/ScenarioData.cpp ${CMAKE_SOURCE_DIR}/story/engine/StoryLists.cpp)  # for programs that don't link the game
target_include_directories(scenariodata PUBLIC ${CMAKE_SOURCE_DIR})
target_link_libraries(scenariodata PUBLIC engine)
use_precompiled(scenariodata standard)
program(stories HEADERS standard SOURCES ${CMAKE_SOURCE_DIR}/tools/stories/main.cpp LAYERS storymaker scenariodata engine)

set(story_sources ${CMAKE_SOURCE_DIR}/tools/stories/Story.cpp ${CMAKE_SOURCE_DIR}/tools/stories/Staging.cpp
                  ${CMAKE_SOURCE_DIR}/tools/stories/Lists.cpp ${CMAKE_SOURCE_DIR}/tools/stories/main.cpp
                  ${CMAKE_SOURCE_DIR}/story/engine/ScenarioData.cpp ${CMAKE_SOURCE_DIR}/story/engine/StoryLists.cpp)
set(idols ${CMAKE_SOURCE_DIR}/content/server/idols.json)
set(stage ${CMAKE_SOURCE_DIR}/content/Bundles/commu_params.engine3d)
set(bundles ${CMAKE_BINARY_DIR}/generated/Bundles)
file(GLOB stories CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/stories/[^.]*.story)
file(GLOB mute_stories CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/stories/debug/[^.]*.story)
file(GLOB places CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/backgrounds/[^.]*.svg)  # the developers' list of places is made from them
# Voices are made from a story's lines, which change less often than the story. All job texts of an idol share a cue sheet.
set(story_lines)
set(voice_sheets)
set(voice_files)
foreach(text ${stories})
    get_filename_component(name ${text} NAME_WE)
    set(lines ${CMAKE_BINARY_DIR}/told/${name}.txt)
    list(APPEND story_lines ${lines})
    string(REGEX REPLACE "^(job_text_[^_]+)_.*" "\\1" sheet ${name})
    list(APPEND voice_sheets ${sheet})
    list(APPEND ${sheet}_lines ${lines})
endforeach()
# One step makes all stories: starting the program takes longer than making a hundred. When a step fails, ninja prints its command
# and all its outputs. To keep the error visible, the names are passed in a file, and the lines are outputs of another step.
set(told ${CMAKE_BINARY_DIR}/told/all)
list(JOIN stories "\n" story_list)
list(JOIN mute_stories "\n" mute_list)
file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/stories.txt CONTENT "${story_list}\n${mute_list}" @ONLY)
add_custom_command(OUTPUT ${told} VERBATIM COMMENT "Compiling the stories"
                   COMMAND $<TARGET_FILE:stories> ${CMAKE_SOURCE_DIR}/content ${CMAKE_BINARY_DIR}/generated ${CMAKE_BINARY_DIR}/content/Commu/Config ${CMAKE_BINARY_DIR}/told ${CMAKE_BINARY_DIR}/stories.txt
                   COMMAND touch ${told}
                   DEPENDS ${CMAKE_BINARY_DIR}/stories.txt ${stories} ${mute_stories} ${places} ${idols} ${CMAKE_SOURCE_DIR}/content/localdata/md/backgrounds.txt ${stage}/commu_preset_transform.json ${CMAKE_SOURCE_DIR}/content/Bundles/chara_soul.engine3d/chara_soul.json ${story_sources})
add_custom_command(OUTPUT ${story_lines} DEPENDS ${told} COMMAND ${CMAKE_COMMAND} -E true COMMENT "Listing the lines to speak")
list(REMOVE_DUPLICATES voice_sheets)
foreach(sheet ${voice_sheets})
    set(voices ${bundles}/${sheet}.cue.engine3d/${sheet}.cue.bytes)
    add_custom_command(OUTPUT ${voices} COMMAND ${run_synth} --story ${sheet} ${idol_voices} ${bundles} ${${sheet}_lines}
                       DEPENDS ${${sheet}_lines} ${idol_voices} ${CMAKE_SOURCE_DIR}/tools/synth/Speech.cpp ${CMAKE_SOURCE_DIR}/tools/synth/StoryVoices.cpp ${synth_step_sources} COMMENT "Synthesising the voices of ${sheet}" VERBATIM)
    list(APPEND voice_files ${voices})
endforeach()
add_custom_target(storyfiles ALL DEPENDS ${told})
add_dependencies(storyfiles stories)
add_custom_target(storyvoices ALL DEPENDS ${voice_files})
add_dependencies(storyvoices synth)

program(backgrounds HEADERS standard SOURCES ${CMAKE_SOURCE_DIR}/tools/backgrounds/main.cpp LAYERS figuremaker synthesiser engine)
file(GLOB background_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/backgrounds/main.cpp ${CMAKE_SOURCE_DIR}/tools/figures/SvgTemplate.* ${CMAKE_SOURCE_DIR}/tools/figures/Picture.*)
set(background_files)
set(drawings ${CMAKE_SOURCE_DIR}/content/backgrounds)
file(GLOB backgrounds CONFIGURE_DEPENDS ${drawings}/[^.]*.svg)
list(FILTER backgrounds EXCLUDE REGEX "/shared.svg$")
# Each step draws up to six backgrounds, so that the program starts less often.
while(backgrounds)
    list(SUBLIST backgrounds 0 6 some)
    list(REMOVE_ITEM backgrounds ${some})
    set(names)
    set(files)
    foreach(drawing ${some})
        get_filename_component(name ${drawing} NAME_WE)
        list(APPEND names ${name})
        list(APPEND files ${bundles}/bg2d_${name}.png.engine3d/bg2d_${name}.jpg)
    endforeach()
    list(JOIN names ", " told_names)
    add_custom_command(OUTPUT ${files} COMMAND ${in_large_pages} $<TARGET_FILE:backgrounds> ${drawings} ${place_pictures} ${bundles} ${names}
                       DEPENDS ${some} ${drawings}/shared.svg ${place_stamps} ${background_sources} COMMENT "Drawing ${told_names}" VERBATIM)
    list(APPEND background_files ${files})
endwhile()
# The views from the windows of the home.
set(views ${CMAKE_BINARY_DIR}/generated/Rooms/View_day.jpg ${CMAKE_BINARY_DIR}/generated/Rooms/View_evening.jpg ${CMAKE_BINARY_DIR}/generated/Rooms/View_night.jpg)
file(GLOB view_drawings CONFIGURE_DEPENDS ${drawings}/views/[^.]*.svg)
add_custom_command(OUTPUT ${views} COMMAND ${in_large_pages} $<TARGET_FILE:backgrounds> ${drawings}/views ${CMAKE_BINARY_DIR}/generated/Rooms
                   DEPENDS ${view_drawings} ${background_sources} COMMENT "Drawing the views" VERBATIM)
list(APPEND background_files ${views})
add_custom_target(backgroundfiles ALL DEPENDS ${background_files})
add_dependencies(backgroundfiles backgrounds)
set_property(GLOBAL APPEND PROPERTY CONTENT_MAKERS storyvoices backgroundfiles)
