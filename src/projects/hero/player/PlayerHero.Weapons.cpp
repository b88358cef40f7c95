/*
 * Looks after the weapon in the hero's hands, his skin and the rewards he is given. The weapon
 * collection belongs to the current unit: OnChangeSkin swaps it and moves the subscription, and
 * OnChangeWeapons puts the collection's current weapon into his hands. ApplyBonus clears the old
 * weapon before SetBonusVisual loads the new one. Finds and rewards only raise grades in the
 * collection and leave the hands to that subscription.
 */
#include "projects/hero/player/PlayerHero.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
#include "economy/boxes/ReferenceLootBox.h"
#include "economy/resources/DataResource.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/SpriteRenderer.h"
#include "engine/maths/Maths.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/Scenes.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/data/towers/DataTowerHero.h"
#include "projects/hero/screens/run/ItemCoin.h"
#include "projects/hero/weapons/WeaponSimpleMonoBase.h"
#include "projects/hero/world/IGameController.h"
#include "projects/hero/world/ILevelController.h"
#include "ui/pages/Page.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik::HERO {

using engine::Scenes;
using engine::Vector3;

DataWeaponsHero* PlayerHero::DataWeapons() {
  // Fetched once a unit is there and then kept, so until that time callers get null. OnChangeSkin
  // replaces it when the unit changes.
  if (!dataWeapons_ && DataUnits() && DataUnits()->Current())
    dataWeapons_ = DataUnits()->Current()->Weapons();
  return dataWeapons_;
}

// The weapon that he carries

void PlayerHero::ApplyBonus(WeaponHeroType bonusType, bool fromStart) {
  Tell("ApplyBonus: {0}", bonusType);
  // The hands are emptied first, so applying None leaves him without a weapon, as nothing is
  // loaded for it.
  DeactivateCurrentBonus();
  ActivateBonus(bonusType);
  // Only a weapon applied with fromStart is remembered under this number.
  if (auto* last = fromStart ? lastWeaponNumberLong.GetData<DataLong>() : nullptr)
    last->Set(static_cast<int64_t>(bonusType));
}

void PlayerHero::ActivateBonus(WeaponHeroType bonusType) {
  currentBonus_ = bonusType;
  SetBonusVisual(bonusType);
}

void PlayerHero::DeactivateCurrentBonus() {
  currentBonus_ = WeaponHeroType::None;
  currentWeapon_ = nullptr;
  if (bonusSpriteRenderer) bonusSpriteRenderer->sprite = nullptr;
  RemoveWeaponObject();
}

void PlayerHero::RemoveWeaponObject() {
  if (currentWeaponLogic_) Scenes::Destroy(currentWeaponLogic_->object);
  // The calls for dashes, jumps and hits test this pointer, so it must not outlive the object.
  currentWeaponLogic_ = nullptr;
}

void PlayerHero::SetBonusVisual(WeaponHeroType type) {
  if (type == WeaponHeroType::None) return;
  Tell("Set {0} weapon", type);
  RemoveWeaponObject();
  currentWeapon_ = Weapons() ? Weapons()->GetWeapon(type) : nullptr;
  // Without a reference there is neither object nor picture, though currentBonus_ keeps the type.
  if (!currentWeapon_) return;
  if (auto* weapon = ResourcesLoader()->Load<WeaponSimpleMonoBase>(currentWeapon_->Prefab())) {
    currentWeaponLogic_ = engine::Instantiate(weapon, transform);
    // The weapon follows the visibility of his picture, so one that he gets while hidden doesn't
    // hang in the air alone.
    currentWeaponLogic_->object->SetActive(playerSkin && playerSkin->IsEnabled());
  }
  if (bonusSpriteRenderer)
    bonusSpriteRenderer->sprite = ReferenceIcon::Load<engine::Sprite>(currentWeapon_->battleSprite);
}

void PlayerHero::OnBonusCollidedEnemy(engine::SceneObject* enemy) {
  if (currentWeaponLogic_) currentWeaponLogic_->OnColliderEnter(enemy);
}

void PlayerHero::OnMovementActivateBonus() {
  if (currentWeaponLogic_) currentWeaponLogic_->OnMove();
}

void PlayerHero::OnChangeWeapons() {
  DataWeaponHero* current = dataWeapons_->Current();
  if (!current) {
    // Forgetting the reference also means that the same weapon is applied afresh when it becomes
    // current again.
    currentWeapon_ = nullptr;  // he keeps it in his hands until he gets another one
    return;
  }
  ReferenceWeaponHero* weapon = current->Reference();
  if (!weapon) {
    return DebugTools::Error(this, DebugSubject::PROG, "Current is null: {0}", current->ReferenceId());
  }
  // Compared by reference, so a change that leaves the same weapon current doesn't rebuild its
  // object.
  if (weapon != currentWeapon_) ApplyBonus(weapon->weaponType, false);
}

// Empties the collection and then hands out what the tower has earned. At level 3 the grades with
// an order below 3 add one grade each to their weapon; the one with order 3 doesn't yet.
void PlayerHero::ResetWeapons() {
  DataWeaponsHero* weapons = DataWeapons();
  if (!weapons) return;
  weapons->Reset();
  auto* tower = towerRef.GetData<DataTowerHero>();
  if (!tower || !tower->Reference()) return;
  for (ReferenceTowerGradeHero* grade : tower->Reference()->grades->items) {
    if (grade->order < tower->Level()) weapons->IncrementGrade(grade->weaponGetter.referenceId, 1);
  }
}

