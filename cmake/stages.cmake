# Makes the stages and the motions of the audience from the texts in content/stages.
tool_sources(stage_sources stages shapes)
layer(shapes HEADERS standard FOLDERS tools/shapes USES engine)
target_compile_options(shapes PRIVATE -O3)
layer(stagemaker HEADERS standard FOLDERS tools/stages USES engine)
program(stages HEADERS standard SOURCES ${CMAKE_SOURCE_DIR}/tools/stages/main.cpp LAYERS stagemaker shapes tools_shared engine)

file(GLOB stages CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/stages/[^.]*.stage ${CMAKE_SOURCE_DIR}/content/stages/[^.]*.svg ${CMAKE_SOURCE_DIR}/content/stages/sticks.txt)
foreach(text ${stages})
    get_filename_component(name ${text} NAME)
    set(stage_drawings)
    if(name MATCHES "svg$")  # backdrops show things from the cards' settings
        set(stage_drawings ${CMAKE_SOURCE_DIR}/content/figures/cards/shared.svg)
    endif()
    step(stage_${name} "${text};${stage_drawings};${stage_sources}" "$<TARGET_FILE:stages>;${text};${bundles}" COMMENT "Building the stage ${name}")
endforeach()
tool_sources(film_sources stages/Films)
step(films "${film_sources}" "$<TARGET_FILE:stages>;films;${bundles}" COMMENT "Drawing the films for screens")
maker(stagefiles)
