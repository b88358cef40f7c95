/*
 * Keeps one weapon model under its transform and swaps it on Show. With followsChoice it waits for
 * ProfileLoaded and then follows the current weapon at each change of the collection; otherwise
 * others call Show, as ConnectorHalvetic does.
 */
#include "projects/minor/halvetic/duel/WeaponHolder.h"

#include "combat/weapons/DataWeapon.h"
#include "core/services/ExtensionsBase.h"
#include "engine/content/Resources.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"

namespace Morvik::Duel {

void WeaponHolder::WhenStarted() {
  if (followsChoice) ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

void WeaponHolder::Reaction(Message message, const Params&) {
  // The profile may be announced again, and a second pass would add the handler twice.
  if (message != Message::ProfileLoaded || weapons_) return;
  weapons_ = ExtensionsBase::GetDatas<DataWeapons>(ReferenceType::Weapons);
  weapons_->OnChangedCollection.Add(this, &WeaponHolder::ShowChosen);
  ShowChosen();
}

// For a moment between two choices there is none.
void WeaponHolder::ShowChosen() {
  if (DataWeapon* chosen = weapons_->Current()) Show(chosen);
}

void WeaponHolder::Show(DataWeapon* weapon) {
  // The weapon already shown is not built anew.
  ReferenceWeapon* reference = weapon != shown_ ? weapon->Reference() : nullptr;
  auto* original = reference ? engine::Resources::Load<engine::SceneObject>(reference->prefab) : nullptr;
  // The old model goes only once its successor has loaded, so a failed load leaves it standing.
  if (!original) return;
  if (model_) engine::Scenes::Destroy(model_);
  model_ = engine::Instantiate(original, transform);
  shown_ = weapon;
}

void WeaponHolder::Describe(engine::Type& type) { type.Field("followsChoice", &WeaponHolder::followsChoice); }
ENGINE_TYPE(WeaponHolder)

}  // namespace Morvik::Duel
