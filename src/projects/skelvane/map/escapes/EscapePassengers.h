#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"

namespace Morvik {

class IActor;
class InteractiveSimpleProcessor;

// Shows those who leave in a craft on board of it, since their units are gone by then.
class EscapePassengers : public BehaviourBase {
 public:
  Ref<InteractiveSimpleProcessor> processor;    // the boarding
  std::vector<Ref<engine::SceneObject>> seats;  // a figure for each, without a look and switched off

  // Gives a figure the face, the clothes and whatever else the unit wears. The unit may be switched off.
  static void Dress(engine::SceneObject* figure, engine::SceneObject* unit);

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

 private:
  void OnComplete(const std::vector<Ref<IActor>>& actors);
};

}  // namespace Morvik
