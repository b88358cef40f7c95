#pragma once

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "online/friends/FriendsActionType.h"
#include "ui/views/UTView.h"

namespace engine {
class Transform;
class Type;
}  // namespace engine

namespace Morvik {

// A panel that a FriendsAction opens. It starts hidden.
class FriendsPanelBase : public BehaviourBase, public Subscriber {
 public:
  Ref<UTView> viewPanel;

  void Reaction(Message message, const Params& parameters) override;
  virtual void Show(bool state);

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  virtual void OnAction(FriendsActionType action, const Params& parameters) = 0;
  virtual bool StartsHidden() const { return true; }
  void Hide() { Show(false); }
  // Moves something up or down to the height of a slot.
  static void LineUp(engine::Transform* moved, engine::Transform* slot);
};

}  // namespace Morvik
