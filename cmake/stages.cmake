# Makes the stages and the motions of the audience from the texts in content/stages.
file(GLOB stage_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/stages/*.cpp ${CMAKE_SOURCE_DIR}/tools/stages/*.h)
# Sources that the tools for stages and rooms share: light, pictures, reading of texts.
set(figure_tools ${CMAKE_SOURCE_DIR}/tools/figures)
file(GLOB shared_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/light/* ${figure_tools}/Picture.* ${figure_tools}/SvgTemplate.*
     ${CMAKE_SOURCE_DIR}/tools/Lines.* ${CMAKE_SOURCE_DIR}/tools/WriteJson.h ${CMAKE_SOURCE_DIR}/engine/draw/MeshFile.cpp ${CMAKE_SOURCE_DIR}/engine/motion/ClipFile.cpp)
layer(lighter HEADERS standard FOLDERS tools/light USES engine)
target_compile_options(lighter PRIVATE -O3)
layer(stagemaker HEADERS standard FOLDERS tools/stages USES engine)
program(stages HEADERS standard SOURCES ${CMAKE_SOURCE_DIR}/tools/stages/main.cpp LAYERS stagemaker lighter figuremaker synthesiser engine)

file(GLOB stages CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/stages/[^.]*.stage ${CMAKE_SOURCE_DIR}/content/stages/[^.]*.svg ${CMAKE_SOURCE_DIR}/content/stages/sticks.txt)
foreach(text ${stages})
    get_filename_component(name ${text} NAME)
    set(stage_drawings)
    if(name MATCHES "svg$")  # backdrops show things from the cards' settings
        set(stage_drawings ${CMAKE_SOURCE_DIR}/content/figures/cards/shared.svg)
    endif()
    step(stage_${name} "${text};${stage_drawings};${stage_sources};${shared_sources}" "$<TARGET_FILE:stages>;${text};${bundles}" COMMENT "Building the stage ${name}")
endforeach()
step(films "${CMAKE_SOURCE_DIR}/tools/stages/Sheet.cpp;${shared_sources}" "$<TARGET_FILE:stages>;films;${bundles}" COMMENT "Drawing the films for screens")
maker(stagefiles)
