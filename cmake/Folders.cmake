# One library a source folder, and programs made of several folders. Object libraries keep static registrations
# (reflection, patch slots) that a linker would drop from a static library; as one doesn't pass on the objects of
# another, each program names all of its folders. The dev build makes shared ones of them (see Options.cmake).
# What has no sources yet is left out.

# add_folders(LIST path name...): a library `name` of the sources in path/name; those that have any join LIST.
function(add_folders list path)
  set(folders ${${list}})
  foreach(name ${ARGN})
    file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${path}/${name}/*.cpp)
    add_folder(${name} ${sources})
  endforeach()
  set(${list} ${folders} PARENT_SCOPE)
endfunction()

# The same, of copies of the sources into which the slots for patches are woven. A library of a folder `a/b` is
# called `b`. Whoever names the LIST also reads the woven headers, before the written ones. No folder may include
# files of a later one; those that go in circles stand together, as "map+building".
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
      # A list of members for every eight headers, as tools/weave writes them.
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

# add_program(name sources... EXCEPT folder FOLDERS folders... LIBRARIES others...): sources may be patterns, which
# also find files in folders below.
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

# add_targets(name targets...): builds all of these that there are.
function(add_targets name)
  add_custom_target(${name})
  foreach(target ${ARGN})
    if(TARGET ${target})
      add_dependencies(${name} ${target})
    endif()
  endforeach()
endfunction()
