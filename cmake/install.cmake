# A game that runs without its source tree: `cmake --install`, or a Debian package by `cpack`.
# The program finds what it ships in ../share/corvallen, so the whole can be moved to any prefix.
install(TARGETS corvallen DESTINATION games)
install(TARGETS corvallen_service DESTINATION bin)
install(DIRECTORY data/ ${made}/ DESTINATION share/corvallen
  REGEX "/(made/careers|data/desktop|data/names)$" EXCLUDE)
install(FILES data/desktop/corvallen.desktop DESTINATION share/applications)
add_custom_command(OUTPUT corvallen.png DEPENDS data/pictures/start/crest.svg
  COMMAND ${RSVG_CONVERT} --height=256 --page-width=256 --page-height=256 --left=21 --output=corvallen.png
    ${CMAKE_SOURCE_DIR}/data/pictures/start/crest.svg)
add_custom_target(icon DEPENDS corvallen.png)
add_dependencies(shipped icon)
install(FILES ${CMAKE_BINARY_DIR}/corvallen.png DESTINATION share/icons/hicolor/256x256/apps)
install(FILES README.md DESTINATION share/doc/corvallen)
install(DIRECTORY docs DESTINATION share/doc/corvallen)

set(CPACK_GENERATOR DEB)
set(CPACK_PACKAGE_NAME corvallen)
set(CPACK_PACKAGE_CONTACT "The makers of Corvallen")
set(CPACK_PACKAGE_DESCRIPTION_SUMMARY "football club management game")
set(CPACK_PACKAGE_DESCRIPTION "Pick the team, argue with the board and sign the striker nobody else has noticed,
while 43 leagues in 18 countries live on around you.")
set(CPACK_STRIP_FILES ON)
set(CPACK_DEBIAN_FILE_NAME DEB-DEFAULT)
set(CPACK_DEBIAN_PACKAGE_SECTION games)
set(CPACK_DEBIAN_PACKAGE_SHLIBDEPS ON)
# What no linker knows of: the fonts, and the graphics driver that is loaded while the game runs.
set(CPACK_DEBIAN_PACKAGE_DEPENDS "fonts-inter, fonts-noto-cjk, libgl1, libegl1, libgles2, libgl1-mesa-dri")
include(CPack)
