# One OBJECT library a source folder, and programs made of several folders. Object libraries keep static
# registrations (reflection, patch slots) that a linker would drop from a static library; as one doesn't
# pass on the objects of another, each program names all of its folders. What has no sources yet is left out.

# add_folders(LIST path name...): a library `name` of the sources in path/name; those that have any join LIST.
function(add_folders list path)
  set(folders ${${list}})
  foreach(name ${ARGN})
    file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${path}/${name}/*.cpp)
    if(sources)
      add_library(${name} OBJECT ${sources})
      target_link_libraries(${name} PUBLIC options libraries)
      list(APPEND folders ${name})
    endif()
  endforeach()
  set(${list} ${folders} PARENT_SCOPE)
endfunction()

# add_program(name sources... FOLDERS folders... LIBRARIES others...): sources may be patterns,
# which also find files in folders below.
function(add_program name)
  cmake_parse_arguments(PARSE_ARGV 1 program "" "" "FOLDERS;LIBRARIES")
  list(TRANSFORM program_UNPARSED_ARGUMENTS PREPEND ${CMAKE_SOURCE_DIR}/)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${program_UNPARSED_ARGUMENTS})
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
