#pragma once

#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace engine {

class SceneObject;

// A component that wants to know when its object gets the focus or loses it.
class HandlesFocus : public virtual Interface {
 public:
  virtual void WhenFocused(bool focused) = 0;
};

// The one UI object that a client's keyboard works on: Client::Current().Of<Focus>().
class Focus {
 public:
  SceneObject* Selected() const { return selected_; }
  void Select(SceneObject* object);
  // A press elsewhere than on the selected object takes the focus from it.
  void Leave(SceneObject* pressed);

  // Hands what was typed in this frame to the selected object, if that takes text. Escape closes its list.
  void Update();

 private:
  Link<SceneObject> selected_;
};

}  // namespace engine
