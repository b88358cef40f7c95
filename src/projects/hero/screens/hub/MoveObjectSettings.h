#pragma once

#include "engine/maths/Vector3.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

// One end of a flight, and what becomes of its object.
class MoveObjectSettings {
 public:
  Ref<engine::SceneObject> settedObject;
  // First off, then on: with both it is switched off and on again.
  bool enableObjectOnStart = true;
  bool disableObjectOnStart = true;
  bool enableObjectOnEnd = true;
  bool disableObjectOnEnd = true;
  bool returnPosition = true;  // to where it was at the start
  engine::Vector3 initialPosition;

  engine::SceneObject* SettedObject() const { return settedObject; }
  // In the world.
  engine::Vector3 Position() const { return settedObject->transform->Position(); }
  void SetPosition(const engine::Vector3& position) { settedObject->transform->SetPosition(position); }

  void OnStartObject();
  void OnEndObject();

  static void Describe(engine::Type& type);

 private:
  void Switch(bool off, bool on);
};

}  // namespace Morvik
