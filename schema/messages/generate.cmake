# One header a module, and the codec's tables: made afresh whenever a .proto, the registry or the generator changes.
set(generator ${PROJECT_SOURCE_DIR}/tools/generate/messages.py)
file(GLOB protos CONFIGURE_DEPENDS ${CMAKE_CURRENT_LIST_DIR}/*.proto)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS
  ${protos} ${generator} ${CMAKE_CURRENT_SOURCE_DIR}/registry.txt ${CMAKE_CURRENT_SOURCE_DIR}/lobby_handlers.txt
  ${CMAKE_CURRENT_SOURCE_DIR}/arena_handlers.txt)
execute_process(COMMAND ${Python3_EXECUTABLE} ${generator} ${CMAKE_CURRENT_SOURCE_DIR} ${GENERATED}/messages
  COMMAND_ERROR_IS_FATAL ANY)
layer(messages ${GENERATED}/messages codec)
