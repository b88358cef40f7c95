#pragma once

#include <memory>
#include <string>

#include "engine/maths/Vector2.h"

union SDL_Event;

namespace engine {

class Client;
class GamePads;

// A window in which a person sees a client and plays it.
class Display {
 public:
  // Opens one as large as the client's screen, but no larger than the desktop. Where that can't be, it raises
  // an exception that says why.
  Display(Client& client, const std::string& title);
  ~Display();
  Display(const Display&) = delete;

  // Hands the client what its player has done since the last frame.
  void Read();
  // Waits for the player to do something, but no longer than so many seconds.
  void Wait(double seconds);
  // Shows what the client has drawn, with the next refresh of the screen; unless it shows that already.
  void Show();

 private:
  struct Window;

  // The window becomes as the client wants it.
  void FollowClient();
  void Resize();
  void ShowCursor();

  void Take(const SDL_Event& event);
  void TakeWindowEvent(const SDL_Event& event);
  void TakeMouseEvent(const SDL_Event& event);
  void TakeTouch(const SDL_Event& event);
  // Where something happened, in the client's pixels from the lower left corner. A touch is told as a part of
  // the window's width and height, a mouse in the window's units, both from the upper left corner.
  Vector2 PlaceOfTouch(float x, float y) const;
  Vector2 PlaceOfMouse(int x, int y) const;

  Client& client_;
  std::unique_ptr<Window> window_;
  std::unique_ptr<GamePads> pads_;
};

}  // namespace engine
