# Makes the rooms of the home, and the idols' acts in them, from the texts in content/rooms.
file(GLOB room_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/rooms/*.cpp ${CMAKE_SOURCE_DIR}/tools/rooms/*.h)
layer(roommaker HEADERS standard FOLDERS tools/rooms USES engine)
add_library(actdata OBJECT ${CMAKE_SOURCE_DIR}/chara/acts/ScriptData.cpp ${CMAKE_SOURCE_DIR}/chara/acts/ActTypes.cpp)  # for programs that don't link the game
target_include_directories(actdata PUBLIC ${CMAKE_SOURCE_DIR})
target_link_libraries(actdata PUBLIC engine)
use_precompiled(actdata standard)
program(rooms HEADERS standard SOURCES ${CMAKE_SOURCE_DIR}/tools/rooms/main.cpp LAYERS roommaker lighter actdata figuremaker synthesiser engine)

# The steps depend on source files, not on the program: that is linked again after each change in the engine.
set(room_stamps)
file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/rooms_made)
set(parts ${CMAKE_SOURCE_DIR}/content/rooms/furniture.txt)
file(GLOB wall_pictures CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/Rooms/*.svg)
set(view ${CMAKE_BINARY_DIR}/generated/Rooms/View)
set(patterns ${CMAKE_BINARY_DIR}/rooms_made/patterns)
set(seen ${wall_pictures} ${view}_day.jpg ${view}_evening.jpg ${view}_night.jpg ${patterns})  # on the rooms' stills
file(GLOB rooms CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/rooms/[^.]*.room)
foreach(text ${rooms})
    get_filename_component(name ${text} NAME_WE)
    set(stamp ${CMAKE_BINARY_DIR}/rooms_made/${name})
    add_custom_command(OUTPUT ${stamp} COMMAND ${in_large_pages} $<TARGET_FILE:rooms> ${text} ${CMAKE_BINARY_DIR}/generated COMMAND touch ${stamp}
                       DEPENDS ${text} ${parts} ${seen} ${room_sources} ${shared_sources} COMMENT "Building the room ${name}" VERBATIM)
    list(APPEND room_stamps ${stamp})
endforeach()
# The places of stories are pictures only.
set(place_pictures ${CMAKE_BINARY_DIR}/places)
set(place_stamps)
file(GLOB places CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/places/[^.]*.room)
file(GLOB far_pictures CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/places/*.txt ${CMAKE_SOURCE_DIR}/content/places/far/*.svg)
foreach(text ${places})
    get_filename_component(name ${text} NAME_WE)
    set(stamp ${place_pictures}/${name}.made)
    add_custom_command(OUTPUT ${stamp} COMMAND ${in_large_pages} $<TARGET_FILE:rooms> ${text} ${CMAKE_BINARY_DIR}/generated ${place_pictures} COMMAND touch ${stamp}
                       DEPENDS ${text} ${parts} ${seen} ${far_pictures} ${room_sources} ${shared_sources} COMMENT "Building the place ${name}" VERBATIM)
    list(APPEND place_stamps ${stamp})
endforeach()
add_custom_target(placefiles ALL DEPENDS ${place_stamps})
add_dependencies(placefiles rooms)
add_custom_command(OUTPUT ${patterns} COMMAND rooms patterns ${CMAKE_BINARY_DIR}/generated COMMAND touch ${patterns}
                   DEPENDS ${CMAKE_SOURCE_DIR}/tools/rooms/Patterns.cpp ${shared_sources} COMMENT "Drawing fabrics and wallpapers" VERBATIM)
list(APPEND room_stamps ${patterns})
set(stamp ${CMAKE_BINARY_DIR}/rooms_made/acts)
file(GLOB acts CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/rooms/[^.]*.acts)
set(texts ${CMAKE_SOURCE_DIR}/content/rooms)
set(idols ${CMAKE_SOURCE_DIR}/content/figures/idols.json)
add_custom_command(OUTPUT ${stamp} BYPRODUCTS ${CMAKE_BINARY_DIR}/generated/texts/md/homelines.txt
                   COMMAND rooms ${texts} ${idols} ${CMAKE_BINARY_DIR}/generated COMMAND touch ${stamp}
                   DEPENDS ${texts} ${texts}/acts.txt ${texts}/lines.txt ${texts}/likes.txt ${rooms} ${acts} ${idols} ${CMAKE_SOURCE_DIR}/tools/rooms/Acts.cpp ${CMAKE_SOURCE_DIR}/chara/acts/ScriptData.cpp ${shared_sources}
                   COMMENT "Compiling the idols' acts" VERBATIM)
list(APPEND room_stamps ${stamp})
add_custom_target(roomfiles ALL DEPENDS ${room_stamps})
set_property(GLOBAL APPEND PROPERTY CONTENT_MAKERS roomfiles)
