#pragma once

#include <functional>
#include <string>

struct SDL_RWops;
struct SDL_Surface;

namespace engine {

class Texture;

namespace detail {

// What one of SDL's decoders makes of the bytes. Raises an exception when it makes nothing.
Texture* DecodeSurface(const std::string& bytes, const std::function<SDL_Surface*(SDL_RWops*)>& decoder);

}  // namespace detail

}  // namespace engine
