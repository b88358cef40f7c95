/*
 * Keeps two labels in step with the weapon in hand. It listens on the UI channel, remembers the
 * weapon that a WeaponChase message carries, and writes both texts anew on that message, on a
 * changed parameter and on a new page.
 */
#include "projects/samples/arena/WeaponPanel.h"

#include "combat/weapons/IWeaponBehaviour.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "core/values/Clamper.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Label.h"

namespace Morvik::Samples {

void WeaponPanel::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  Show();
}

void WeaponPanel::Reaction(Message message, const Params& parameters) {
  // Stored before Show, which reads it; the other two messages leave the weapon as it was.
  if (message == Message::WeaponChase) weapon_ = parameters.Get<IWeaponBehaviour>();
  if (message == Message::WeaponChase || message == Message::ParameterChanged || message == Message::SetPage)
    Show();
}

void WeaponPanel::Show() {
  std::string name, count;
  // Without a weapon, or without its settings, both strings stay empty, so the labels are cleared
  // and don't keep the last weapon's text.
  if (ISettingsContainer* stats = weapon_ ? weapon_->SettingsContainer() : nullptr) {
    name = ExtensionMethods::Translate("weapon_" + weapon_->Description());
    count = engine::Text::Format("{0:f0} / {1:f0}", stats->GetSetting(SettingName::Cage)->current,
                                 stats->GetSetting(SettingName::Ammunition)->current);
  }
  ExtensionMethods::SafeSetText(title, name);
  ExtensionMethods::SafeSetText(rounds, count);
}

void WeaponPanel::Describe(engine::Type& type) {
  type.Field("title", &WeaponPanel::title);
  type.Field("rounds", &WeaponPanel::rounds);
}
ENGINE_TYPE(WeaponPanel)

}  // namespace Morvik::Samples
