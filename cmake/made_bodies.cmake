# Everybody from the neck down: garments in two details, skeletons and gestures. See docs/people.md.
batches(body_sources tools/models/bodies)
program(body_maker tools/models/bodies/main.cpp ${body_sources} LINKS figure space)
add_custom_command(OUTPUT ${made}/3DAssets/Bodies/Woman/Skeleton.glb
  COMMAND body_maker ${made}/3DAssets/Bodies
  DEPENDS body_maker
  COMMENT "Making the bodies, their clothes and their gestures")
add_custom_target(body_models DEPENDS ${made}/3DAssets/Bodies/Woman/Skeleton.glb)
add_dependencies(shipped body_models)
