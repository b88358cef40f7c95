#pragma once

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"

namespace engine {
class SceneObject;
}

namespace Morvik {

// The sign about changing weapons: what is below it is shown only while the hero has another one to change
// to. It says nothing more once the player has done it.
class WeaponsSign : public BehaviourBase, public Subscriber {
 public:
  Ref<engine::SceneObject> voice;
  ReferenceGetter isLearned;  // a DataBool

  std::string Description() override { return "[WeaponsSign] " + object->name; }
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  static bool HasChoice();
  void Refresh();

  bool isShown_ = false;
};

}  // namespace Morvik
