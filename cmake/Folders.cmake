# One OBJECT library a source folder, and programs made of several folders. Object libraries keep static
# registrations (reflection, patch slots) that a linker would drop from a static library; as one doesn't
# pass on the objects of another, each program names all of its folders.

# add_folder(name path): all sources directly in src/<path> or <path>.
function(add_folder name path)
  file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${path}/*.cpp)
  if(NOT sources)
    return()
  endif()
  add_library(${name} OBJECT ${sources})
  target_link_libraries(${name} PUBLIC options libraries)
endfunction()

# use_folders(program name...): links the named folders into a program; a folder without sources counts as none.
function(use_folders program)
  foreach(name ${ARGN})
    if(TARGET ${name})
      target_link_libraries(${program} PRIVATE ${name})
    endif()
  endforeach()
  target_link_libraries(${program} PRIVATE options libraries)
endfunction()
