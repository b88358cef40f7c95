#pragma once

#include <memory>
#include <string>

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
  // Shows what the client has drawn, with the next refresh of the screen; unless it shows that already.
  void Show();

 private:
  struct Window;

  void Resize();
  void ShowCursor();

  Client& client_;
  std::unique_ptr<Window> window_;
  std::unique_ptr<GamePads> pads_;
};

}  // namespace engine
