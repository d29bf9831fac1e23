# How code is compiled: flags, caches, precompiled headers, and what layers and programs consist of.
set(CMAKE_EXPORT_COMPILE_COMMANDS OFF)  # list_files() turns it on for its targets
set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
# Scores and motions depend on how each single-precision result is rounded, so contraction and fast maths are off. Warnings of deprecated
# functions are off because the standard library's own stable_sort calls one.
add_compile_options(-ffp-contract=off -fno-math-errno -Wall -Wextra -Wextra-semi -Wformat=2 -Wimplicit-fallthrough -Woverloaded-virtual
                    -Wredundant-decls -Wunreachable-code -Wunused-member-function -Wunused-template -Werror=return-type
                    -Wno-unused-parameter -Wno-invalid-offsetof -Wno-missing-field-initializers -Wno-deprecated-declarations
                    -fdiagnostics-color)
# With the first two flags, the program detects many buffer overruns and ends at once. The flags cost a live no measurable time.
set(CMAKE_CXX_FLAGS_RELEASE "-fstack-protector-strong -D_FORTIFY_SOURCE=2 -O2")
set(CMAKE_CXX_FLAGS_CHECKED "-O0 -g1 -fno-omit-frame-pointer")  # with sanitizers, -O1 would take more than twice as long to compile
file(RELATIVE_PATH tree ${CMAKE_BINARY_DIR} ${CMAKE_SOURCE_DIR})  # a relative path, so that command lines are the same in every work tree
# Files are named from the top of the tree, so that they are right in every work tree that shares the compiled code.
if(NOT CMAKE_BUILD_TYPE STREQUAL Debug)
    add_compile_options(-fdebug-compilation-dir=. -ffile-prefix-map=${CMAKE_SOURCE_DIR}/= -ffile-prefix-map=${tree}=)
endif()
set(SANITIZE "" CACHE STRING "Sanitizers to build with, as -fsanitize takes them")
if(SANITIZE)
    add_compile_options(-fsanitize=${SANITIZE} -fno-sanitize-recover=undefined -fno-sanitize=vptr,function
                        -fsanitize-ignorelist=${tree}cmake/sanitize-ignore.txt)
    add_link_options(-fsanitize=${SANITIZE})
endif()
add_link_options(-fuse-ld=mold -Wl,-z,now)

string(TOUPPER "${CMAKE_BUILD_TYPE}" CMAKE_BUILD_TYPE_UPPER)
find_program(CCACHE ccache)
# ccache also returns files that another work tree has compiled. It isn't used if this tree's path contains a blank or "$",
# which it can't handle, nor for debug builds, since the debugger would open the sources of the other tree.
if(CCACHE AND NOT CMAKE_SOURCE_DIR MATCHES "[ $]" AND NOT CMAKE_BUILD_TYPE STREQUAL Debug)
    # With CCACHE_BASEDIR, ccache compares paths relative to the tree, so that all work trees share one cache.
    # Leave include_file_mtime and include_file_ctime out of CCACHE_SLOPPINESS: ccache would keep a wrong object if a file is saved while
    # it is compiled.
    set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1
        CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_MAXSIZE=20G
        CCACHE_DEPEND=1 CCACHE_NOCOMPRESS=1 ${CCACHE})  # DEPEND: the compiler lists the included files, so the preprocessor needn't run
endif()

# Precompiled headers. CMake's own target_precompile_headers() uses absolute paths, so ccache couldn't share the results between
# work trees.
get_directory_property(options COMPILE_OPTIONS)
separate_arguments(type_flags UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${CMAKE_BUILD_TYPE_UPPER}}")
function(precompiled name header)  # further arguments: -D flags of the targets that use the header
    set(compile ${CMAKE_CXX_COMPILER} -std=c++20 ${type_flags} ${options} ${ARGN} -I${tree} -x c++-header ${tree}${header})
    add_custom_command(OUTPUT ${name}.pch ${name}.pch.sum DEPENDS ${CMAKE_SOURCE_DIR}/${header} DEPFILE ${name}.pch.d VERBATIM
        COMMAND ${compile} -Xclang -fno-pch-timestamp -fpch-instantiate-templates -MD -MF ${name}.pch.d -MT ${name}.pch -o ${name}.pch
        COMMAND sh -c "\"$@\" -E -P | cksum > ${name}.pch.sum" sum ${compile})
    add_custom_target(${name}_headers DEPENDS ${name}.pch)
endfunction()
function(use_precompiled target name)
    target_compile_options(${target} PRIVATE $<$<COMPILE_LANGUAGE:CXX>:SHELL:-include-pch ${name}.pch>)
    add_dependencies(${target} ${name}_headers)
endfunction()
precompiled(standard cmake/Standard.h)
precompiled(ground cmake/Ground.h)
precompiled(house cmake/House.h)
precompiled(testing cmake/Testing.h -DGTEST_HAS_PTHREAD=1)

