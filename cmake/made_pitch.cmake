# What the pitch reads is worked out with the build: ball tables, formations, and the animations with their clips.
layer(figure FOLDERS tools/pitch/figure LINKS engine)
layer(pitch_repertoire FOLDERS tools/pitch/data LINKS figure pitch)
program(pitch_maker tools/pitch/data/main.cpp LINKS pitch_repertoire)
add_custom_command(OUTPUT ${made}/pitch/DB
  COMMAND ${CMAKE_COMMAND} -E rm -rf ${made}/pitch
  COMMAND pitch_maker ${made}/pitch
  DEPENDS pitch_maker
  COMMENT "Making the animations, formations and ball tables")
add_custom_target(pitch_data DEPENDS ${made}/pitch/DB)
add_dependencies(shipped pitch_data)

# Vector arithmetic that isn't inlined is ten times slower, which the tables and the tests would feel in every build.
target_compile_options(pitch PRIVATE -O2)
set_property(TARGET pitch PROPERTY DISABLE_PRECOMPILE_HEADERS ON) # they are compiled for another level

# To look at it and to measure it: see docs/pitch.md.
layer(pitch_spectator FOLDERS tools/pitch/study LINKS pitch_repertoire)
program(pitch_study EXCLUDE_FROM_ALL tools/pitch/study/main.cpp LINKS pitch_spectator)
program(pitch_survey EXCLUDE_FROM_ALL tools/pitch/survey/main.cpp LINKS pitch_spectator rules)
add_dependencies(pitch_study pitch_data)
add_dependencies(pitch_survey pitch_data world)
