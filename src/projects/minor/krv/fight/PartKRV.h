#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik::KRV {

// Says where the model of an enemy has its head and its body, between which the player's aim sways.
class PartKRV : public BehaviourBase {
 public:
  Ref<engine::Transform> head;
  Ref<engine::Transform> body;

  engine::Transform* Head() const { return head; }
  engine::Transform* Body() const { return body; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::KRV
