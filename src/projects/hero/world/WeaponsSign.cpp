/*
 * Shows the weapon sign while the hero has a choice of weapons, and silences its voice once the
 * player has clicked one. Refresh is the one place that switches the parts; the start, the click
 * and EachFrame all lead to it.
 */
#include "projects/hero/world/WeaponsSign.h"

#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/values/DataBool.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/hero/data/weapons/DataWeaponHero.h"
#include "projects/hero/player/IPlayerHero.h"

namespace Morvik {

void WeaponsSign::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  Refresh();
}

void WeaponsSign::Reaction(Message message, const Params& parameters) {
  // Clicks on items other than weapons teach nothing.
  if (message != Message::ItemClick || !parameters.Get<DataWeaponHero>()) return;
  auto* learned = isLearned.GetData<DataBool>();
  // Only the first such click is recorded; later ones change nothing.
  if (!learned || learned->Value()) return;
  learned->Set(true);
  Refresh();
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowEmotion, {true});  // it may still be speaking
}

// Nobody tells when the hero gets other weapons, with another skin.
void WeaponsSign::EachFrame() {
  // Compared with what was last shown, so the parts are switched only on a change.
  if (HasChoice() != isShown_) Refresh();
}

bool WeaponsSign::HasChoice() {
  auto* player = OptionalServices::PlayerData<IPlayerHero>();
  DataWeaponsHero* weapons = player ? player->DataWeapons() : nullptr;
  return weapons && weapons->HasChoice();
}

void WeaponsSign::Refresh() {
  isShown_ = HasChoice();
  auto* learned = isLearned.GetData<DataBool>();
  const bool isSilent = learned && learned->Value();
  // With a choice and the lesson learned, all parts but the voice are shown; without a choice,
  // none.
  for (engine::Transform* part : transform->Children())
    part->object->SetActive(isShown_ && !(isSilent && part->object == voice));
}

void WeaponsSign::Describe(engine::Type& type) {
  type.Field("voice", &WeaponsSign::voice);
  type.Field("isLearned", &WeaponsSign::isLearned);
}
ENGINE_TYPE(WeaponsSign)

}  // namespace Morvik
