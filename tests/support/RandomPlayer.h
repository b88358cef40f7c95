#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/device/Key.h"
#include "engine/maths/Vector2.h"
#include "engine/scene/Random.h"

namespace engine {
class Input;
class SceneObject;
}  // namespace engine

namespace Morvik {

class TestClient;

// A player who clicks, drags and presses whatever there is, by a seed. He has a mouse and keys, and so can't
// click while the cursor is locked.
//
//   RandomPlayer player(client, seed);
//   player.moves.push_back([&] { client.Run(60); });
//   player.Fumble(200);
//   ASSERT_FALSE(HasFailure()) << player.LastSteps();
class RandomPlayer {
 public:
  std::vector<engine::Key> keys = {engine::Key::Enter};  // those that he presses beside Escape
  std::vector<std::function<void()>> moves;              // what else may happen to him in this game
  // Whether he may click where the pointer hits this object: to keep him from quitting, say.
  std::function<bool(engine::SceneObject*)> mayClick = [](engine::SceneObject*) { return true; };
  std::function<void()> afterFrame = [] {};
  engine::Random dice;

  RandomPlayer(TestClient& client, uint64_t seed);

  // Random steps with short pauses: mostly clicks, else keys, Escape, `moves` and looking away.
  void Fumble(int32_t steps);
  // Clicks something that is visible, now and then twice or with a drag. False if he finds nothing.
  bool ClickAnywhere();
  // Taps or holds one of `keys`. A held key stays down until it is drawn again, through all pages and scenes.
  void PressAnyKey();
  // Turns to another program and back.
  void LookAway();

  void Tap(engine::Key key);
  // False if the mouse can't get at the object, or there is none.
  bool Click(engine::SceneObject* object, const engine::Vector2& drag = {});
  // Clicks the object of that path if it is shown, and waits a moment for what comes of it.
  bool ClickOn(const std::string& path);
  // Runs frames.
  void Wait(double seconds);
  // Repeats the step until the goal is reached. After `patience` seconds the test fails with a picture.
  void Until(const std::string& goal, const std::function<bool()>& isReached,
             const std::function<void()>& step, double patience = 40);

  // The object of that path, if it is active.
  engine::SceneObject* Shown(const std::string& path);
  // Where the mouse can get at the object.
  std::optional<engine::Vector2> Reach(engine::SceneObject* object);

  // A number from 0 to one below `sides`.
  int32_t Roll(size_t sides) { return dice.Int(0, static_cast<int32_t>(sides)); }
  template <class T>
  T Any(std::initializer_list<T> choices) {
    return choices.begin()[Roll(choices.size())];
  }

  // Adds a line to his diary.
  void Note(const std::string& step);
  // The end of the diary, for the message of a failure.
  std::string LastSteps() const;

 private:
  TestClient& client_;
  engine::Input& input_;
  std::deque<std::string> diary_;
};

}  // namespace Morvik
