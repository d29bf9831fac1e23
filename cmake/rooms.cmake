# Makes the rooms of the home, and the idols' acts in them, from the texts in content/rooms.
tool_sources(room_sources rooms shapes)
tool_sources(pattern_sources rooms/Patterns)
tool_sources(act_sources acts ../chara/acts/ScriptData ../chara/acts/ActTypes ../chara/actors/ActorTypes)
layer(roommaker HEADERS standard FOLDERS tools/rooms USES engine)
layer(actmaker HEADERS standard FOLDERS tools/acts USES engine)
add_library(actdata OBJECT chara/acts/ScriptData.cpp chara/acts/ActTypes.cpp)  # for programs that don't link the game
target_include_directories(actdata PUBLIC ${CMAKE_SOURCE_DIR})
target_link_libraries(actdata PUBLIC engine)
use_precompiled(actdata standard)
program(rooms HEADERS standard SOURCES tools/rooms/main.cpp LAYERS roommaker shapes tools_shared engine)
program(acts HEADERS standard SOURCES tools/acts/main.cpp LAYERS actmaker actdata tools_shared engine)

# The steps depend on source files, not on the program: that is linked again after each change in the engine.
set(seen ${made}/views.list ${made}/patterns.list)  # on pictures of rooms
file(GLOB rooms CONFIGURE_DEPENDS ${content}/rooms/[^.]*.room)
foreach(text ${rooms})
    get_filename_component(name ${text} NAME_WE)
    step(room_${name} "${seen};${room_sources}" "$<TARGET_FILE:rooms>;${text};${generated}" COMMENT "Building the room ${name}")
endforeach()
step(patterns "${pattern_sources}" "$<TARGET_FILE:rooms>;patterns;${generated}" COMMENT "Drawing fabrics and wallpapers")
file(GLOB acts CONFIGURE_DEPENDS ${content}/rooms/[^.]*.acts)
step(acts "${rooms};${acts};${act_sources}"
     "$<TARGET_FILE:acts>;${content}/rooms;${content}/figures/idols.json;${generated}"
     BYPRODUCTS ${generated}/texts/md/homelines.txt COMMENT "Compiling the idols' acts")
maker(roomfiles)

# The places of stories are pictures only.
set(place_pictures ${CMAKE_BINARY_DIR}/places)
file(GLOB places CONFIGURE_DEPENDS ${content}/places/[^.]*.room)
foreach(text ${places})
    get_filename_component(name ${text} NAME_WE)
    step(place_${name} "${seen};${room_sources}" "$<TARGET_FILE:rooms>;${text};${generated};${place_pictures}" COMMENT "Building the place ${name}")
endforeach()
sweep(places "${steps}" ${place_pictures})
maker(placefiles)
