# Makes the idols' figures, motions and pictures from the texts in content/figures, in several steps, so that all cores share the
# work.
set(tools ${CMAKE_SOURCE_DIR}/tools)
layer(figuremaker HEADERS standard FOLDERS tools/figures USES tools_shared engine drawing_libraries)
program(figures HEADERS standard SOURCES tools/figures/main.cpp LAYERS figuremaker roommaker shapes chartmaker synthesiser engine)

# The steps depend on the sources that affect their output, not on the program, which is linked again after each change in the engine.
set(figure_texts ${content}/figures)
tool_sources(head_sources figures/form figures/body figures/hair figures/idols/Idol figures/idols/Heads)
tool_sources(body_sources figures/form figures/body figures/clothes figures/idols/Idol figures/idols/Costume)
tool_sources(shared_sources figures/idols/SharedFiles figures/idols/FaceTable figures/clothes/Prints)
tool_sources(motion_sources figures/form/Skeleton figures/body/Body figures/body/BodyShape figures/idols/Idol figures/poses figures/motions)
tool_sources(dance_sources synth/Score* charts/Chart)  # dances follow the music
# Pictures show faces, clothes and poses, so they depend on all of these.
set(dressed figures/form figures/body figures/hair figures/clothes figures/idols figures/poses figures/painting ../content/Shaders/Custom/Figure/Numbers)
tool_sources(card_sources ${dressed} shapes rooms figures/things figures/pictures/CardTexts figures/pictures/Cards)
tool_sources(poster_sources ${dressed} shapes rooms figures/things figures/pictures/Posters)
tool_sources(still_sources ${dressed} figures/pictures/Stills)
tool_sources(wardrobe_sources ${dressed} shapes rooms figures/pictures/Wardrobe)
tool_sources(plate_sources figures/pictures/Plates)
macro(figure name needs)  # the further arguments are passed to the program
    step(${name} "${needs}" "$<TARGET_FILE:figures>;${ARGN};${bundles}" COMMENT "Making the model ${name}")
endmacro()

set(server_pictures ${CMAKE_BINARY_DIR}/content/pictures)
file(GLOB motions CONFIGURE_DEPENDS ${figure_texts}/motions/[^.]*.txt)
figure(common "${head_sources};${shared_sources}" common ${figure_texts})
figure(release "${body_sources}" release ${figure_texts})
# Each step makes many models, since starting the program takes longer than making a few heads.
foreach(part RANGE 0 3)
    figure(heads_${part} "${head_sources}" heads ${figure_texts} ${part} 4)
    figure(bodies_${part} "${body_sources}" bodies ${figure_texts} ${part} 4)
    figure(stills_${part} "${still_sources}" stills ${figure_texts} ${part} 4)
    figure(wardrobe_${part} "${wardrobe_sources}" wardrobe ${figure_texts} ${part} 4)
endforeach()
foreach(part RANGE 0 7)  # a card takes longer
    figure(cards_${part} "${card_sources}" cards ${figure_texts} ${part} 8)
endforeach()
figure(introductions "${card_sources}" profiles ${figure_texts})
figure(icons "${card_sources};${tools}/figures/pictures/FaceIcons.cpp" icons ${figure_texts})
figure(posters "${poster_sources}" posters ${figure_texts} ${server_pictures})
figure(plates "${plate_sources}" plates ${figure_texts})
file(GLOB photos CONFIGURE_DEPENDS ${figure_texts}/photos/[^.]*.txt)
foreach(text ${photos})
    get_filename_component(list ${text} NAME_WE)
    figure(photos_${list} "${card_sources};${tools}/figures/pictures/Photos.cpp" photos ${figure_texts} ${list} ${server_pictures})
endforeach()
figure(troupe "${still_sources}" troupe ${figure_texts})
foreach(kind cute cool passion home own)
    figure(motions_${kind} "${motions};${motion_sources}" motions ${figure_texts} ${kind})
endforeach()
file(GLOB dances CONFIGURE_DEPENDS ${figure_texts}/dances/[^.]*.txt)
foreach(text ${dances})
    get_filename_component(song ${text} NAME_WE)
    set(concert ${made}/concert_${song}.list)  # dancers step where it moves them
    if(NOT concert IN_LIST lists)
        continue()  # tools/names reports what a new song lacks
    endif()
    figure(dance_${song} "${motions};${concert};${motion_sources};${dance_sources}" dance ${figure_texts} ${song})
endforeach()
maker(figurefiles)
