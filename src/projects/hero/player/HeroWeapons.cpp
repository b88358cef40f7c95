/*
 * Keeps what the hero holds in step with his weapon collection. A find or a choice changes the
 * collection, whose change event leads to OnChangeWeapons and on to ApplyBonus, which clears the
 * old weapon and builds the new one under the hero. Three fields describe what he holds: the bonus
 * type, its reference and the object in the scene. The last two may be null while the type is set,
 * so check them before use. Movement, jumps, hits and death are passed on to the scene object, if
 * there is one.
 */
#include "projects/hero/player/HeroWeapons.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/pools/DestroyByTimer.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/SpriteRenderer.h"
#include "engine/physics/Body2D.h"
#include "engine/scene/Client.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/Scenes.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/data/towers/DataTowerHero.h"
#include "projects/hero/player/PlayerHero.h"
#include "projects/hero/weapons/WeaponSimpleMonoBase.h"
#include "ui/pages/Page.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik::HERO {

using engine::Vector2;

namespace {

// Added to the force with which he drops his weapon.
Vector2 ThrowOf(DeathType type) {
  switch (type) {
    case DeathType::Splash:
      return {-4, -4};
    case DeathType::Fly:
      return {4, 0};
    case DeathType::Bang:
      return {6, 6};
    case DeathType::HitMill:
      return {0, 4};
    // Other deaths add nothing, so the weapon falls with dropForce alone.
    default:
      return {};
  }
}

}  // namespace

HeroWeapons::HeroWeapons(PlayerHero* hero) : hero_(hero) {}

// The collection

DataWeaponsHero* HeroWeapons::DataWeapons() {
  // Looked up once and then kept; as long as there is none, each call looks again.
  if (!dataWeapons_ && hero_->DataUnits() && hero_->DataUnits()->Current())
    dataWeapons_ = hero_->DataUnits()->Current()->Weapons();
  return dataWeapons_;
}

void HeroWeapons::SetDataWeapons(DataWeaponsHero* weapons) {
  // The old collection must stop calling this hero, or a change in a skin he no longer wears would
  // swap his weapon. The hero is the key for both adding and removing.
  if (dataWeapons_) dataWeapons_->OnChangedCollection.RemoveAll(hero_);
  dataWeapons_ = weapons;
  if (!weapons) return;
  // Subscribed before Reset, so that a change which Reset announces is heard here as well.
  weapons->OnChangedCollection.Add(hero_.Get(), [this] { OnChangeWeapons(); });
  weapons->Reset();
}

void HeroWeapons::OnChangeWeapons() {
  DataWeaponHero* current = dataWeapons_->Current();
  if (!current) {
    currentWeapon_ = nullptr;  // he keeps it in his hands until he gets another one
    return;
  }
  ReferenceWeaponHero* weapon = current->Reference();
  if (!weapon) {
    return DebugTools::Error(hero_, DebugSubject::PROG, "Current is null: {0}", current->ReferenceId());
  }
  // A change that leaves the same weapon current, such as one more grade, doesn't rebuild the
  // object. After a spell without a current weapon the reference is null, so even the same weapon
  // is applied afresh.
  if (weapon != currentWeapon_) ApplyBonus(weapon->weaponType, false);
}

void HeroWeapons::ResetWeapons() {
  DataWeaponsHero* weapons = DataWeapons();
  if (!weapons) return;
  weapons->Reset();
  auto* tower = hero_->towerRef.GetData<DataTowerHero>();
  if (!tower || !tower->Reference()) return;
  for (ReferenceTowerGradeHero* grade : tower->Reference()->grades->items) {
    // At tower level 2 the grades of order 0 and 1 each give one grade of their weapon, and those
    // of order 2 and above give none.
    if (grade->order < tower->Level()) weapons->IncrementGrade(grade->weaponGetter.referenceId, 1);
  }
}

void HeroWeapons::OnSetWeapon(const std::vector<int64_t>& tiers) {
  DataWeaponsHero* weapons = DataWeapons();
  if (!weapons) return;
  // An empty list means any weapon; otherwise one tier is drawn first, and the collection picks by
  // it.
  DataWeaponHero* weapon =
      tiers.empty() ? weapons->Random() : weapons->GetByTier(ExtensionMethods::RandomElement(tiers));
  if (!weapon) return;
  weapons->IncrementGrade(weapon->ReferenceId(), 1);
  ShowInformer();
}

void HeroWeapons::OnItemClick(DataWeaponHero* weapon) {
  if (!weapon || !DataWeapons()) return;
  DataWeapons()->SetCurrent(weapon);
  ShowInformer();
}

void HeroWeapons::ShowInformer() {
  DataWeaponHero* current = DataWeapons() ? DataWeapons()->Current() : nullptr;
  if (!current || !current->Reference()) return;
  auto* card = New<ReferenceRewardUniversal>();
  card->SetIcon(current->Reference()->Icon());
  card->SetTextRight(current->Reference()->Name());
  ExtensionsBase::Reaction(StaticType::UI, Message::InformerShow, {Page::NewThing, card});
}

// What he carries

void HeroWeapons::ApplyBonus(WeaponHeroType bonusType, bool fromStart) {
  hero_->Tell("ApplyBonus: {0}", bonusType);
  // Has to come first: for None, ActivateBonus sets the type but returns before touching the
  // object, so the old weapon would stay in his hands.
  DeactivateCurrentBonus();
  ActivateBonus(bonusType);
  if (auto* last = fromStart ? hero_->lastWeaponNumberLong.GetData<DataLong>() : nullptr)
    last->Set(static_cast<int64_t>(bonusType));
}

