/*
 * Binds a list entry to one level, shows its number and completion, and starts that level on a
 * click. The click passes the choice on through the shared level records, then starts the game and
 * asks for the base page.
 */
#include "projects/minor/plimsk/screens/ItemLevelPlimsk.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/levels/DataLevels.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Toggle.h"
#include "projects/minor/plimsk/board/GameControllerPlimsk.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::PLIMSK {

void ItemLevelPlimsk::Initialize(const Params& parameters) {
  // The first call ties the item to its level and button for good. Later calls only refresh the
  // toggle.
  if (!dataLevelPlimsk_) {
    dataLevelPlimsk_ = parameters.Get<DataLevel>();
    UTExtensions::SafeSetPress(button, this, &ItemLevelPlimsk::AfterTween);
    // Orders count from 0, so the level of order 0 reads "1".
    ExtensionMethods::SafeSetText(text, std::to_string(dataLevelPlimsk_->Reference()->Order() + 1));
  }
  toggle->SetValue(dataLevelPlimsk_->Completed());
}

void ItemLevelPlimsk::AfterTween() {
  // The choice has to be in place before StartGame runs.
  GetDatas<DataLevels>(ReferenceType::Scenes)->SetCurrent(dataLevelPlimsk_->Reference()->Order());
  if (auto* game = engine::Client::Current().scenes.First<GameControllerPlimsk>()) game->StartGame();
  BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::Base});
}

void ItemLevelPlimsk::Describe(engine::Type& type) {
  type.Field("button", &ItemLevelPlimsk::button);
  type.Field("text", &ItemLevelPlimsk::text);
  type.Field("toggle", &ItemLevelPlimsk::toggle);
}
ENGINE_TYPE(ItemLevelPlimsk)

}  // namespace Morvik::UI::PLIMSK
