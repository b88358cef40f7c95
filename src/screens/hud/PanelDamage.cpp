/*
 * Turns each change of the HP stat into the opacity of an image, and ignores the other stats.
 */
#include "screens/hud/PanelDamage.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/stats/SettingName.h"
#include "data/stats/StatChange.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"

namespace Morvik {

void PanelDamage::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void PanelDamage::Reaction(Message message, const Params& parameters) {
  if (message != Message::ParameterChanged) return;
  const auto [stat, current, max] = StatChange::Read(parameters);
  if (stat != SettingName::HP) return;
  // With 25 of 100 points the alpha is 0.75. Clamping covers points above the maximum or below 0,
  // and a maximum of 0 leaves the image clear instead of dividing by it.
  ExtensionMethods::SafeSetAlpha(damageImage, max > 0 ? engine::Maths::Clamp01(1 - current / max) : 0);
}

void PanelDamage::Describe(engine::Type& type) {
  type.Field("damageImage", &PanelDamage::damageImage);
  type.Field("deathImage", &PanelDamage::deathImage);
}
ENGINE_TYPE(PanelDamage)

}  // namespace Morvik
