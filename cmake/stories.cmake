# Makes scenarios, texts and voices from the stories in content/stories, and pictures from content/backgrounds.
layer(storymaker HEADERS standard FOLDERS tools/stories USES engine)
add_library(scenariodata OBJECT story/engine/ScenarioData.cpp story/engine/StoryLists.cpp)  # for programs that don't link the game
target_include_directories(scenariodata PUBLIC ${CMAKE_SOURCE_DIR})
target_link_libraries(scenariodata PUBLIC engine)
use_precompiled(scenariodata standard)
program(stories HEADERS standard SOURCES tools/stories/main.cpp LAYERS storymaker scenariodata tools_shared engine)

tool_sources(story_sources stories ../story/engine/ScenarioData ../story/engine/StoryLists)
file(GLOB stories CONFIGURE_DEPENDS ${content}/stories/[^.]*.story)
file(GLOB mute_stories CONFIGURE_DEPENDS ${content}/stories/debug/[^.]*.story)
file(GLOB places CONFIGURE_DEPENDS ${content}/backgrounds/[^.]*.svg)  # the developers' list of places is made from them
# Voices are made from a story's lines, which change less often than the story. All job texts of an idol share a cue sheet.
set(story_lines)
set(voice_sheets)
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
list(JOIN stories "\n" story_list)
list(JOIN mute_stories "\n" mute_list)
file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/stories.txt CONTENT "${story_list}\n${mute_list}" @ONLY)
step(stories "${stories};${mute_stories};${places};${story_sources}"
     "$<TARGET_FILE:stories>;${content};${generated};${CMAKE_BINARY_DIR}/content/Commu/Config;${CMAKE_BINARY_DIR}/told;${CMAKE_BINARY_DIR}/stories.txt"
     COMMENT "Compiling the stories")
maker(storyfiles)
add_custom_command(OUTPUT ${story_lines} DEPENDS ${made}/stories.list COMMAND ${CMAKE_COMMAND} -E true COMMENT "Listing the lines to speak")
list(REMOVE_DUPLICATES voice_sheets)
foreach(sheet ${voice_sheets})
    step(told_${sheet} "${${sheet}_lines};${synth}/StoryVoices.cpp;${speech_sources}" "$<TARGET_FILE:synth>;--story;${sheet};${idol_voices};${bundles};${${sheet}_lines}"
         COMMENT "Synthesising the voices of ${sheet}")
endforeach()
maker(storyvoices)

program(backgrounds HEADERS standard SOURCES tools/backgrounds/main.cpp LAYERS tools_shared engine)
tool_sources(background_sources backgrounds)
set(drawings ${content}/backgrounds)
file(GLOB backgrounds CONFIGURE_DEPENDS ${drawings}/[^.]*.svg)
list(FILTER backgrounds EXCLUDE REGEX "/shared.svg$")
# Each step draws up to six backgrounds, so that the program starts less often.
while(backgrounds)
    list(SUBLIST backgrounds 0 6 some)
    list(REMOVE_ITEM backgrounds ${some})
    list(TRANSFORM some REPLACE ".*/(.*)\\.svg" "\\1" OUTPUT_VARIABLE names)
    list(GET names 0 first)
    list(JOIN names ", " told_names)
    step(backgrounds_${first} "${made}/places.list;${background_sources}"
         "$<TARGET_FILE:backgrounds>;${drawings};${place_pictures};${bundles};${names}" COMMENT "Drawing ${told_names}")
endwhile()
# The views from the windows of the home.
step(views "${background_sources}" "$<TARGET_FILE:backgrounds>;views;${drawings}/views;${generated}/Rooms" COMMENT "Drawing the views")
maker(backgroundfiles)
