/*
 * Gathers the parts of one touchable object, enters it in the registry of colliders, and passes
 * the effects of bonuses on to the crowd of a leader. Init looks up the parts and registers the
 * object under a single collider; WhenDestroyed takes that entry out again. The registry finds an
 * entry only by the number of its collider, so the collider held at the end must be the one used
 * for registering. The visible model stands apart from this: it is made when one of its accessors
 * first needs it, and the parts found on it are kept.
 */
#include "projects/crowd/crowds/ColliderInfo.h"

#include "combat/crashing/ICrashable.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/stats/SettingsContainer.h"
#include "engine/content/Layers.h"
#include "engine/content/Resources.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Type.h"
#include "engine/physics/SphereCollider.h"
#include "engine/scene/Instantiate.h"
#include "projects/crowd/bots/AIBrask.h"
#include "projects/crowd/crowds/Attacker.h"
#include "projects/crowd/crowds/CustomizerCrowd.h"
#include "projects/crowd/crowds/IColliderInfoContainer.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "projects/crowd/crowds/TopDownPController.h"
#include "projects/crowd/map/BonusCrowd.h"
#include "projects/crowd/map/UnitGift.h"
#include "projects/crowd/match/GradeModel.h"
#include "units/animation/crowds/AnimationCloner.h"

