# What the build makes of content/: tables, texts and towns in the folder `content` of the build.
set(PYTHON /usr/bin/python3)
set(CONTENT_FOLDER ${CMAKE_BINARY_DIR}/content)

# Each mark changes its time only with what it stands for, so that a new text draws no picture.
file(GLOB sheets CONFIGURE_DEPENDS content/tables/*.py content/tables/*.tsv content/texts/*.tsv content/towns/*.tsv)
file(GLOB things CONFIGURE_DEPENDS content/things/*.tsv)
set(TABLES ${CONTENT_FOLDER}/tables.made ${CONTENT_FOLDER}/texts.made)
add_custom_command(OUTPUT ${TABLES}
  COMMAND ${PYTHON} ${CMAKE_SOURCE_DIR}/content/tables/make.py ${CONTENT_FOLDER}
  DEPENDS ${sheets} ${things} COMMENT "Making tables, texts and towns" VERBATIM)
add_custom_target(tables DEPENDS ${TABLES})

# The icons and fonts that others have made.
set(NPM_FOLDER ${CMAKE_SOURCE_DIR}/build/npm)
add_custom_command(OUTPUT ${NPM_FOLDER}/package-lock.json
  COMMAND ${CMAKE_SOURCE_DIR}/tools/icons-and-fonts
  DEPENDS content/package.json content/package-lock.json tools/icons-and-fonts
  COMMENT "Looking for icons and fonts" VERBATIM)

# Sheets of pictures and skeletons. What would look the same is not drawn again.
file(GLOB drawings CONFIGURE_DEPENDS content/art/*.py)
add_custom_command(OUTPUT ${CONTENT_FOLDER}/art.made
  COMMAND ${PYTHON} ${CMAKE_SOURCE_DIR}/content/art/make.py ${CONTENT_FOLDER}
  COMMAND ${CMAKE_COMMAND} -E touch ${CONTENT_FOLDER}/art.made
  DEPENDS ${drawings} ${things} ${NPM_FOLDER}/package-lock.json COMMENT "Drawing pictures" VERBATIM)
add_custom_target(art DEPENDS ${CONTENT_FOLDER}/art.made)

# The town as it stands at the beginning, over which the intro movie wanders. People would stand still in it.
set(PRELUDE ${CONTENT_FOLDER}/Prelude/Verdania.png)
add_custom_command(OUTPUT ${PRELUDE}
  COMMAND ${CMAKE_COMMAND} -E make_directory ${CONTENT_FOLDER}/Prelude
  COMMAND ${PYTHON} ${CMAKE_SOURCE_DIR}/content/art/preview.py ${CONTENT_FOLDER} ${PRELUDE} --size 1920 1080 --nobody
  DEPENDS ${CONTENT_FOLDER}/art.made ${CONTENT_FOLDER}/tables.made COMMENT "Drawing the intro" VERBATIM)
add_custom_command(OUTPUT ${CONTENT_FOLDER}/sounds.made
  COMMAND ${PYTHON} ${CMAKE_SOURCE_DIR}/content/sounds/make.py ${CONTENT_FOLDER}
  COMMAND ${CMAKE_COMMAND} -E touch ${CONTENT_FOLDER}/sounds.made
  DEPENDS content/sounds/make.py COMMENT "Making sounds" VERBATIM)

# The folder that the game reads, checked and packed of all that.
set(PACKAGE_FOLDER ${CMAKE_BINARY_DIR}/package)
file(GLOB_RECURSE written CONFIGURE_DEPENDS content/layouts/*.xml content/scripts/*.lua content/settings/*.txt)
add_custom_command(OUTPUT ${PACKAGE_FOLDER}/version.txt
  COMMAND packer ${CMAKE_SOURCE_DIR}/content ${CONTENT_FOLDER} ${NPM_FOLDER}/node_modules ${PACKAGE_FOLDER}
  DEPENDS packer content/fonts.txt ${written} ${TABLES} ${CONTENT_FOLDER}/art.made
    ${PRELUDE} ${CONTENT_FOLDER}/sounds.made
  COMMENT "Checking and packing the content" VERBATIM)
add_custom_target(package DEPENDS ${PACKAGE_FOLDER}/version.txt)
