# Sounds and music are worked out by a program that links nothing of the game, so no change to the game makes them anew.
batches(sound_recipes tools/sound_maker)
add_executable(sound_maker tools/sound_maker/main.cpp ${sound_recipes})
target_compile_options(sound_maker PRIVATE -O2 -fno-sanitize=all)
add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/sounds.made
  COMMAND ${CMAKE_COMMAND} -E make_directory ${made}/sounds
  COMMAND sound_maker ${made}/sounds
  COMMAND ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/sounds.made
  DEPENDS sound_maker
  COMMENT "Making the sounds")
add_custom_target(sounds DEPENDS ${CMAKE_BINARY_DIR}/sounds.made)
add_dependencies(shipped sounds)
