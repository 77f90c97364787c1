# How the client is put together: one object library a folder, its sources found by pattern. Object libraries, since a
# static one would drop every file that only registers its handlers or its screen.

# header_set(NAME HEADERS ...): these and the standard ones are compiled once, for all targets that share them.
function(header_set name)
  file(WRITE ${PROJECT_BINARY_DIR}/${name}.cpp "")
  add_library(${name} OBJECT ${PROJECT_BINARY_DIR}/${name}.cpp)
  if(PRECOMPILE)
    target_precompile_headers(${name} PRIVATE
      <algorithm> <any> <array> <bit> <charconv> <chrono> <cmath> <concepts> <cstdint> <cstring> <functional> <map>
      <memory> <mutex> <optional> <set> <span> <sstream> <string> <string_view> <thread> <typeinfo> <unordered_map>
      <utility> <variant> <vector> <glm/glm.hpp> <glm/gtc/quaternion.hpp> ${ARGN})
  endif()
endfunction()
header_set(standard_headers)

# layer(NAME FOLDER NEEDS ...): all sources below FOLDER; NEEDS are layers and libraries.
function(layer name folder)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
  list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")   # belongs to a program
  if(NOT sources)
    add_library(${name} INTERFACE)
    target_link_libraries(${name} INTERFACE ${ARGN})
    return()
  endif()
  add_library(${name} OBJECT ${sources})
  target_link_libraries(${name} PUBLIC ${ARGN})
  share_headers(${name} standard_headers)
endfunction()

# The target gets the compiler's switches from the set, too: compiled headers fit no others.
function(share_headers target set)
  target_compile_options(${target} PRIVATE $<TARGET_PROPERTY:${set},COMPILE_OPTIONS>)
  if(PRECOMPILE)
    target_precompile_headers(${target} REUSE_FROM ${set})
  endif()
endfunction()

# Most of a file's compile time goes into headers that its neighbours include too, so about COUNT of a folder are compiled
# as one. A hash of its name puts each file into its group: a new one changes no other. What a file names outside of any
# function must differ from its neighbours' names. The clean-room build takes each file alone, and finds those that live on
# their neighbours' includes; the edit build does so to be quick after an edit.
function(compile_together target count)
  if(NOT TOGETHER)
    return()
  endif()
  get_target_property(sources ${target} SOURCES)
  set(folders)
  foreach(source IN LISTS sources)
    get_filename_component(folder ${source} ABSOLUTE)
    file(RELATIVE_PATH folder ${PROJECT_SOURCE_DIR} ${folder})   # the same in every checkout
    get_filename_component(folder ${folder} DIRECTORY)
    string(MAKE_C_IDENTIFIER "${folder}" folder)
    list(APPEND folders ${folder})
    list(APPEND files_${folder} ${source})
  endforeach()
  list(REMOVE_DUPLICATES folders)
  foreach(folder IN LISTS folders)
    list(LENGTH files_${folder} files)
    set(groups 1)
    while(groups LESS_EQUAL 64 AND files GREATER "${count}")   # doubles as the folder grows, so that it seldom changes
      math(EXPR groups "${groups} * 2")
      math(EXPR files "${files} / 2")
    endwhile()
    foreach(source IN LISTS files_${folder})
      get_filename_component(name ${source} NAME_WE)
      string(MD5 hash ${name})
      string(SUBSTRING ${hash} 0 6 hash)
      math(EXPR group "0x${hash} % ${groups}")
      set_source_files_properties(${source} TARGET_DIRECTORY ${target} PROPERTIES UNITY_GROUP ${folder}_${group})
    endforeach()
  endforeach()
  set_target_properties(${target} PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP UNITY_BUILD_UNIQUE_ID THIS_FILE
                                             UNITY_BUILD_CODE_BEFORE_INCLUDE "#include \"cmake/own_names.h\"")
endfunction()

# program(NAME SOURCES ... NEEDS ...): links the objects of every layer that its needs lead to.
function(program name)
  cmake_parse_arguments(PARSE_ARGV 1 ARG "" "" "SOURCES;NEEDS")
  add_executable(${name} ${ARG_SOURCES})
  set(open ${ARG_NEEDS})
  set(seen)
  while(open)
    list(POP_FRONT open need)
    if(need IN_LIST seen OR NOT TARGET ${need})
      continue()
    endif()
    list(APPEND seen ${need})
    get_target_property(kind ${need} TYPE)
    if(kind STREQUAL OBJECT_LIBRARY)
      target_sources(${name} PRIVATE $<TARGET_OBJECTS:${need}>)
    endif()
    get_target_property(more ${need} INTERFACE_LINK_LIBRARIES)
    if(more)
      list(APPEND open ${more})
    endif()
  endwhile()
  target_link_libraries(${name} PRIVATE ${ARG_NEEDS})
  share_headers(${name} standard_headers)
endfunction()

# Its main.cpp may say COMMIT.
function(tell_commit program)
  target_include_directories(${program} PRIVATE ${GENERATED}/commit)
  add_dependencies(${program} commit)
endfunction()
