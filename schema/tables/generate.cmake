# Writes ${GENERATED}/tables: a struct and a column list for each record. Done while configuring, which a build repeats
# by itself when one of these files has changed.
file(GLOB schemas CONFIGURE_DEPENDS ${CMAKE_CURRENT_LIST_DIR}/*.txt)
set(generator ${PROJECT_SOURCE_DIR}/tools/generate/tables.py)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${schemas} ${generator})
execute_process(COMMAND ${Python3_EXECUTABLE} ${generator} ${CMAKE_CURRENT_LIST_DIR} ${GENERATED}/tables
                COMMAND_ERROR_IS_FATAL ANY)
# One header a record, and its columns.
layer(records ${GENERATED}/tables lang)
