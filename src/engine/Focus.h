#pragma once

#include "engine/Ref.h"

namespace engine {

class SceneObject;

// The one UI object that a client's keyboard works on: Client::Current().Of<Focus>().
class Focus {
 public:
  SceneObject* Selected() const { return selected_; }
  void Select(SceneObject* object);

  // Hands what was typed to the selected object, if that takes text.
  void Update();

 private:
  Link<SceneObject> selected_;
};

}  // namespace engine
