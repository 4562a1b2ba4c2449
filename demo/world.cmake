# The demo world is made from text. Each part is built again only when its sources change.
set(CONTENT ${CMAKE_BINARY_DIR}/content)

# Few at a time: a song that has to be recorded anew takes a gigabyte of memory.
set_property(GLOBAL APPEND PROPERTY JOB_POOLS sound=3)

# One part of the sound: the charts, a song by its name, the effects, or the voices.
function(add_sound part comment)
  add_custom_command(
    OUTPUT ${CONTENT}/${part}.stamp
    COMMAND ${CMAKE_CURRENT_SOURCE_DIR}/sound_build.py ${CONTENT} ${part}
    COMMAND ${CMAKE_COMMAND} -E touch ${CONTENT}/${part}.stamp
    DEPENDS sound_build.py ${ARGN}
    JOB_POOL sound
    COMMENT ${comment} VERBATIM)
  set_property(DIRECTORY APPEND PROPERTY sound ${CONTENT}/${part}.stamp)
endfunction()

file(GLOB chart_sources CONFIGURE_DEPENDS stages/*)
file(GLOB songs CONFIGURE_DEPENDS music/*.song)
file(GLOB studio CONFIGURE_DEPENDS music/studio/*)
file(GLOB effect_sources CONFIGURE_DEPENDS sounds/*.* sounds/recordings/se_story/*)
add_sound(charts "Charts" ${chart_sources} ${songs} music/song.py music/music.py music/songs.json)
foreach(song ${songs})
  get_filename_component(name ${song} NAME_WE)
  file(GLOB recordings CONFIGURE_DEPENDS music/recordings/${name}*.ogg)
  add_sound(${name} "Song ${name}" ${song} music/song.py music/drums.py music/music.py music/songs.json ${studio}
            ${recordings})
endforeach()
add_sound(effects "Effects" ${effect_sources} music/drums.py)
file(GLOB voices CONFIGURE_DEPENDS sounds/voices.* sounds/recordings/*/made-of.json stories/*/*.tsv)
add_sound(voices "Voices" ${voices} sounds/sheets.py)
get_property(sound DIRECTORY PROPERTY sound)
add_custom_target(demo_sound ALL DEPENDS ${sound})

file(GLOB master_sources CONFIGURE_DEPENDS master/*.py master/schema.txt master/tables/* artists/cast/artists.json
     artists/photographs/cards.json music/songs.json sounds/voices.txt ../assets/data/Master_AssetTutorial.json)
add_custom_command(
  OUTPUT ${CONTENT}/master.stamp
  COMMAND ${CMAKE_CURRENT_SOURCE_DIR}/master/build.py ${CONTENT}
  COMMAND ${CMAKE_COMMAND} -E touch ${CONTENT}/master.stamp
  DEPENDS ${master_sources} ${CONTENT}/charts.stamp ${CONTENT}/artists.stamp
  COMMENT "Tables of the demo world" VERBATIM)
add_custom_target(demo_master ALL DEPENDS ${CONTENT}/master.stamp)

# Finished photographs and models lie in the repository. Only those are made again whose artist, dress, pose or place changed.
file(GLOB artist_sources CONFIGURE_DEPENDS artists/*.py artists/*/*.py artists/*/*.cpp artists/*/*.h artists/cast/artists.json)
add_custom_command(
  OUTPUT ${CONTENT}/artists.stamp
  COMMAND ${CMAKE_CURRENT_SOURCE_DIR}/artists/build.py --into ${CONTENT}
  COMMAND ${CMAKE_COMMAND} -E touch ${CONTENT}/artists.stamp
  DEPENDS ${artist_sources} artists/made.json master/tables/characters.table
  COMMENT "Photographs and models of the artists" VERBATIM)

