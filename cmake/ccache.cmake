# A second checkout or build folder takes most objects from the cache. Beside a precompiled header ccache caches
# nothing without these settings; CCACHE_INODECACHE spares it reading that header's 100 MB for each source file.
find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env
    CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
    CCACHE_INODECACHE=1 ${CCACHE})
  add_compile_options(-fpch-preprocess)
endif()
