/*
 * Writes the loaded and spare rounds of the chosen unit as text. It listens to the game manager
 * for Choose, and then subscribes itself to the weapons of the unit that comes with it. Their
 * UpdateAmmo messages bring the stats that fill the label.
 */
#include "screens/hud/Ammunition.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "units/controllers/PController.h"

namespace Morvik {

void Ammunition::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::GameManager, this); }

std::string Ammunition::Description() { return object->name; }

void Ammunition::Reaction(Message message, const Params& parameters) {
  if (message == Message::Choose) {
    // A Choose without a PController is ignored, and the label keeps its last text.
    if (auto* unit = parameters.Get<PController>()) unit->AddSubscriberToWeapons(this);
  } else if (message == Message::UpdateAmmo) {
    auto* stats = parameters.Get<Settings>();
    // With no stats there is nothing to read, so the text stays.
    if (!stats) return;
    ExtensionMethods::SafeSetText(shells,
                                  engine::Text::Format("{0}/{1}", stats->Get(SettingName::Cage)->current,
                                                       stats->Get(SettingName::Ammunition)->current));
  }
}

void Ammunition::Describe(engine::Type& type) { type.Field("shells", &Ammunition::shells); }
ENGINE_TYPE(Ammunition)

}  // namespace Morvik
