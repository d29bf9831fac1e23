# How content is made: in steps, each of which runs again only when something that it depends on has changed.

# NAME.code is a checksum of these targets' compiled code, and of the basis, so it changes only when the code does, not with a remark.
function(checksum name)
    list(TRANSFORM ARGN REPLACE "(.+)" "$<TARGET_OBJECTS:\\1>" OUTPUT_VARIABLE objects)
    list(APPEND objects basis.stripped)
    add_custom_command(OUTPUT ${name}.code DEPENDS "${objects}" COMMAND_EXPAND_LISTS VERBATIM
        COMMAND sh -c "cat \"$@\" | cksum >${name}.new" sum "${objects}"
        COMMAND ${CMAKE_COMMAND} -E copy_if_different ${name}.new ${name}.code)
endfunction()
# The basis has line numbers for the client's crash log.
add_custom_command(OUTPUT basis.stripped DEPENDS $<TARGET_OBJECTS:basis> COMMAND_EXPAND_LISTS VERBATIM
    COMMAND sh -c "printf '%s\\0' \"$@\" | xargs -0 -I: ${CMAKE_OBJCOPY} --strip-debug : - >basis.stripped" strip $<TARGET_OBJECTS:basis>)

# The engine as a static library, for programs that make content. They need little of it, and without the rest and its libraries they start in two
# thirds of the time. A full build starts them four hundred times.
add_library(engine_parts STATIC $<TARGET_OBJECTS:engine> $<TARGET_OBJECTS:basis>)
target_link_options(engine_parts INTERFACE -Wl,--as-needed)

# A program that makes content, with its main.cpp in the folder of its name.
function(tool name)  # further arguments: its layers
    program(${name} HEADERS standard SOURCES tools/${name}/main.cpp LAYERS ${ARGN} tools_shared engine_parts)
    checksum(${name} ${name} ${ARGN} tools_shared)
endfunction()

# A step that makes content. `command` is a tool, or a script of the folder cmake, with its arguments. It runs again when the tool's code
# has changed, or a file that the tool has read or looked for: the tool lists these itself (see tools/shared/BuildRecord.h). So `needs` has
# only lists of earlier steps, and texts that the tool finds in a folder. The command contains a checksum of their names: the step runs
# again when one is gone, or is back with its old date. made/NAME.list names the files that the step has written.
# Only the release build makes content, as it takes far too long without optimisation. The others use it, too.
set(made ${CMAKE_BINARY_DIR}/made)
set(generated ${CMAKE_BINARY_DIR}/generated)  # has the same folders as content/
set(bundles ${generated}/Bundles)
set(packed ${CMAKE_BINARY_DIR}/content)
if(CMAKE_BUILD_TYPE STREQUAL Release)
    file(MAKE_DIRECTORY ${made})
else()
    file(REMOVE_RECURSE ${packed})
    file(CREATE_LINK ../release/content ${packed} SYMBOLIC)
endif()
set(steps)
function(step name needs command)  # further arguments: as for add_custom_command
    if(NOT CMAKE_BUILD_TYPE STREQUAL Release)
        return()
    endif()
    list(POP_FRONT command program)
    if(TARGET ${program})
        list(APPEND needs ${CMAKE_BINARY_DIR}/${program}.code)
        set(program $<TARGET_FILE:${program}>)
    else()
        set(program ${CMAKE_SOURCE_DIR}/cmake/${program})
    endif()
    string(MD5 sum "${needs}")
    add_custom_command(OUTPUT ${made}/${name}.list DEPENDS ${needs} DEPFILE ${made}/${name}.d VERBATIM ${ARGN}
                       COMMAND ${CMAKE_SOURCE_DIR}/cmake/step ${name} ${sum} ${program} ${command})
    set(steps ${steps} ${made}/${name}.list PARENT_SCOPE)
endfunction()
# Says that a step writes these files, so that the steps which need one of them run again only if it has changed. They aren't outputs of the
# step itself, because ninja prints all outputs when a step fails.
macro(written_by step)
    add_custom_command(OUTPUT ${ARGN} DEPENDS ${made}/${step}.list COMMAND ${CMAKE_COMMAND} -E true COMMENT "Reading what has changed")
endmacro()
# A step that deletes what steps in `needs`, or before them, no longer make.
macro(sweep name needs)  # further arguments: the folders
    step(${name} "${needs}" "sweep;${ARGN}" COMMENT "Deleting what is no longer made")
endmacro()
# A target for all steps since the last one. Each kind of step has its own, because a step waits for all programs that its target needs.
macro(maker name)
    add_custom_target(${name} DEPENDS ${steps})
    if(steps)
        add_dependencies(${name} whole_things)  # a quick check, in cmake/tools.cmake
    endif()
    list(APPEND makers ${name})
    list(APPEND lists ${steps})
    set(steps)
endmacro()
