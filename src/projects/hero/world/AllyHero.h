#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "engine/objects/Map.h"
#include "projects/hero/world/AllyEmotionTypeHero.h"
#include "projects/hero/world/AllyTypeHero.h"

namespace Morvik {

// The captive at the end of a stage, or a sign. It speaks to the hero when he comes into its trigger.
class AllyHero : public BehaviourBase, public Subscriber {
 public:
  AllyTypeHero type = AllyTypeHero::Princess;
  engine::Map<AllyEmotionTypeHero, std::string> words;  // text keys
  std::string thanks;
  Ref<engine::SceneObject> cage;  // opens when the hero stands beside it

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenTriggerEntered(engine::Collider* other) override;

 private:
  void Thank();
  void Speak(const std::string& text);
  void Feel(AllyEmotionTypeHero emotion);
};

}  // namespace Morvik
