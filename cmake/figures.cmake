# Makes the idols' figures, motions and pictures from the texts in content/figures, in several steps, so that all cores share the
# work.
set(previews tools/figures/Previews.cpp)
layer(figuremaker FAST HEADERS Standard FOLDERS tools/figures EXCEPT ${previews})
layer(figurepreviews HEADERS Standard FOLDERS ${previews})
tool(figures figuremaker roommaker shapes)
# These don't count for its checksum: no content is made with previews, and only dances need the others, which are made again after the
# concerts anyway.
target_link_libraries(figures PRIVATE figurepreviews chartmaker synthesiser)

set(texts ${content}/figures)
foreach(kind common release plates)
    step(${kind} COMMAND figures ${kind} ${texts} ${bundles} COMMENT "Making what idols share: ${kind}")
endforeach()
foreach(kind cute cool passion home own)
    step(motions_${kind} COMMAND figures motions ${texts} ${kind} ${bundles} COMMENT "Making the motions ${kind}")
endforeach()
file(GLOB dances CONFIGURE_DEPENDS ${texts}/dances/[^.]*.txt)
foreach(text ${dances})
    get_filename_component(song ${text} NAME_WE)
    set(concert ${made}/concert_${song}.list)  # dancers step where it moves them
    if(concert IN_LIST concerts_steps)  # if there is none, tools/names reports what the song lacks
        step(dance_${song} COMMAND figures dance ${texts} ${song} ${bundles} DEPENDS ${concert} COMMENT "Making the dance of ${song}")
    endif()
endforeach()

# Idols and their pictures use only parts of some texts. The step "changes" marks those steps whose parts have changed: see
# tools/figures/pictures/Changes.h.
macro(picture name kind)  # further arguments: for the program `figures`
    step(${name} COMMAND figures ${kind} ${texts} ${ARGN} ${bundles} DEPENDS ${made}/${name}.changed COMMENT "Making the pictures ${name}")
    list(APPEND marked ${name})
endmacro()
foreach(part RANGE 3)  # several at a time, since starting the program takes longer than making a few heads
    foreach(kind heads bodies stills wardrobe)
        picture(${kind}_${part} ${kind} ${part} 4)
    endforeach()
endforeach()
foreach(part RANGE 59)
    picture(cards_${part} cards ${part} 60)
endforeach()
picture(icons icons)
picture(troupe troupe)
picture(posters posters ${packed}/pictures)
file(GLOB photos CONFIGURE_DEPENDS ${texts}/photos/[^.]*.txt)
foreach(text ${photos})
    get_filename_component(list ${text} NAME_WE)
    picture(photos_${list} photos ${list} ${packed}/pictures)
endforeach()
list(JOIN marked "\n" names)
file(CONFIGURE OUTPUT figures.txt CONTENT "${names}\n" @ONLY)  # a file, because ninja prints the command when a step fails
step(changes COMMAND figures changes ${texts} figures.txt ${made} COMMENT "Reading what pictures show")
list(TRANSFORM marked REPLACE "(.+)" "${made}/\\1.changed")
written_by(changes ${marked})