// He finds a weapon of one of the tiers.
void PlayerHero::OnSetWeapon(const std::vector<int64_t>& tiers) {
  DataWeaponsHero* weapons = DataWeapons();
  if (!weapons) return;
  // Without tiers the whole collection is open; otherwise a tier is drawn first and the weapon
  // comes from it.
  DataWeaponHero* weapon =
      tiers.empty() ? weapons->Random() : weapons->GetByTier(ExtensionMethods::RandomElement(tiers));
  if (!weapon) return;
  weapons->IncrementGrade(weapon->ReferenceId(), 1);
  // The card shows the collection's current weapon, so the grade has to be raised before.
  ShowInformer();
}

void PlayerHero::ShowInformer() {
  DataWeaponHero* current = DataWeapons() ? DataWeapons()->Current() : nullptr;
  // Without a current weapon or its reference there is nothing to show, and no message is sent.
  if (!current || !current->Reference()) return;
  auto* card = New<ReferenceRewardUniversal>();
  card->SetIcon(current->Reference()->Icon());
  card->SetTextRight(current->Reference()->Name());
  ExtensionsBase::Reaction(StaticType::UI, Message::InformerShow, {Page::NewThing, card});
}

// Skin

void PlayerHero::OnChangeSkin() {
  DataUnitHero* unit = DataUnits() ? DataUnits()->Current() : nullptr;
  // The same unit again changes nothing, so its weapons aren't reset.
  if (!unit || unit == currentUnit_) return;
  // Must happen while dataWeapons_ still points to the old unit's collection, or he would go on
  // hearing its changes.
  if (dataWeapons_) dataWeapons_->OnChangedCollection.Remove(this, &PlayerHero::OnChangeWeapons);
  currentUnit_ = unit;
  ReferenceUnitHero* skin = unit->Reference();
  if (playerSkin) playerSkin->sprite = ReferenceIcon::Load<engine::Sprite>(skin->GetIcon({""}));
  UpdateLight();
  dataWeapons_ = unit->Weapons();
  SetTrail(skin->galleryId);
  // Subscribed before the reset, so that a change it reports reaches OnChangeWeapons.
  dataWeapons_->OnChangedCollection.Add(this, &PlayerHero::OnChangeWeapons);
  dataWeapons_->Reset();
}

void PlayerHero::UpdateLight() {
  if (light_) Scenes::Destroy(light_);
  // The pointer holds the loaded original only for a moment. It is then replaced by the copy under
  // his transform, and that copy is what the next change of skin destroys.
  light_ = ResourcesLoader()->Load<engine::SceneObject>(currentUnit_->Reference()->lightPfb);
  if (!light_) return;
  light_ = engine::Instantiate(light_, transform);
  // A new light starts switched off.
  light_->SetActive(false);
}

void PlayerHero::SetTrail(int64_t number) {
  for (engine::SceneObject* trail : trails) ExtensionMethods::SafeSetGOstate(trail, false);
  // A number outside the list means no trail: of three, 0 to 2 are valid, and -1 or 3 give null.
  // The chosen one isn't switched on here.
  currentTrail_ = number >= 0 && number < std::ssize(trails) ? trails[number].Get() : nullptr;
}

// Rewards

void PlayerHero::OnReward(const Params& parameters) {
  auto* box = parameters.Get<ReferenceLootBox>();
  if (!box || !box->rewards) return;
  // Each reward in the box gets the same place, number of times and flags.
  for (ReferenceRewardWeight* reward : box->rewards->items) {
    GetReward(reward, parameters.Get<Vector3>(), parameters.Get<int64_t>(), parameters.Get<bool>(0),
              parameters.Get<bool>(1));
  }
}

void PlayerHero::GetReward(ReferenceRewardUniversal* reward, const Vector3& position, int64_t times,
                           bool withAnimation, bool withLevelCoins) {
  const std::string id = reward->ResourceId();
  if (reward->ResourceType() == ReferenceType::Weapons && DataWeapons()) {
    // One grade, whatever the number of times.
    DataWeapons()->IncrementGrade(id, 1);
  } else if (reward->ResourceType() == ReferenceType::Resources) {
    const double amount =
        withLevelCoins && id == goldRefId
            ? static_cast<double>(GameController()->SessionSpawnedCoins() + ItemCoin::GoldInFlight())
            : reward->Amount();
    // Multiplied before it is made whole: 2.5 taken 4 times gives 10, which it wouldn't if 2.5
    // were converted first.
    AddResource(reward->ReferenceResource(), position,
                engine::Maths::ToInt32(amount * static_cast<double>(times)), withAnimation);
  }
}

void PlayerHero::AddResource(ReferenceName* resource, const Vector3& position, int32_t amount,
                             bool withAnimation) {
  constexpr int32_t mostCoins = 100;  // that fly; what is beyond them is paid at once
  auto* owned =
      resource ? ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, resource->Id()) : nullptr;
  // A resource without a record, or an amount that is zero or negative, pays nothing and shows no
  // coins.
  if (!owned || amount <= 0) return;
  const int32_t flying = withAnimation ? std::min(amount, mostCoins) : 0;
  if (flying > 0) LevelController()->SpawnCollectedCoins(resource->Id(), position, flying);
  if (amount == flying) return;
  // What flies is not credited here; only the rest is.
  owned->Increment(amount - flying);
  if (resource->Id() != goldRefId) return;
  GameController()->SetSessionSpawnedCoins(GameController()->SessionSpawnedCoins() + amount - flying);
}

}  // namespace Morvik::HERO
