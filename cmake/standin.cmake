program(standin SOURCES standin/main.cpp LAYERS standinserver engine)

# Its texts lie beside the packed content.
file(GLOB server_texts CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/server/*.json)
add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/server.stamp DEPENDS ${server_texts} VERBATIM
                   COMMAND ${CMAKE_COMMAND} -E rm -rf ${CMAKE_BINARY_DIR}/content/server
                   COMMAND ${CMAKE_COMMAND} -E make_directory ${CMAKE_BINARY_DIR}/content/server
                   COMMAND ${CMAKE_COMMAND} -E copy ${server_texts} ${CMAKE_BINARY_DIR}/content/server
                   COMMAND ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/server.stamp)
add_custom_target(server_texts DEPENDS ${CMAKE_BINARY_DIR}/server.stamp)
add_dependencies(standin server_texts settings)
