# cmake --install build/release --prefix FOLDER: all that it takes to play, in one folder that can go anywhere.
set(programs brackmoor standin_servers)
if(TARGET brackmoor_browser)
  list(APPEND programs brackmoor_browser)
endif()
install(TARGETS ${programs} RUNTIME DESTINATION .)
install(PROGRAMS run DESTINATION .)
install(DIRECTORY tools/standin/scenarios DESTINATION .)
install(FILES tools/scripts/battle.txt DESTINATION scripts)
install(DIRECTORY assets/Datas assets/music assets/shaders assets/sounds assets/templates ${PROJECT_BINARY_DIR}/assets/
        DESTINATION assets)
install(FILES assets/help.txt DESTINATION assets)
install(CODE "set(needed_packages ${PROJECT_SOURCE_DIR}/cmake/needed_packages)")
install(CODE [[
  set(folder $ENV{DESTDIR}${CMAKE_INSTALL_PREFIX})
  file(GLOB programs ${folder}/brackmoor* ${folder}/standin_servers)
  execute_process(COMMAND ${needed_packages} ${programs} OUTPUT_FILE ${folder}/packages COMMAND_ERROR_IS_FATAL ANY)
]])
if(KEEP_SYMBOLS)
  install(CODE "set(keep_symbols ${PROJECT_SOURCE_DIR}/cmake/keep_symbols)")
  install(CODE [[
    execute_process(COMMAND ${keep_symbols} ${folder}.symbols ${programs} COMMAND_ERROR_IS_FATAL ANY)
  ]])
endif()
