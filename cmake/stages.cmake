# Makes the stages and the motions of the audience from the texts in content/stages.
layer(shapes FAST HEADERS Standard FOLDERS tools/shapes)
target_compile_options(shapes PRIVATE $<$<CONFIG:Release>:-O3>)
layer(stagemaker FAST HEADERS Standard FOLDERS tools/stages)
tool(stages stagemaker shapes)

file(GLOB stages CONFIGURE_DEPENDS ${content}/stages/[^.]*.stage ${content}/stages/[^.]*.svg ${content}/stages/sticks.txt)
foreach(text ${stages})
    get_filename_component(name ${text} NAME)
    step(stage_${name} COMMAND stages ${text} ${bundles} COMMENT "Building the stage ${name}")
endforeach()
step(films COMMAND stages films ${bundles} COMMENT "Drawing the films for screens")
