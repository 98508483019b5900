# The libraries we call, each as one imported target whose headers count as the system's own.

find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(CURL REQUIRED)
find_package(OpenSSL REQUIRED)

function(wrap_packages target)
    pkg_check_modules(${ARGV1} REQUIRED IMPORTED_TARGET ${ARGN})
    add_library(${target} INTERFACE IMPORTED GLOBAL)
    target_link_libraries(${target} INTERFACE PkgConfig::${ARGV1})
endfunction()

wrap_packages(Json::Json nlohmann_json)
wrap_packages(Text::Text freetype2 harfbuzz)
wrap_packages(Gles::Gles glesv2 egl libpng)
wrap_packages(X11::X11 x11)
if(NOT TARGET SDL2::SDL2)
    wrap_packages(SDL2::SDL2 sdl2)
endif()
if(BUILD_TESTING)
    find_package(GTest REQUIRED)
    find_package(benchmark REQUIRED)
    wrap_packages(HttpServer::HttpServer cpp-httplib)
endif()

# The navigation library has neither pkg-config nor CMake files.
find_path(RECAST_INCLUDE DetourNavMesh.h PATH_SUFFIXES recastnavigation REQUIRED)
find_library(RECAST_LIBRARY Recast REQUIRED)
find_library(DETOUR_LIBRARY Detour REQUIRED)
add_library(Recast::Recast INTERFACE IMPORTED GLOBAL)
target_include_directories(Recast::Recast SYSTEM INTERFACE ${RECAST_INCLUDE})
target_link_libraries(Recast::Recast INTERFACE ${RECAST_LIBRARY} ${DETOUR_LIBRARY})