file(GLOB art_sources CONFIGURE_DEPENDS art/*.py art/*.json art/draw/*.py)
add_custom_command(
  OUTPUT ${CONTENT}/pictures.stamp
  COMMAND ${CMAKE_CURRENT_SOURCE_DIR}/art/build.py ${CONTENT}
  COMMAND ${CMAKE_COMMAND} -E touch ${CONTENT}/pictures.stamp
  DEPENDS ${art_sources} ${CONTENT}/artists.stamp
  COMMENT "Pictures of the demo world" VERBATIM)
add_custom_target(demo_art ALL DEPENDS ${CONTENT}/pictures.stamp)

file(GLOB_RECURSE named_in CONFIGURE_DEPENDS ../assets/*.xml ../assets/*.json ../assets/*.clip ../engine/*.cpp ../game/*.cpp
     ../game/*.h ../main/*.cpp)
add_custom_command(
  OUTPUT ${CONTENT}/named.stamp
  COMMAND ${CMAKE_CURRENT_SOURCE_DIR}/tools/check_names.py ${CONTENT}/pictures ${CMAKE_SOURCE_DIR}/assets
          ${CMAKE_SOURCE_DIR}/engine ${CMAKE_SOURCE_DIR}/game ${CMAKE_SOURCE_DIR}/main ${CONTENT}/data ${CONTENT}/master
  COMMAND ${CMAKE_COMMAND} -E touch ${CONTENT}/named.stamp
  DEPENDS tools/check_names.py ${named_in} ${CONTENT}/pictures.stamp ${CONTENT}/master.stamp
  COMMENT "Names of pictures and texts" VERBATIM)
add_custom_target(demo_named ALL DEPENDS ${CONTENT}/named.stamp)

file(MAKE_DIRECTORY ${CONTENT})
file(CREATE_LINK ${CMAKE_CURRENT_SOURCE_DIR}/artists/models ${CONTENT}/models SYMBOLIC)
file(GLOB models CONFIGURE_DEPENDS artists/models/*)

file(GLOB web_sources CONFIGURE_DEPENDS web/*.html)
add_custom_command(
  OUTPUT ${CONTENT}/web.stamp
  COMMAND ${CMAKE_COMMAND} -E copy_directory ${CMAKE_CURRENT_SOURCE_DIR}/web ${CONTENT}/web
  COMMAND ${CMAKE_COMMAND} -E touch ${CONTENT}/web.stamp
  DEPENDS ${web_sources}
  COMMENT "Web pages of the demo world" VERBATIM)
add_custom_target(demo_web ALL DEPENDS ${CONTENT}/web.stamp)

add_executable(make-film movies/make-film.cpp)
target_link_libraries(make-film PRIVATE avformat avcodec avutil swscale)
add_custom_command(
  OUTPUT ${CONTENT}/movies.stamp
  COMMAND ${CMAKE_CURRENT_SOURCE_DIR}/movies/build.py ${CONTENT} $<TARGET_FILE:make-film>
  COMMAND ${CMAKE_COMMAND} -E touch ${CONTENT}/movies.stamp
  DEPENDS make-film movies/build.py movies/beat.py art/draw/movies.py art/draw/marks.py art/draw/photos.py
          art/draw/stage.py art/draw/svg.py sounds/effects.txt
  COMMENT "Movies of the demo world" VERBATIM)
add_custom_target(demo_movies ALL DEPENDS ${CONTENT}/movies.stamp)

# Each folder of sheets is an episode; a mistake in them stops the build, as does a picture or a voice that isn't there.
# Sheets beside the folders belong to all. An episode names its sheets for messages: wherever it is built, it is the same.
file(GLOB shared_sheets CONFIGURE_DEPENDS stories/*.tsv)
file(GLOB episodes CONFIGURE_DEPENDS stories/*/Start.tsv)
foreach(start ${episodes})
  get_filename_component(folder ${start} DIRECTORY)
  get_filename_component(name ${folder} NAME)
  file(GLOB sheets CONFIGURE_DEPENDS ${folder}/*.tsv)
  set(episode ${CONTENT}/scenarios/${name}.scenarios.json)
  add_custom_command(
    OUTPUT ${episode}
    COMMAND story demo/stories/${name} --import ${episode} --complete
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    DEPENDS story ${sheets} ${shared_sheets} ${sound} ${CONTENT}/pictures.stamp
    COMMENT "Episode ${name}" VERBATIM)
  list(APPEND stories ${episode})
endforeach()
add_custom_target(demo_stories ALL DEPENDS ${stories})

# All of it once more as bundles, for games that download their content.
add_custom_command(
  OUTPUT ${CONTENT}/host.stamp
  COMMAND python3 ${CMAKE_CURRENT_SOURCE_DIR}/tools/pack.py ${CONTENT} ${CMAKE_CURRENT_SOURCE_DIR}/bundles.json
          ${CONTENT}/host/Android
  COMMAND ${CMAKE_COMMAND} -E touch ${CONTENT}/host.stamp
  DEPENDS tools/pack.py bundles.json ${CONTENT}/pictures.stamp ${sound} ${CONTENT}/master.stamp ${stories} ${models}
  COMMENT "Content for downloading" VERBATIM)
add_custom_target(demo_host ALL DEPENDS ${CONTENT}/host.stamp)
