# How content is made: in steps, each of which runs a tool.

# NAME.code changes with the compiled code of these targets or of the basis, but not with a remark.
function(checksum name)
    list(TRANSFORM ARGN REPLACE "(.+)" "$<TARGET_OBJECTS:\\1>" OUTPUT_VARIABLE objects)
    list(APPEND objects $<TARGET_OBJECTS:basis>)
    add_custom_command(OUTPUT ${name}.code DEPENDS ${objects} COMMAND_EXPAND_LISTS VERBATIM
        COMMAND cat ${objects} | cksum > ${name}.new
        COMMAND ${CMAKE_COMMAND} -E copy_if_different ${name}.new ${name}.code)
endfunction()

# The engine as a static library, for programs that make content. They need little of it, and without the rest and its libraries they start
# in two thirds of the time. A full build starts them four hundred times.
add_library(engine_parts STATIC $<TARGET_OBJECTS:engine> $<TARGET_OBJECTS:basis>)

# A program that makes content, with its main.cpp in the folder of its name.
function(tool name)  # further arguments: its layers
    program(${name} HEADERS Standard SOURCES tools/${name}/main.cpp LAYERS ${ARGN} tools_shared engine_parts)
    checksum(${name} ${name} ${ARGN} tools_shared)
    set(tools ${tools} ${name} PARENT_SCOPE)
endfunction()

set(made ${CMAKE_BINARY_DIR}/made)
set(generated ${CMAKE_BINARY_DIR}/generated)  # has the same folders as content/
set(bundles ${generated}/Bundles)
set(packed ${CMAKE_BINARY_DIR}/content)

# A step runs COMMAND, a tool with its arguments, and runs it again when the tool's code or a file that it has read has changed: as
# compilers do, the tool lists what it reads, in made/NAME.d. For ninja, the step's output is made/NAME.list, which names the files that it
# has written. DEPENDS names the lists of steps that must run before.
function(step name)
    cmake_parse_arguments(A "" "COMMENT" "COMMAND;DEPENDS" ${ARGN})
    list(POP_FRONT A_COMMAND tool)
    add_custom_command(OUTPUT ${made}/${name}.list DEPENDS ${tool}.code ${A_DEPENDS} DEPFILE ${made}/${name}.d VERBATIM
                       COMMAND ${tool} --record made/${name} ${A_COMMAND} COMMENT "${A_COMMENT}" JOB_POOL memory)
    set(${tool}_steps ${${tool}_steps} ${made}/${name}.list PARENT_SCOPE)
endfunction()

# Says that a step writes these files, so that the steps which need one of them run again only if it has changed. They aren't outputs of the
# step itself, because ninja prints all outputs when a step fails.
function(written_by step)
    add_custom_command(OUTPUT ${ARGN} DEPENDS ${made}/${step}.list COMMAND ${CMAKE_COMMAND} -E true COMMENT "Reading what has changed")
endfunction()
