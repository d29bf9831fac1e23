# The idols: their figures, motions and pictures are made from the texts under content/figures, one step a model, so all
# cores share the work.
file(GLOB figure_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/figures/*.cpp ${CMAKE_SOURCE_DIR}/tools/figures/*.h)
set(figure_units ${figure_sources})
list(FILTER figure_units INCLUDE REGEX "\\.cpp$")
list(FILTER figure_units EXCLUDE REGEX "/main\\.cpp$")
add_library(figuremaker OBJECT ${figure_units})
target_link_libraries(figuremaker PUBLIC engine)
target_compile_options(figuremaker PRIVATE -O3 -fno-math-errno)
program(figures SOURCES ${CMAKE_SOURCE_DIR}/tools/figures/main.cpp LAYERS figuremaker engine)

# The steps depend on the sources that shape their files, not on the program: it links the engine, which changes all day.
set(figure_texts ${CMAKE_SOURCE_DIR}/content/figures)
set(figure_bundles ${CMAKE_BINARY_DIR}/generated/Bundles)
set(figure_made ${CMAKE_BINARY_DIR}/figures_made)
set(figure_stamps)
file(MAKE_DIRECTORY ${figure_made})
function(shapes_of name)  # all sources but those of other things
    set(sources ${figure_sources} ${CMAKE_SOURCE_DIR}/engine/draw/MeshFile.cpp ${CMAKE_SOURCE_DIR}/engine/motion/ClipFile.cpp)
    foreach(other ${ARGN} main Shown Raster)
        list(FILTER sources EXCLUDE REGEX "/figures/${other}\\.")
    endforeach()
    set(${name} ${sources} PARENT_SCOPE)
endfunction()
shapes_of(head_shapes Tailor Costume Motion MotionBundles Poser Walk)
shapes_of(body_shapes Hair Face Iris Motion MotionBundles Poser Walk)
shapes_of(motion_shapes Hair Face Iris Idol Tailor Costume Ornaments Sway Tables)
function(figure name needs)  # further arguments: what the program is told
    add_custom_command(OUTPUT ${figure_made}/${name} COMMAND figures ${ARGN} ${figure_bundles} COMMAND ${CMAKE_COMMAND} -E touch ${figure_made}/${name}
                       DEPENDS ${needs} COMMENT "Modelling ${name}" VERBATIM)
    set(figure_stamps ${figure_stamps} ${figure_made}/${name} PARENT_SCOPE)
endfunction()

set(idols ${figure_texts}/idols.json)
set(costumes ${figure_texts}/costumes.json)
file(GLOB motions CONFIGURE_DEPENDS ${figure_texts}/motions/*.txt)
figure(common "${idols};${head_shapes}" common ${figure_texts})
# A few idols a step: starting the program costs more than one head.
foreach(part RANGE 0 7)
    figure(heads_${part} "${idols};${head_shapes}" heads ${figure_texts} ${part} 8)
    figure(bodies_${part} "${idols};${costumes};${body_shapes}" bodies ${figure_texts} ${part} 8)
endforeach()
foreach(kind cute cool passion home own)
    figure(motions_${kind} "${motions};${motion_shapes}" motions ${figure_texts} ${kind})
endforeach()
add_custom_target(figurefiles ALL DEPENDS ${figure_stamps})
set_property(GLOBAL APPEND PROPERTY CONTENT_MAKERS figurefiles)