namespace Morvik {

using engine::NotImplemented;

// The flags must be set before this runs, since they decide which parts are looked for. It may run
// again: the same collider only overwrites its own entry. Attacker, stats, controller and AI are
// looked up anew each time, so values given through their setters are replaced by the next call.
void ColliderInfo::Init() {
  if (isGift) gift_ = object->Get<UnitGift>();
  if (isBonus) bonus_ = object->Get<BonusCrowd>();
  if (isCrash) {
    crashable_ = object->Get<ICrashable>();
    // The layer is set on the object which the crashable names, so without a crashable nothing is
    // moved.
    if (crashable_) ExtensionMethods::SetLayer(crashable_->GameObject(), engine::Layers::Find("Obstacle"));
  }
  // What lies on the map is touched by the collider on its own object. This lookup also replaces
  // one given earlier through SetCollider.
  if (isGift || isBonus || isCrash) collider_ = object->Get<engine::Collider>();

  // Unlike the other parts, a crowd that is already known stays, so one given through SetPlayer
  // survives a second Init.
  if (!player_) player_ = object->Get<PlayerCrowd>();
  attacker_ = object->GetBelow<Morvik::Attacker>();
  // A person carries none of the three flags and so comes here without a collider, unless one was
  // set. If the attacker has no sphere yet, the registration below is passed over, and Init has to
  // run once more when it has.
  if (!collider_ && attacker_) collider_ = attacker_->Collider();
  stats_ = object->Get<Morvik::SettingsContainer>();
  pController_ = object->Get<TopDownPController>();
  // The AI is reached through the controller, so the controller has to be looked up first.
  ai_ = pController_ ? As<BOTS::AIBrask>(pController_->AI()) : nullptr;

  auto* container = OptionalServices::ByKey<IColliderInfoContainer>(StaticType::CollidersContainer);
  if (collider_ && container) container->Register(this);
}

void ColliderInfo::WhenDestroyed() {
  // The model was instantiated as an object of its own, without this one as its parent, and has to
  // be destroyed by hand.
  if (model_) engine::Scenes::Destroy(model_);
  auto* container = OptionalServices::ByKey<IColliderInfoContainer>(StaticType::CollidersContainer);
  if (collider_ && container) container->UnRegister(this);
}

// Its parts

UnitGift* ColliderInfo::Gift() const { return gift_; }
BonusCrowd* ColliderInfo::Bonus() const { return bonus_; }
ICrashable* ColliderInfo::Crashable() const { return crashable_; }
void ColliderInfo::SetCollider(engine::Collider* collider) { collider_ = collider; }
Attacker* ColliderInfo::Attacker() const { return attacker_; }
void ColliderInfo::SetAttacker(Morvik::Attacker* attacker) { attacker_ = attacker; }
TopDownPController* ColliderInfo::PController() const { return pController_; }
void ColliderInfo::SetPController(TopDownPController* controller) { pController_ = controller; }
BOTS::AIBrask* ColliderInfo::AI() const { return ai_; }
void ColliderInfo::SetAI(BOTS::AIBrask* ai) { ai_ = ai; }
PlayerCrowd* ColliderInfo::Player() const { return player_; }
void ColliderInfo::SetPlayer(PlayerCrowd* player) { player_ = player; }
SettingsContainer* ColliderInfo::Stats() const { return stats_; }
void ColliderInfo::SetSettingsContainer(Morvik::SettingsContainer* stats) { stats_ = stats; }

engine::SceneObject* ColliderInfo::Model() {
  // Once this object is destroyed no new model is made, because WhenDestroyed, which would remove
  // it, has already run.
  if (model_ || IsDestroyed()) return model_;
  auto* original = engine::Resources::Load<engine::SceneObject>("Prefabs/Units/unit_model");
  if (!original) return nullptr;
  model_ = engine::Instantiate(original, transform->Position(), engine::Quaternion::Identity());
  // Renderer and cloner are looked up together with the creation; the grade model and the
  // customizer wait until they are asked for.
  renderer_ = model_->GetBelow<engine::SkinnedRenderer>(true);
  cloner_ = model_->GetBelow<AnimationCloner>(true);
  return model_;
}

GradeModel* ColliderInfo::GradeModel() {
  // Model() is called for its effect of filling model_. If the prefab can't be loaded the result
  // is null, and the next call tries again.
  if (!gradeModel_ && Model()) gradeModel_ = model_->GetBelow<Morvik::GradeModel>(true);
  return gradeModel_;
}

engine::Renderer* ColliderInfo::Renderer() {
  // Model() has already looked for a skinned renderer. Only if it found none does a plain mesh
  // renderer take its place.
  if (!renderer_ && Model()) renderer_ = model_->GetBelow<engine::MeshRenderer>(true);
  return renderer_;
}

CustomizerCrowd* ColliderInfo::Customizer() {
  if (!customizer_ && Model()) customizer_ = model_->GetBelow<CustomizerCrowd>(true);
  return customizer_;
}

// Model() has to come first, because creating the model assigns cloner_. For the same reason a
// cloner given through SetCloner before the model exists is replaced when it is made.
AnimationCloner* ColliderInfo::Cloner() { return Model() ? cloner_.Get() : nullptr; }
void ColliderInfo::SetCloner(AnimationCloner* cloner) { cloner_ = cloner; }

// Bonuses

void ColliderInfo::BeginBonus(const std::string& type, const Params& parameters) {
  // Only an object with a crowd can take a bonus; for the others this does nothing. Speed and
  // radius read a float from the parameters and x2 an integer, while shield and level need none.
  // Types not listed here are ignored.
  if (!player_) return;
  if (type == "shield") player_->SetShield(true);
  if (type == "speed") player_->SetSpeed(parameters.Get<float>());
  if (type == "radius" || type == "magnet") player_->SetRadius(parameters.Get<float>());
  if (type == "x2") player_->SetCountRecruit(parameters.Get<int32_t>());
  if (type == "level") player_->GradeUp(1);
}

// Nothing here remembers the value from before the bonus, so the parameters must bring the one to
// go back to. A speed begun with 1.5 and ended with 1 calls SetSpeed with 1.5 and later with 1. A
// level gained is not taken back.
void ColliderInfo::EndBonus(const std::string& type, const Params& parameters) {
  if (!player_) return;
  player_->EndBonus(type);
  if (type == "shield") player_->SetShield(false);
  if (type == "speed") player_->SetSpeed(parameters.Get<float>());
  if (type == "radius" || type == "magnet") player_->SetRadius(parameters.Get<float>());
  if (type == "x2") player_->SetCountRecruit(parameters.Get<int32_t>());
}

Routine ColliderInfo::StartRoutine(Routine routine, Routine* handle) {
  return Start(std::move(routine), handle);
}

// From here to Describe a call ends in an exception, whereas ViewID or IsCrippled give a neutral
// answer. A bonus meant for crowds has to manage without these.
bool ColliderInfo::IsMine() { throw NotImplemented("ColliderInfo::IsMine"); }
engine::Transform* ColliderInfo::Transform() { throw NotImplemented("ColliderInfo::Transform"); }
IDamageProcessor* ColliderInfo::DamageProcessor() { throw NotImplemented("ColliderInfo::DamageProcessor"); }
IActor* ColliderInfo::Actor() { throw NotImplemented("ColliderInfo::Actor"); }
ISettingsContainer* ColliderInfo::SettingsContainer() {
  throw NotImplemented("ColliderInfo::SettingsContainer");
}
bool ColliderInfo::PlayerHasState(PlayerState) { throw NotImplemented("ColliderInfo::PlayerHasState"); }
void ColliderInfo::PlaySound(const std::string&) { throw NotImplemented("ColliderInfo::PlaySound"); }
void ColliderInfo::ChangeAbilitySettings(SettingName, Settings*, bool) {
  throw NotImplemented("ColliderInfo::ChangeAbilitySettings");
}
IBuffInfo* ColliderInfo::ActivateBuff(const std::string&, bool, bool) {
  throw NotImplemented("ColliderInfo::ActivateBuff");
}
void ColliderInfo::StopSpeedUpCoroutine() { throw NotImplemented("ColliderInfo::StopSpeedUpCoroutine"); }
void ColliderInfo::SpeedUp(float, float, const std::string&, bool) {
  throw NotImplemented("ColliderInfo::SpeedUp");
}
void ColliderInfo::UpdateUseMultiplier(float) { throw NotImplemented("ColliderInfo::UpdateUseMultiplier"); }
void ColliderInfo::SendAbilityCounter(const std::string&, int32_t) {
  throw NotImplemented("ColliderInfo::SendAbilityCounter");
}
void ColliderInfo::SetAutoTarget(const engine::Vector3&) {
  throw NotImplemented("ColliderInfo::SetAutoTarget");
}
void ColliderInfo::SetAbilityEffectLocal(const std::string&, const Params&) {
  throw NotImplemented("ColliderInfo::SetAbilityEffectLocal");
}
void ColliderInfo::AddCondition(UnitCondition) { throw NotImplemented("ColliderInfo::AddCondition"); }
void ColliderInfo::RemoveCondition(UnitCondition) { throw NotImplemented("ColliderInfo::RemoveCondition"); }
Settings* ColliderInfo::GetAbilityClonedSettings(const std::string&) {
  throw NotImplemented("ColliderInfo::GetAbilityClonedSettings");
}

// Only the flags and the list of colliders are exposed by name. The parts are left out, as Init
// finds them by itself.
void ColliderInfo::Describe(engine::Type& type) {
  type.Field("isGift", &ColliderInfo::isGift);
  type.Field("isBonus", &ColliderInfo::isBonus);
  type.Field("isCrash", &ColliderInfo::isCrash);
  type.Field("isCar", &ColliderInfo::isCar);
  type.Field("colliders", &ColliderInfo::colliders);
}
ENGINE_TYPE(ColliderInfo)

}  // namespace Morvik
