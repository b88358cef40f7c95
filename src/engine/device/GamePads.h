#pragma once

#include <cstdint>

union SDL_Event;

namespace engine {

class Input;

// The game pads of the machine, for a window. All of them act as one; they may come and go at any time.
class GamePads {
 public:
  explicit GamePads(Input& input);
  ~GamePads();
  GamePads(const GamePads&) = delete;

  // Hands on what concerns a pad, and passes over everything else.
  void Take(const SDL_Event& event);

 private:
  void Move(int32_t axis, float value);
  void Remove(int32_t pad);

  Input& input_;
  const bool isStarted_;
  bool isPulled_[2] = {};  // the triggers
};

}  // namespace engine
