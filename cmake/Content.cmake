# Makes tables, texts and towns from content/. They are written to the folder `content` of the build.
set(PYTHON /usr/bin/python3)
set(CONTENT_FOLDER ${CMAKE_BINARY_DIR}/content)

# Each of these files gets a new time only when its own part has changed. So a new text doesn't lead to new
# pictures.
file(GLOB sheets CONFIGURE_DEPENDS content/tables/*.py content/tables/*.js content/tables/*.tsv content/texts/*.tsv content/towns/*.tsv)
file(GLOB things CONFIGURE_DEPENDS content/things/*.tsv)
# This file changes when a sheet is removed. Otherwise ninja wouldn't notice that.
set(SHEETS ${CMAKE_BINARY_DIR}/sheets.txt)
file(CONFIGURE OUTPUT ${SHEETS} CONTENT "${sheets};${things}" @ONLY)
set(TABLES ${CONTENT_FOLDER}/tables.made ${CONTENT_FOLDER}/texts.made)
add_custom_command(OUTPUT ${TABLES}
  COMMAND ${PYTHON} ${CMAKE_SOURCE_DIR}/content/tables/make.py ${CONTENT_FOLDER}
  DEPENDS ${sheets} ${things} ${SHEETS} COMMENT "Making tables, texts and towns" VERBATIM)
add_custom_target(tables DEPENDS ${TABLES})

# The icons and fonts from other authors.
set(NPM_FOLDER ${CMAKE_SOURCE_DIR}/build/npm)
add_custom_command(OUTPUT ${NPM_FOLDER}/package-lock.json
  COMMAND ${CMAKE_SOURCE_DIR}/tools/icons-and-fonts
  DEPENDS content/package.json content/package-lock.json tools/icons-and-fonts
  COMMENT "Looking for icons and fonts" VERBATIM)

# The sheets of pictures, and the skeletons. Pictures that would look the same aren't drawn again.
file(GLOB drawings CONFIGURE_DEPENDS content/art/*.py)
add_custom_command(OUTPUT ${CONTENT_FOLDER}/art.made
  COMMAND ${PYTHON} ${CMAKE_SOURCE_DIR}/content/art/make.py ${CONTENT_FOLDER}
  COMMAND ${CMAKE_COMMAND} -E touch ${CONTENT_FOLDER}/art.made
  DEPENDS ${drawings} ${things} ${NPM_FOLDER}/package-lock.json COMMENT "Drawing pictures" VERBATIM
  JOB_POOL compilers)
add_custom_target(art DEPENDS ${CONTENT_FOLDER}/art.made)

# The picture of a new town, over which the intro moves. It has no people, because they would stand still.
set(PRELUDE ${CONTENT_FOLDER}/Prelude/Verdania.png)
add_custom_command(OUTPUT ${PRELUDE}
  COMMAND ${CMAKE_COMMAND} -E make_directory ${CONTENT_FOLDER}/Prelude
  COMMAND ${PYTHON} ${CMAKE_SOURCE_DIR}/content/art/preview.py ${CONTENT_FOLDER} ${PRELUDE} --size 1920 1080 --nobody
  DEPENDS ${CONTENT_FOLDER}/art.made ${CONTENT_FOLDER}/tables.made COMMENT "Drawing the intro" VERBATIM)

# The sounds and the music. This needs as much memory as two compilers, so one compiler less runs meanwhile.
file(GLOB sounds CONFIGURE_DEPENDS content/sounds/*.py)
add_custom_command(OUTPUT ${CONTENT_FOLDER}/sounds.made
  COMMAND ${PYTHON} ${CMAKE_SOURCE_DIR}/content/sounds/make.py ${CONTENT_FOLDER}
  COMMAND ${CMAKE_COMMAND} -E touch ${CONTENT_FOLDER}/sounds.made
  DEPENDS ${sounds} COMMENT "Making sounds" VERBATIM JOB_POOL compilers)

# With this target they are made while the compilers run. With `package` alone they would wait for the packer, which
# must be compiled first.
add_custom_target(intro-and-sounds DEPENDS ${PRELUDE} ${CONTENT_FOLDER}/sounds.made)

# The folder that the game reads. The packer checks everything and then writes it.
set(PACKAGE_FOLDER ${CMAKE_BINARY_DIR}/package)
file(GLOB_RECURSE written CONFIGURE_DEPENDS content/layouts/*.xml content/scripts/*.lua content/settings/*.txt)
add_custom_command(OUTPUT ${PACKAGE_FOLDER}/version.txt
  COMMAND packer ${CMAKE_SOURCE_DIR}/content ${CONTENT_FOLDER} ${NPM_FOLDER}/node_modules ${PACKAGE_FOLDER}
  DEPENDS packer NOTICE content/fonts.txt ${written} ${TABLES} ${CONTENT_FOLDER}/art.made
    ${PRELUDE} ${CONTENT_FOLDER}/sounds.made
  COMMENT "Checking and packing the content" VERBATIM)
add_custom_target(package DEPENDS ${PACKAGE_FOLDER}/version.txt)
