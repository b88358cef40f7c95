/*
 * Shows a stage's order and translated name as a line of a list; a press makes that stage the
 * current one and has the UI reload.
 */
#include "projects/hero/screens/run/ItemDevLevel.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/screens/HeroScreens.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemDevLevel::Initialize(const Params& parameters) {
  stage_ = parameters.Get<DataStageHero>();
  // Order 3 and the name Forest give "[3] Forest". Without a stage or its reference the label
  // stays as it was.
  if (ReferenceStageHero* reference = stage_ ? stage_->Reference() : nullptr) {
    ExtensionMethods::SafeSetText(levelName, "[" + std::to_string(reference->order) + "] " +
                                                 ExtensionMethods::Translate(reference->Name()));
  }
  UTExtensions::SafeSetPress(button, this, &ItemDevLevel::OnPress);
}

void ItemDevLevel::OnPress() {
  // The stage is chosen before the reload is sent, so that whatever reloads finds the new one.
  HeroScreens::Stages()->SetCurrent(stage_);
  ExtensionsBase::Reaction(StaticType::UI, Message::Reload);
}

void ItemDevLevel::Describe(engine::Type& type) {
  type.Field("levelName", &ItemDevLevel::levelName);
  type.Field("button", &ItemDevLevel::button);
}
ENGINE_TYPE(ItemDevLevel)

}  // namespace Morvik
