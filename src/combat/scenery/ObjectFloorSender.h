#pragma once

#include <string>

#include "core/services/BehaviourBase.h"

namespace engine {
class Collider;
}  // namespace engine

namespace Morvik {

class CollidersProcessor;

// An upper floor: who is in its trigger is drawn on its layer.
class ObjectFloorSender : public BehaviourBase {
 public:
  std::string layer = "Second Floor";
  Ref<CollidersProcessor> processor;  // left out, the first below it

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void OnEntered(engine::Collider* other);
  void OnLeft(engine::Collider* other);
};

}  // namespace Morvik
