/*
 * Asks for the Base page once the base class has handled the end of the tween; the true sent along
 * stands for a win.
 */
#include "projects/minor/wendrake/screens/UIButtonNextLevel.h"

#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik::UI::RESQUE {

void UIButtonNextLevel::OnTweenComplete() {
  UIButtonBase::OnTweenComplete();
  BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::Base, true});
}

ENGINE_TYPE(UIButtonNextLevel)

}  // namespace Morvik::UI::RESQUE
