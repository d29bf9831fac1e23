# Makes the scenarios, texts and voices of the stories in content/stories, and their backgrounds from content/backgrounds.
layer(storymaker HEADERS Standard FOLDERS tools/stories)
# For programs that don't link the game
layer(scenariodata HEADERS Standard FOLDERS story/engine/ScenarioData.cpp story/engine/StoryLists.cpp)
tool(stories storymaker scenariodata synthesiser)

file(GLOB stories CONFIGURE_DEPENDS ${content}/stories/[^.]*.story)
foreach(text ${stories})
    get_filename_component(name ${text} NAME_WE)
    string(REGEX REPLACE "^(job_text_[^_]+)_.*" "\\1" sheet ${name})  # all job texts of an idol share a cue sheet, so one step makes them
    list(APPEND story_sheets ${sheet})
    list(APPEND ${sheet}_stories ${text})
endforeach()
list(REMOVE_DUPLICATES story_sheets)
foreach(sheet ${story_sheets})
    step(story_${sheet} COMMAND stories ${content} ${generated} ${sheet} ${${sheet}_stories} COMMENT "Making the story ${sheet}")
endforeach()
step(storylists COMMAND stories --lists ${content} ${generated} ${packed}/Commu/Config DEPENDS ${stories_steps}
     COMMENT "Listing the stories")

tool(backgrounds)
set(drawings ${content}/backgrounds)
step(backgrounds COMMAND backgrounds ${drawings} ${place_pictures} ${bundles} DEPENDS ${made_places}
     COMMENT "Drawing the backgrounds of stories")
step(views COMMAND backgrounds views ${drawings}/views ${generated}/Rooms COMMENT "Drawing the views from the windows of the home")
