# Compiler settings shared by every target, as the interface library `options`.
set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_CXX_FLAGS_RELEASE "-O2 -g1")

option(VERDANIA_SANITIZE "Build with the address and undefined behaviour sanitizers" OFF)
option(VERDANIA_VARIABLES "Let debuggers show variables, not only lines and functions: takes a sixth longer" OFF)
if(VERDANIA_VARIABLES)
  set(CMAKE_CXX_FLAGS_DEBUG "-O0 -g -pipe")
else()
  set(CMAKE_CXX_FLAGS_DEBUG "-O0 -g1 -pipe")
endif()

set(FOLDER_LIBRARIES OBJECT)
add_library(options INTERFACE)
target_include_directories(options INTERFACE ${CMAKE_SOURCE_DIR}/src)
target_compile_options(options INTERFACE -Wall -Wextra -Wno-unused-parameter
  -Wno-missing-field-initializers
  # On ARM, `char` has no sign and numbers are rounded otherwise, unless these options say so.
  -fsigned-char -ffp-contract=off
  # When g++ 12 optimises, it wrongly reports these problems in its own strings, variants and coroutines.
  -Wno-restrict -Wno-array-bounds -Wno-stringop-overflow -Wno-stringop-overread -Wno-maybe-uninitialized
  -Wno-free-nonheap-object -Wno-dangling-pointer -Wno-use-after-free)
# Newer compilers have new warnings. These must not stop a player's build.
if(CMAKE_CXX_COMPILER_VERSION VERSION_LESS 13)
  target_compile_options(options INTERFACE -Werror)
endif()
if(VERDANIA_SANITIZE)
  target_compile_options(options INTERFACE -O1 -fsanitize=address,undefined -fno-sanitize-recover=undefined
    -fno-omit-frame-pointer)
  target_link_options(options INTERFACE -fsanitize=address,undefined)
elseif(CMAKE_BUILD_TYPE STREQUAL "Debug")
  # Debuggers find the debug data in files beside the objects, so linking takes half the time. Sanitizers don't
  # find them.
  target_compile_options(options INTERFACE -gsplit-dwarf)
  # Each folder is linked by itself, so that a changed file doesn't change the programs. They load all folders
  # that they name, also those that only register themselves.
  set(FOLDER_LIBRARIES SHARED)
  set(CMAKE_LINK_DEPENDS_NO_SHARED ON)
  add_link_options(-Wl,--no-as-needed)
endif()

# Most of the compiler's time goes into reading headers. So the release build compiles up to 24 files of a library
# together, except for those in SINGLE_FILES, and fewer tests, so that a changed test is compiled soon. The practice server
# isn't joined: its files often use the same short names.
set(FILES_AT_ONCE 1)
if(CMAKE_BUILD_TYPE STREQUAL "Release")
  set(FILES_AT_ONCE 24)
endif()
set(TESTS_AT_ONCE 14)
set(SINGLE_FILES pack)

# A compiler takes up to 1 GB of memory. So only as many run at once as fit into the computer's memory, with 1 GB left
# for other programs.
cmake_host_system_information(RESULT megabytes QUERY TOTAL_PHYSICAL_MEMORY)
math(EXPR compilers "${megabytes} / 1000 - 1")
if(compilers LESS 1)
  set(compilers 1)
endif()
set_property(GLOBAL PROPERTY JOB_POOLS compilers=${compilers})
set(CMAKE_JOB_POOL_COMPILE compilers)
set(CMAKE_JOB_POOL_PRECOMPILE_HEADER compilers)

# All checkouts on a machine share one cache. For that, paths below the checkout are treated as relative ones.
find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR}
    CCACHE_DEPEND=1 CCACHE_NOHASHDIR=1
    CCACHE_SLOPPINESS=pch_defines,time_macros ${CCACHE})
endif()
find_program(MOLD mold)
find_program(LLD ld.lld)
if(MOLD)
  add_link_options(-fuse-ld=mold)
elseif(LLD)
  add_link_options(-fuse-ld=lld)
endif()
