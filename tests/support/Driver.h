#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/device/Key.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector2.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace engine {

// Operates a client as a player does and reads what a player sees, for tests:
//
//   Driver driver(client);
//   driver.Click("Shop/Buy");
//   EXPECT_EQ(driver.Text("Shop/Price"), "200");
//
// A path begins with the name of an object anywhere in the scene, active ones first. Whatever can't be done
// or read raises an error that says why.
class Driver {
 public:
  double frameTime = 0.02;  // seconds

  explicit Driver(Client& client) : client_(client) {}

  // Each touch takes effect in a frame of its own. Fingers are numbered from 0.
  void Press(std::string_view path, int32_t finger = 0);
  void MoveTo(std::string_view path, int32_t finger = 0);
  void MoveBy(const Vector2& pixels, int32_t finger = 0);
  void Release(int32_t finger = 0);
  void Click(std::string_view path);
  void Hold(std::string_view path, double seconds);
  // Over several frames.
  void Drag(std::string_view from, std::string_view to);
  void Drag(std::string_view from, const Vector2& pixels);
  void Press(Key key);  // and releases it
  void Type(std::string text);
  // Runs frames without doing anything.
  void Wait(double seconds);
  void Frame() { client_.Frame(frameTime); }

  SceneObject* Find(std::string_view path) const;
  template <class T>
  T* Get(std::string_view path) const {
    if (T* found = Find(path)->GetBelow<T>(true)) return found;
    throw std::runtime_error(std::string(path) + " has no " + Type::NameOf(typeid(T)));
  }
  // Of the object, or of the first one below it that has such a thing.
  std::string Text(std::string_view path) const;
  engine::Color Color(std::string_view path) const;
  float Fill(std::string_view path) const;
  // With that of the groups above it.
  float Alpha(std::string_view path) const;
  // Its centre on the screen, in pixels from the lower left corner.
  Vector2 Position(std::string_view path) const;
  bool IsActive(std::string_view path) const { return Find(path)->IsActive(); }

 private:
  Vector2 Place(int32_t finger) const;
  void Glide(std::string_view from, const Vector2& to);

  Client& client_;
};

}  // namespace engine
