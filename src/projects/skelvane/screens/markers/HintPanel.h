#pragma once

#include <string>
#include <vector>

#include "core/messages/Message.h"
#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "engine/objects/Map.h"

namespace engine {
class Group;
class Transform;
}  // namespace engine

namespace Morvik {

class ItemHintInfo;
class ReferenceHint;

// Shows each hint of the kind Context in a bubble at its own object. The bubbles are used again.
class HintPanel : public BehaviourBase, public Subscriber {
 public:
  Ref<engine::Group> alpha;  // hides the bubbles while a mini-game is played

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  void Begin(ReferenceHint* hint, engine::Transform* point);
  void End(ReferenceHint* hint);

  engine::Map<std::string, Ref<ItemHintInfo>> bubbles_;  // by the ids of their hints
  std::vector<Ref<ItemHintInfo>> pool_;
};

}  // namespace Morvik
