# Makes the rooms of the home, and the idols' acts in them, from the texts in content/rooms.
layer(roommaker FAST HEADERS Standard FOLDERS tools/rooms)
tool(rooms roommaker shapes)
layer(actmaker HEADERS Standard FOLDERS tools/acts)
# For programs that don't link the game
layer(actdata HEADERS Standard FOLDERS chara/acts/ScriptData.cpp chara/acts/ActTypes.cpp)
tool(acts actmaker actdata)

step(patterns COMMAND rooms patterns ${generated} COMMENT "Drawing fabrics and wallpapers")
set(seen ${made}/views.list ${made}/patterns.list)  # on pictures of rooms
file(GLOB rooms CONFIGURE_DEPENDS ${content}/rooms/[^.]*.room)
foreach(text ${rooms})
    get_filename_component(name ${text} NAME_WE)
    step(room_${name} COMMAND rooms ${text} ${generated} DEPENDS ${seen} COMMENT "Building the room ${name}")
endforeach()
step(acts COMMAND acts ${content}/rooms ${content}/figures/idols.json ${generated} COMMENT "Compiling the idols' acts")
written_by(acts ${generated}/texts/md/homelines.txt)

# The places of stories are pictures only.
set(place_pictures ${CMAKE_BINARY_DIR}/places)
file(GLOB places CONFIGURE_DEPENDS ${content}/places/[^.]*.room)
foreach(text ${places})
    get_filename_component(name ${text} NAME_WE)
    step(place_${name} COMMAND rooms ${text} ${generated} ${place_pictures} DEPENDS ${seen} COMMENT "Building the place ${name}")
    list(APPEND made_places ${made}/place_${name}.list)
endforeach()
