# A second checkout or build folder takes most objects from the cache. Beside a precompiled header ccache caches
# nothing without these settings; CCACHE_INODECACHE spares it reading that header's 100 MB for each source file.
find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env
    CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
    CCACHE_INODECACHE=1 CCACHE_PCH_EXTSUM=1 ${CCACHE})
  add_compile_options(-fpch-preprocess)
endif()

# Each compilation of a header gives a file that differs in some bits, and with it everything would be cached anew. So
# ccache compares this sum instead. Only for a header that names nothing but the standard library.
function(sum_precompiled_header target header)
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${header})
  file(SHA256 ${header} sum)
  file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/CMakeFiles/${target}.dir/cmake_pch.hxx.gch.sum CONTENT ${sum})
endfunction()
