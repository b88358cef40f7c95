/*
 * Turns a press of the battle button into a ToBattle message for the UI subscribers. The message
 * carries no parameters, unlike the one from the character screen, which adds the team. The
 * upgraded variant inherits all of this and is only registered separately.
 */
#include "projects/skelvane/screens/characters/WindowSkillInfoSkelvane.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/objects/Type.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/Window.h"

namespace Morvik {

void WindowSkillInfoSkelvane::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetPress(toBattleButton, this, &WindowSkillInfoSkelvane::OnBattleClick);
}

void WindowSkillInfoSkelvane::OnBattleClick() { ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle); }

void WindowSkillInfoSkelvane::Describe(engine::Type& type) {
  type.Field("toBattleButton", &WindowSkillInfoSkelvane::toBattleButton);
}
ENGINE_TYPE(WindowSkillInfoSkelvane)
ENGINE_TYPE(WindowSkillUpgradedSkelvane)

}  // namespace Morvik
