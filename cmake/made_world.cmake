# The game's world is made when the game is built: the same names and the same seed give the same world.
layer(world_maker FOLDERS tools/world_builder LINKS rules)
target_include_directories(world_maker PUBLIC tools/world_builder)
program(world_builder tools/world_builder/main.cpp LINKS world_maker)
file(GLOB names CONFIGURE_DEPENDS data/names/*.txt)
add_custom_command(OUTPUT ${made}/ClubsBinary.rud ${made}/PastWinners.rud
  COMMAND world_builder --names ${CMAKE_SOURCE_DIR}/data/names --out ${made} > world.log
  DEPENDS world_builder ${names}
  COMMENT "Making the world")
add_custom_target(world DEPENDS ${made}/ClubsBinary.rud)
add_dependencies(shipped world)
