#pragma once

#include <string>
#include <vector>

#include "core/messages/Message.h"
#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Map.h"

namespace engine {
class Group;
class Rectangle;
class Transform;
}  // namespace engine

namespace Morvik {

class IUnitController;
class ItemHintInfo;
class PanelTutorialSkelvane;
class ReferenceHint;

// Shows each hint of the kind Context in a bubble beside its own object. The bubbles are used again.
class HintPanel : public BehaviourBase, public Subscriber {
 public:
  Ref<engine::Group> alpha;                        // hides the bubbles while a mini-game is played
  std::vector<Ref<engine::Rectangle>> neighbours;  // no bubble covers their children

  void Reaction(Message message, const Params& parameters) override;
  // What the bubble must not cover: the neighbours, the tutorial's guide, all units, where the arrow leads
  // the player, and the bubbles that come before it. Counted from the lower left corner of the layer, and
  // valid until the next call.
  const std::vector<engine::Rect>& AreasClosedTo(const ItemHintInfo* bubble);
  // Where a unit is seen, counted from the same corner.
  engine::Rect AreaOf(IUnitController* unit) const;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  void Begin(ReferenceHint* hint, engine::Transform* point);
  void End(ReferenceHint* hint);
  void Close(engine::Transform* part);  // to the bubbles, if it is shown
  void CloseWayAhead();

  engine::Map<std::string, Ref<ItemHintInfo>> bubbles_;  // by the ids of their hints
  std::vector<Ref<ItemHintInfo>> pool_;
  // Where the panel begins in the world, and how long a pixel of its own is there.
  engine::Vector3 corner_;
  float unit_ = 1;
  std::vector<engine::Rect> closed_;
  Link<PanelTutorialSkelvane> guide_;
};

}  // namespace Morvik
