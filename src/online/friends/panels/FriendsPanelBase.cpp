/*
 * Gives the friends panels their common way to open and close. A FriendsAction message is unpacked
 * and handed to the derived panel's OnAction, which decides whether to call Show. With a view,
 * hiding only starts an animation, and the handler set in WhenCreated switches the object off once
 * the closing ends.
 */
#include "online/friends/panels/FriendsPanelBase.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void FriendsPanelBase::WhenCreated() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  UTExtensions::SafeSetComplete(viewPanel, this, [this](UTView*, UIAnimationEvent event) {
    if (event == UIAnimationEvent::Close) object->SetActive(false);
  });
  if (StartsHidden()) object->SetActive(false);
}

void FriendsPanelBase::Reaction(Message message, const Params& parameters) {
  if (message == Message::FriendsAction) OnAction(parameters.Get<FriendsActionType>(), parameters);
}

void FriendsPanelBase::Show(bool state) {
  // Without a view no closing can end, so the object is switched directly.
  if (!viewPanel) return object->SetActive(state);
  if (state) {
    viewPanel->KillAnimations();  // the end of a closing would hide it again
    viewPanel->PlayAnimation(UIAnimationEvent::Actuate);
    object->SetActive(true);
  }
  viewPanel->PlayAnimation(state ? UIAnimationEvent::Open : UIAnimationEvent::Close);
}

void FriendsPanelBase::LineUp(engine::Transform* moved, engine::Transform* slot) {
  // Only y comes from the slot: (10, 5, 0) lined up with (300, 80, 0) becomes (10, 80, 0).
  if (moved && slot) moved->SetPosition({moved->Position().x, slot->Position().y, moved->Position().z});
}

void FriendsPanelBase::Describe(engine::Type& type) { type.Field("viewPanel", &FriendsPanelBase::viewPanel); }
ENGINE_TYPE(FriendsPanelBase)

}  // namespace Morvik
