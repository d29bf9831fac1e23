# Makes the idols' figures, motions and pictures from the texts in content/figures, in several steps, so that all cores share the
# work.
set(previews tools/figures/Previews.cpp)
layer(figuremaker HEADERS standard FOLDERS tools/figures EXCEPT ${previews} USES tools_shared engine drawing_libraries)
layer(figurepreviews HEADERS standard FOLDERS ${previews} USES tools_shared engine)
tool(figures figuremaker roommaker shapes)
# These don't count for its checksum: no content is made with previews, and only dances need the others, which are made again after the
# concerts anyway.
target_link_libraries(figures PRIVATE figurepreviews chartmaker synthesiser)

set(figure_texts ${content}/figures)
# A step for the program `figures`, which gets the further arguments. All of these steps run after card_texts, which marks those that must run again:
# see tools/figures/pictures/Changes.h.
macro(figure name needs)
    step(${name} "${needs};${made}/${name}.changed" "figures;${ARGN};${bundles}" COMMENT "Making the model ${name}")
    list(APPEND figure_steps ${name})
endmacro()

set(server_pictures ${packed}/pictures)
file(GLOB motions CONFIGURE_DEPENDS ${figure_texts}/motions/[^.]*.txt)
figure(common "" common ${figure_texts})
figure(release "" release ${figure_texts})
# The step card_texts copies what pictures need of cards.txt and of the game server's lists into small texts. So a changed word remakes only the
# cards of one idol. If there are more idols than steps, some steps make the cards of two.
set(card_texts ${CMAKE_BINARY_DIR}/cards)
set(card_steps 60)
set(faces ${card_texts}/faces.txt)
set(step_list ${CMAKE_BINARY_DIR}/figures.txt)  # in a file, because ninja prints the command when a step fails
step(card_texts "" "figures;cardtexts;${figure_texts};${card_steps};${card_texts};${step_list};${made}" COMMENT "Reading what pictures show")
# Each step makes many models, since starting the program takes longer than making a few heads.
foreach(part RANGE 3)
    foreach(kind heads bodies)
        figure(${kind}_${part} "" ${kind} ${figure_texts} ${part} 4)
    endforeach()
    foreach(kind stills wardrobe)
        figure(${kind}_${part} "" ${kind} ${figure_texts} ${part} 4 ${card_texts})
    endforeach()
endforeach()
math(EXPR last "${card_steps} - 1")
foreach(part RANGE ${last})
    set(cards ${card_texts}/${part}.txt)
    figure(cards_${part} "" cards ${figure_texts} ${part} ${card_steps} ${cards})
    list(APPEND own_cards ${cards})
endforeach()
figure(icons "" icons ${figure_texts} ${faces})
figure(posters "" posters ${figure_texts} ${server_pictures})
figure(plates "" plates ${figure_texts})
file(GLOB photos CONFIGURE_DEPENDS ${figure_texts}/photos/[^.]*.txt)
foreach(text ${photos})
    get_filename_component(list ${text} NAME_WE)
    figure(photos_${list} "" photos ${figure_texts} ${faces} ${list} ${server_pictures})
endforeach()
figure(troupe "" troupe ${figure_texts})
foreach(kind cute cool passion home own)
    figure(motions_${kind} "${motions}" motions ${figure_texts} ${kind})
endforeach()
file(GLOB dances CONFIGURE_DEPENDS ${figure_texts}/dances/[^.]*.txt)
foreach(text ${dances})
    get_filename_component(song ${text} NAME_WE)
    set(concert ${made}/concert_${song}.list)  # dancers step where it moves them
    if(concert IN_LIST lists)  # if there is none, tools/names reports what the song lacks
        figure(dance_${song} "${motions};${concert}" dance ${figure_texts} ${song})
    endif()
endforeach()
list(JOIN figure_steps "\n" names)
file(CONFIGURE OUTPUT ${step_list} CONTENT "${names}\n" @ONLY)
list(TRANSFORM figure_steps REPLACE "(.+)" "${made}/\\1.changed" OUTPUT_VARIABLE marks)
written_by(card_texts ${own_cards} ${faces} ${card_texts}/idols.json ${card_texts}/costumes.json ${card_texts}/gasha.json ${marks})
maker(figurefiles)
