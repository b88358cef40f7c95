/*
 * Fills the window for a newly available object with a title that depends on its type and group,
 * its picture and its translated name. Reaction looks at a page request before the base window
 * does, and lets through to it those for this page that carry an object.
 */
#include "projects/crowd/screens/menu/WindowSkinUnlocked.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/crowd/data/objects/DataObjectCrowd.h"

namespace Morvik::CROWD {

void WindowSkinUnlocked::Reaction(Message message, const Params& parameters) {
  // Requests for other pages and all other messages still reach the base window.
  if (message == Message::SetPage && CheckPage(parameters.Get<Page>()) && !parameters.Get<DataObjectCrowd>())
    return Show(false);
  Window::Reaction(message, parameters);
}

void WindowSkinUnlocked::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  auto* unlocked = parameters.Get<DataObjectCrowd>();
  ReferenceObjectCrowd* reference = unlocked ? unlocked->Reference() : nullptr;
  // Without a reference the title, picture and name stay as they were.
  if (!reference) return;
  // "units_recruit_unlocked"
  const std::string key = engine::ToText(reference->Type()) + "_" + engine::ToText(reference->objectGroup);
  // The whole key is lowered before the suffix joins it, so the translations need lower-case keys.
  ExtensionMethods::SafeSetText(title, ExtensionMethods::Translate(engine::Text::ToLower(key) + "_unlocked"));
  ExtensionMethods::SafeSetSprite(skinIcon, reference->Icon());
  ExtensionMethods::SafeSetText(skinName, ExtensionMethods::Translate(reference->Name()));
}

void WindowSkinUnlocked::Describe(engine::Type& type) {
  type.Field("skinIcon", &WindowSkinUnlocked::skinIcon);
  type.Field("skinName", &WindowSkinUnlocked::skinName);
  type.Field("title", &WindowSkinUnlocked::title);
}
ENGINE_TYPE(WindowSkinUnlocked)

}  // namespace Morvik::CROWD