# Asks pkg-config for several libraries at once: CMake's own module starts it many times, which takes seconds. Of the compiler flags
# only include folders are used; others wouldn't match the precompiled headers.
function(libraries name)
    foreach(what cflags-only-I libs)
        execute_process(COMMAND pkg-config --${what} ${ARGN} COMMAND_ERROR_IS_FATAL ANY
                        OUTPUT_VARIABLE ${what} OUTPUT_STRIP_TRAILING_WHITESPACE)
        separate_arguments(${what} UNIX_COMMAND "${${what}}")
    endforeach()
    list(TRANSFORM cflags-only-I REPLACE "^-I" "")
    add_library(${name} INTERFACE IMPORTED)
    target_include_directories(${name} INTERFACE ${cflags-only-I})
    target_link_libraries(${name} INTERFACE ${libs})
endfunction()

# What runs in each frame of a live, or makes pictures or sounds, is fully optimised. The rest compiles in two thirds of the time with less
# optimisation and inlining; measured for live/direction, chara/actors and chara/runtime, it takes no more time in a live.
set(fast engine/audio engine/core engine/data engine/draw engine/motion engine/toolkit chara/model chara/model/IK
    live/core live/hud live/stage ui/anim ui/core
    tools/figures/body tools/figures/clothes tools/figures/form tools/figures/painting tools/rooms tools/shapes tools/stages tools/synth)
foreach(folder ${fast})
    if(NOT IS_DIRECTORY ${CMAKE_SOURCE_DIR}/${folder})
        message(FATAL_ERROR "cmake/compiling.cmake: the list \"fast\" names a missing folder: ${folder}")
    endif()
endforeach()
if(CMAKE_BUILD_TYPE STREQUAL Release)
    set(lighter -O1 -mllvm -inline-threshold=25)
endif()

# The files of a folder are compiled together, up to some 100 kB at a time, because reading the headers takes far longer than the files
# themselves. Names that are local to a file must therefore be unique in its folder. CMake's own UNITY_BUILD won't do: it includes files by
# absolute paths, so that ccache can't share the results between work trees, and a new file would change all later batches.
function(join name list)
    set(joined)
    foreach(source IN LISTS ${list})
        file(RELATIVE_PATH path ${CMAKE_SOURCE_DIR} ${source})
        get_filename_component(folder ${path} DIRECTORY)
        string(REPLACE "/" "_" group ${folder})
        file(SIZE ${source} size)
        math(EXPR bytes_${group} "0${bytes_${group}} + ${size}")
        if(NOT count_${group} OR bytes_${group} GREATER 100000)
            math(EXPR count_${group} "0${count_${group}} + 1")
            set(bytes_${group} ${size})
            set(file ${CMAKE_BINARY_DIR}/joined/${name}/${group}_${count_${group}}.cpp)
            list(APPEND joined ${file})
            if(NOT folder IN_LIST fast)
                set_source_files_properties(${file} PROPERTIES COMPILE_OPTIONS "${lighter}")
            endif()
        endif()
        string(APPEND ${group}_${count_${group}} "#include \"${path}\"\n")
    endforeach()
    foreach(file IN LISTS joined)
        get_filename_component(unit ${file} NAME_WE)
        file(CONFIGURE OUTPUT ${file} CONTENT "${${unit}}")
    endforeach()
    set(${list} ${joined} PARENT_SCOPE)
endfunction()

# Each layer is an object library: classes register themselves, so every object file must be linked. A main.cpp is left out, as it belongs
# to the program of its folder.
function(layer name)  # FOLDERS and EXCEPT may also name single files
    cmake_parse_arguments(A "" "HEADERS" "FOLDERS;EXCEPT;USES" ${ARGN})
    list(TRANSFORM A_FOLDERS APPEND /*.cpp REGEX "^[^.]*$")
    list(TRANSFORM A_FOLDERS PREPEND ${CMAKE_SOURCE_DIR}/)
    list(TRANSFORM A_EXCEPT PREPEND ${CMAKE_SOURCE_DIR}/)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${A_FOLDERS})
    file(GLOB_RECURSE others ${A_EXCEPT})
    list(REMOVE_ITEM sources ${others})
    list(FILTER sources EXCLUDE REGEX "/[mM]ain\\.cpp$")
    join(${name} sources)
    add_library(${name} OBJECT ${sources})
    target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR})
    target_link_libraries(${name} PUBLIC ${A_USES})
    use_precompiled(${name} ${A_HEADERS})
endfunction()

# CMake links an object library's objects only into programs that name the library, so basis, commons and wire are added where they are
# needed.
function(program name)
    cmake_parse_arguments(A "" "HEADERS" "SOURCES;LAYERS;USES" ${ARGN})
    if("game" IN_LIST A_LAYERS)
        list(APPEND A_LAYERS commons)
    endif()
    if("game" IN_LIST A_LAYERS OR "standinserver" IN_LIST A_LAYERS)
        list(APPEND A_LAYERS wire)
    endif()
    if("engine" IN_LIST A_LAYERS)
        list(APPEND A_LAYERS basis)
    endif()
    add_executable(${name} ${A_SOURCES})
    target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR})
    target_link_libraries(${name} PRIVATE ${A_LAYERS} ${A_USES})
    use_precompiled(${name} ${A_HEADERS})
endfunction()
