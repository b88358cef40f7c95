#pragma once

#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"
#include "engine/objects/Map.h"
#include "engine/scene/SceneObject.h"
#include "ui/displays/IStateSwitcher.h"
#include "ui/displays/StateColor.h"

namespace engine {
class Graphic;
}

namespace Morvik {

// Base of those that paint something in the colour of its state.
class ColorStateSwitcherBase : public BehaviourBase, public virtual IStateSwitcher {
 public:
  std::string id;                     // none: made of its kind and the name of its object
  Ref<engine::SceneObject> goSwitch;  // carried for others to read
  std::vector<Ref<StateColor>> states;
  bool useDefaultState = true;  // else a state without a colour, and a reset, change nothing
  Ref<StateColor> defaultState;

  std::string ID() override { return id; }
  void ResetState() override;
  void SetState(ObjectState state) override;
  // As the colour scheme had them when they were first needed.
  const engine::Map<ObjectState, engine::Color>& StateColors();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

  virtual std::string IdPrefix() { return "object-"; }
  // What is painted, or none.
  virtual engine::Graphic* Target() { return nullptr; }

 private:
  engine::Map<ObjectState, engine::Color> stateColors_;
};

}  // namespace Morvik
