layer(app HEADERS Ground FOLDERS app)
program(lumeth HEADERS Ground SOURCES app/Main.cpp LAYERS app ${client})
# Line numbers, without columns, for the calls that a crash logs. The other programs have none, so they take an eighth less time to compile.
if(CMAKE_BUILD_TYPE STREQUAL Release)
    foreach(part lumeth app game hot commons wire engine)
        target_compile_options(${part} PRIVATE -g1 -gno-column-info)
    endforeach()
endif()

add_custom_target(play DEPENDS lumeth standin content known_names order)  # everything that ./play needs
