# Each source folder is a library, and a program consists of several folders. These are object libraries, because
# a linker would drop objects from a static library that only register themselves, such as reflection and patch
# slots. An object library doesn't pass on the objects of another one, so each program names all of its folders.
# The dev build makes shared libraries instead (see Options.cmake). Folders without sources are left out.

# add_folders(LIST path name...): makes a library `name` of the sources in path/name, and adds it to LIST if
# there are any.
function(add_folders list path)
  set(folders ${${list}})
  foreach(name ${ARGN})
    file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${path}/${name}/*.cpp)
    add_folder(${name} ${sources})
  endforeach()
  set(${list} ${folders} PARENT_SCOPE)
endfunction()

# Does the same with copies of the sources that have slots for patches in them. The library for a folder `a/b` is
# called `b`. A program that names the LIST also finds the headers with slots, before the written ones. No folder
# may include files of a later one. Folders that include each other stand together, as "map/ground+map/things".
function(add_woven_folders list path)
  string(REPLACE "+" ";" names "${ARGN}")
  set(folders ${${list}})
  set(base ${CMAKE_SOURCE_DIR}/${path})
  set(copies ${CMAKE_BINARY_DIR}/woven/${path})
  add_library(woven-${list} INTERFACE)
  target_compile_options(woven-${list} INTERFACE "SHELL:-iquote \"${copies}\""
    "SHELL:-iquote \"${CMAKE_BINARY_DIR}/woven\"")
  file(GLOB_RECURSE read CONFIGURE_DEPENDS ${base}/*.h)
  file(GLOB_RECURSE lists CONFIGURE_DEPENDS ${base}/*.def)
  foreach(name ${names})
    file(GLOB headers CONFIGURE_DEPENDS ${base}/${name}/*.h)
    file(GLOB sources CONFIGURE_DEPENDS ${base}/${name}/*.cpp)
    list(APPEND read ${sources})
    # Not by `list`, which would read a folder's name like "game (1)" as a pattern.
    string(REPLACE "${base}/" "${copies}/" headers "${headers}")
    string(REPLACE "${base}/" "${copies}/" sources "${sources}")
    if(headers)
      list(APPEND sources ${copies}/${name}/InlineMethods.cpp)
      # tools/weave writes a file with lists of members for every eight headers.
      list(LENGTH headers count)
      math(EXPR last "(${count} + 7) / 8 - 1")
      foreach(number RANGE ${last})
        list(APPEND sources ${copies}/${name}/Members${number}.cpp)
      endforeach()
    endif()
    list(APPEND woven ${sources} ${headers})
    get_filename_component(library ${name} NAME)
    add_folder(${library} ${sources})
    if(sources)
      target_link_libraries(${library} PRIVATE woven-${list})
      target_include_directories(${library} PRIVATE ${base})
      set_target_properties(${library} PROPERTIES EXPORT_COMPILE_COMMANDS OFF)
    endif()
  endforeach()
  if(woven)
    add_custom_command(OUTPUT ${woven}
      COMMAND weave ${CMAKE_CXX_COMPILER} ${CMAKE_SOURCE_DIR}/src ${base} woven/${path} ${ARGN}
      DEPENDS weave ${read} ${lists} COMMENT "Weaving slots for patches into ${path}" VERBATIM)
  endif()
  # Nobody builds this library. It puts the written sources into compile_commands.json, for editors.
  if(CMAKE_EXPORT_COMPILE_COMMANDS)
    add_library(written-${list} OBJECT EXCLUDE_FROM_ALL ${read})
    target_link_libraries(written-${list} PRIVATE options libraries)
    target_include_directories(written-${list} PRIVATE ${base})
  endif()
  set(${list} ${folders} woven-${list} PARENT_SCOPE)
endfunction()

macro(add_folder name)
  if(${ARGC} GREATER 1)
    set(files ${ARGN})
    if(NOT ${name} IN_LIST SINGLE_FILES)
      join_files(files ${name})
    endif()
    add_library(${name} ${FOLDER_LIBRARIES} ${files})
    target_link_libraries(${name} PUBLIC options libraries)
    list(APPEND folders ${name})
  endif()
endmacro()

# join_files(LIST name): puts joined files into LIST, each of which includes up to FILES_AT_ONCE of the source files.
# See Options.cmake.
function(join_files list name)
  if(FILES_AT_ONCE EQUAL 1)
    return()
  endif()
  list(LENGTH ${list} count)
  math(EXPR last "(${count} - 1) / ${FILES_AT_ONCE}")
  set(number 0)
  foreach(file ${${list}})
    # The path is relative, so that all checkouts can share the compiler's cache.
    file(RELATIVE_PATH path ${CMAKE_BINARY_DIR}/joined ${file})
    string(APPEND text${number} "#include \"${path}\"\n")
    list(APPEND files${number} ${file})
    math(EXPR number "(${number} + 1) % (${last} + 1)")
  endforeach()
  set(results)
  foreach(number RANGE ${last})
    set(joined ${CMAKE_BINARY_DIR}/joined/${name}${number}.cpp)
    file(CONFIGURE OUTPUT ${joined} CONTENT "${text${number}}")
    # Some of the files are made by tools/weave.
    set_source_files_properties(${joined} PROPERTIES OBJECT_DEPENDS "${files${number}}")
    list(APPEND results ${joined})
  endforeach()
  set(${list} ${results} PARENT_SCOPE)
endfunction()

# join_tests(program except...): joins the program's sources whose names end in Test or Story, except for these. Tests
# often use the same short names, so each file gets a namespace of its own. Its headers are included before that.
function(join_tests program)
  if(FILES_AT_ONCE EQUAL 1)
    return()
  endif()
  get_target_property(sources ${program} SOURCES)
  foreach(file ${sources})
    get_filename_component(name ${file} NAME_WE)
    if(name MATCHES "(Test|Story)$" AND NOT name IN_LIST ARGN)
      list(REMOVE_ITEM sources ${file})
      file(RELATIVE_PATH path ${CMAKE_SOURCE_DIR} ${file})
      list(APPEND tests ${path})
    endif()
  endforeach()
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${tests})
  while(tests)
    # The order stays, because plays that follow each other use the same game.
    list(SUBLIST tests 0 ${TESTS_AT_ONCE} files)
    list(REMOVE_ITEM tests ${files})
    # A folder that doesn't fit begins the next joined file. So a new test changes few joined files.
    if(tests)
      list(GET tests 0 next)
      get_filename_component(folder ${next} DIRECTORY)
      set(begun ${files})
      list(FILTER begun INCLUDE REGEX "^${folder}/[^/]*$")
      if(NOT begun STREQUAL files)
        list(REMOVE_ITEM files ${begun})
        list(PREPEND tests ${begun})
      endif()
    endif()
    set(text)
    foreach(file ${files})
      file(STRINGS ${file} headers REGEX "^#include")
      list(JOIN headers "\n" headers)
      get_filename_component(name ${file} NAME_WE)
      string(APPEND text "${headers}\nnamespace ${name} {\n#include \"${file}\"\n}\n")
    endforeach()
    # It is named after its first test, so that a new joined file doesn't rename the others.
    list(GET files 0 first)
    set(joined ${CMAKE_BINARY_DIR}/joined/${first})
    file(CONFIGURE OUTPUT ${joined} CONTENT "${text}")
    list(APPEND sources ${joined})
  endwhile()
  set_target_properties(${program} PROPERTIES SOURCES "${sources}")
endfunction()

# add_program(name sources... EXCEPT folder FOLDERS folders... LIBRARIES others...): sources may be patterns,
# which also find files in the folders below.
function(add_program name)
  cmake_parse_arguments(PARSE_ARGV 1 program "" "EXCEPT" "FOLDERS;LIBRARIES")
  list(TRANSFORM program_UNPARSED_ARGUMENTS PREPEND ${CMAKE_SOURCE_DIR}/)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${program_UNPARSED_ARGUMENTS})
  if(program_EXCEPT)
    list(FILTER sources EXCLUDE REGEX "/${program_EXCEPT}/")
  endif()
  if(sources)
    add_executable(${name} ${sources})
    target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR})
    target_link_libraries(${name} PRIVATE ${program_FOLDERS} options libraries ${program_LIBRARIES})
  endif()
endfunction()

# read_once(program header): in the release build, all sources of the program get this header already compiled. The dev
# build doesn't do that, so it finds missing includes.
function(read_once name header)
  if(TARGET ${name} AND CMAKE_BUILD_TYPE STREQUAL "Release")
    # With <>, CMake writes no absolute path, so that all checkouts can share the compiler's cache.
    target_precompile_headers(${name} PRIVATE <${header}>)
    # An updated compiler can't use what the old one has compiled. It then reads the header itself, which is no error.
    set_target_properties(${name} PROPERTIES PCH_WARN_INVALID OFF)
  endif()
endfunction()

# add_targets(name targets...): a target that builds all of these targets that exist.
function(add_targets name)
  add_custom_target(${name})
  foreach(target ${ARGN})
    if(TARGET ${target})
      add_dependencies(${name} ${target})
    endif()
  endforeach()
endfunction()
