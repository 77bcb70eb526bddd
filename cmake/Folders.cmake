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
# may include files of a later one. Folders that include each other stand together, as "map+building".
function(add_woven_folders list path)
  string(REPLACE "+" ";" names "${ARGN}")
  set(folders ${${list}})
  set(base ${CMAKE_SOURCE_DIR}/${path})
  set(copies ${CMAKE_BINARY_DIR}/woven/${path})
  add_library(woven-${list} INTERFACE)
  target_compile_options(woven-${list} INTERFACE "SHELL:-iquote \"${copies}\""
    "SHELL:-iquote \"${CMAKE_BINARY_DIR}/woven\"")
  file(GLOB_RECURSE read CONFIGURE_DEPENDS ${base}/*.h)
  foreach(name ${names})
    file(GLOB headers CONFIGURE_DEPENDS ${base}/${name}/*.h)
    file(GLOB sources CONFIGURE_DEPENDS ${base}/${name}/*.cpp)
    list(APPEND read ${sources})
    list(TRANSFORM headers REPLACE ${base} ${copies})
    list(TRANSFORM sources REPLACE ${base} ${copies})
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
    endif()
  endforeach()
  if(woven)
    add_custom_command(OUTPUT ${woven} COMMAND weave ${base} woven/${path} ${ARGN} DEPENDS weave ${read}
      COMMENT "Weaving slots for patches into ${path}" VERBATIM)
  endif()
  set(${list} ${folders} woven-${list} PARENT_SCOPE)
endfunction()

macro(add_folder name)
  if(${ARGC} GREATER 1)
    add_library(${name} ${FOLDER_LIBRARIES} ${ARGN})
    target_link_libraries(${name} PUBLIC options libraries)
    list(APPEND folders ${name})
  endif()
endmacro()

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

# add_targets(name targets...): a target that builds all of these targets that exist.
function(add_targets name)
  add_custom_target(${name})
  foreach(target ${ARGN})
    if(TARGET ${target})
      add_dependencies(${name} ${target})
    endif()
  endforeach()
endfunction()
