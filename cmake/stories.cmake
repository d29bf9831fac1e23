# Makes scenarios, texts and voices from the stories in content/stories, and pictures from content/backgrounds.
layer(storymaker HEADERS standard FOLDERS tools/stories USES engine)
# For programs that don't link the game
layer(scenariodata HEADERS standard FOLDERS story/engine/ScenarioData.cpp story/engine/StoryLists.cpp USES engine)
tool(stories storymaker scenariodata)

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
# One step makes all stories: starting the program takes longer than making a hundred. The names are passed in a file, because ninja
# prints the command when a step fails.
list(APPEND stories ${mute_stories})
list(JOIN stories "\n" story_list)
file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/stories.txt CONTENT "${story_list}" @ONLY)
set(story_lists ${packed}/Commu/Config)
step(stories "${stories};${places}"
     "stories;${content};${generated};${story_lists};${CMAKE_BINARY_DIR}/told;${CMAKE_BINARY_DIR}/stories.txt"
     COMMENT "Compiling the stories")
maker(storyfiles)
written_by(stories ${story_lines})
list(REMOVE_DUPLICATES voice_sheets)
foreach(sheet ${voice_sheets})
    step(told_${sheet} "${${sheet}_lines}" "synth;--story;${sheet};${idol_voices};${bundles};${${sheet}_lines}"
         COMMENT "Synthesising the voices of ${sheet}")
endforeach()
maker(storyvoices)

tool(backgrounds)
set(drawings ${content}/backgrounds)
list(FILTER places EXCLUDE REGEX "/shared\\.svg$")
list(TRANSFORM places REPLACE ".*/(.*)\\.svg" "\\1")
while(places)  # Each step draws up to six backgrounds, since starting the program takes longer than drawing one.
    list(SUBLIST places 0 6 names)
    list(REMOVE_ITEM places ${names})
    list(GET names 0 first)
    list(JOIN names ", " told_names)
    step(backgrounds_${first} "${made}/places.list" "backgrounds;${drawings};${place_pictures};${bundles};${names}"
         COMMENT "Drawing the backgrounds ${told_names}")
endwhile()
step(views "" "backgrounds;views;${drawings}/views;${generated}/Rooms" COMMENT "Drawing the views from the windows of the home")
maker(backgroundfiles)