// Uses the collection already set and doesn't look one up; without it he ends up with None.
void HeroWeapons::ApplyCurrent() {
  DataWeaponHero* weapon = dataWeapons_ ? dataWeapons_->Current() : nullptr;
  ApplyBonus(weapon && weapon->Reference() ? weapon->Reference()->weaponType : WeaponHeroType::None, false);
}

void HeroWeapons::ActivateBonus(WeaponHeroType bonusType) {
  currentBonus_ = bonusType;
  SetBonusVisual(bonusType);
}

void HeroWeapons::DeactivateCurrentBonus() {
  currentBonus_ = WeaponHeroType::None;
  currentWeapon_ = nullptr;
  if (hero_->bonusSpriteRenderer) hero_->bonusSpriteRenderer->sprite = nullptr;
  RemoveWeaponObject();
}

void HeroWeapons::RemoveWeaponObject() {
  // Destroys the whole scene object, not just the weapon component on it.
  if (currentWeaponLogic_) engine::Scenes::Destroy(currentWeaponLogic_->object);
  currentWeaponLogic_ = nullptr;
}

void HeroWeapons::SetBonusVisual(WeaponHeroType type) {
  if (type == WeaponHeroType::None) return;
  hero_->Tell("Set {0} weapon", type);
  // Needed here too, since ActivateBonus can be called without DeactivateCurrentBonus before it.
  RemoveWeaponObject();
  auto* weapons = ExtensionsBase::GetRefs<ReferenceWeaponsHero>(ReferenceType::Weapons);
  currentWeapon_ = weapons ? weapons->GetWeapon(type) : nullptr;
  if (!currentWeapon_) return;
  if (auto* weapon = BehaviourBase::ResourcesLoader()->Load<WeaponSimpleMonoBase>(currentWeapon_->Prefab())) {
    currentWeaponLogic_ = engine::Instantiate(weapon, hero_->transform);
    // Follows the hero's picture: a weapon taken up while he is hidden stays hidden until
    // EnableVisual shows it.
    currentWeaponLogic_->object->SetActive(hero_->playerSkin && hero_->playerSkin->IsEnabled());
  }
  if (hero_->bonusSpriteRenderer)
    hero_->bonusSpriteRenderer->sprite = ReferenceIcon::Load<engine::Sprite>(currentWeapon_->battleSprite);
}

void HeroWeapons::EnableVisual(bool value) {
  ExtensionMethods::SafeSetGOstate(currentWeaponLogic_, value);
  if (hero_->bonusSpriteRenderer) hero_->bonusSpriteRenderer->SetEnabled(value);
}

void HeroWeapons::OnMovementActivateBonus() {
  if (currentWeaponLogic_) currentWeaponLogic_->OnMove();
}

void HeroWeapons::OnJump() {
  if (currentWeaponLogic_) currentWeaponLogic_->OnJump();
}

void HeroWeapons::OnBonusCollidedEnemy(engine::SceneObject* enemy) {
  if (currentWeaponLogic_) currentWeaponLogic_->OnColliderEnter(enemy);
}

void HeroWeapons::OnDeath() {
  if (currentWeaponLogic_) currentWeaponLogic_->OnDeath();
}

// What he loses

void HeroWeapons::DropShield() {
  constexpr int64_t grace = 2;  // seconds to get away, or the next sail of the same mill would kill him
  DropWeapon(DeathType::Splash);
  DataWeaponHero* shield =
      currentWeapon_ && DataWeapons() ? DataWeapons()->GetWeapon(currentWeapon_->Id()) : nullptr;
  // Taking the grade away may make another weapon current and apply it at once, which is why the
  // bonus is checked again afterwards.
  if (shield && shield->Available()) DataWeapons()->IncrementGrade(currentWeapon_->Id(), -1);
  // Unless he has taken up another weapon.
  if (currentBonus_ == WeaponHeroType::Shield) ApplyBonus(WeaponHeroType::None, false);
  // Only ever lengthens the protection: with 1 second left he gets 2, with 5 left he keeps his 5.
  if (hero_->invulnerability.TimeToUndie() < grace) hero_->invulnerability.Begin(grace);
}

void HeroWeapons::DropWeapon(DeathType type) {
  constexpr int32_t fastestSpin = 700;  // degrees a second
  WeaponSimpleMonoBase* weapon = currentWeaponLogic_;
  if (!weapon || weapon->transform->Parent() != hero_->transform) return;  // he has none, or has dropped it
  weapon->OnDeath();
  // It may have been hidden together with the hero, and then it wouldn't be seen falling.
  weapon->object->SetActive(true);
  // Frees it from the hero's movement, and also marks it as dropped for the parent test above.
  weapon->transform->SetParent(nullptr);
  auto* body = ExtensionMethods::GetOrAdd<engine::Body2D>(weapon->object);
  // A kinematic body ignores the push, and a frozen rotation would cancel the spin.
  body->SetKinematic(false);
  body->freezesRotation = false;
  body->SetAngularVelocity(
      static_cast<float>(engine::Client::Current().random.Int(-fastestSpin, fastestSpin)));
  // With a dropForce of {2, 3}, Bang gives {8, 9} and Splash gives {-2, -1}.
  body->Push(ThrowOf(type) + hero_->dropForce);
  ExtensionMethods::GetOrAdd<DestroyByTimer>(weapon->object)->timer = 5;
}

}  // namespace Morvik::HERO
