# Stories are written as text; each becomes the bundle of its name and a table of its lines.
add_library(storymaker OBJECT ${CMAKE_SOURCE_DIR}/tools/stories/Story.cpp)
add_library(scenariodata OBJECT ${CMAKE_SOURCE_DIR}/story/engine/ScenarioData.cpp)  # for programs without the game
foreach(part storymaker scenariodata)
    target_include_directories(${part} PUBLIC ${CMAKE_SOURCE_DIR})
    target_link_libraries(${part} PUBLIC engine)
endforeach()
program(stories SOURCES ${CMAKE_SOURCE_DIR}/tools/stories/main.cpp LAYERS storymaker scenariodata engine)

set(story_files)
set(story_sources ${CMAKE_SOURCE_DIR}/tools/stories/Story.cpp ${CMAKE_SOURCE_DIR}/tools/stories/main.cpp
                  ${CMAKE_SOURCE_DIR}/story/engine/ScenarioData.cpp)
file(GLOB stories CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/stories/*.story)
file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/told)
foreach(text ${stories})
    get_filename_component(name ${text} NAME_WE)
    set(file ${CMAKE_BINARY_DIR}/generated/Bundles/${name}.engine3d/${name}.json)
    set(deps ${CMAKE_BINARY_DIR}/told/${name}.d)
    add_custom_command(OUTPUT ${file} COMMAND $<TARGET_FILE:stories> ${text} ${CMAKE_SOURCE_DIR}/content/server/idols.json
                               ${CMAKE_BINARY_DIR}/generated ${deps}
                       DEPENDS ${text} ${story_sources} DEPFILE ${deps} COMMENT "Telling ${name}" VERBATIM)
    list(APPEND story_files ${file})
endforeach()
add_custom_target(storyfiles ALL DEPENDS ${story_files})
add_dependencies(storyfiles stories)
