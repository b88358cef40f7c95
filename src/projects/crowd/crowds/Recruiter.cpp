/*
 * Turns units that the leader meets into members of his crowd, and deals with the killing of other
 * leaders. A touched collider leads to SetMine, which recruits a free unit; with attack it may
 * also kill a leader or steal a member from a weaker crowd. Whoever is won gets a place in the
 * rings around the leader, is dressed in his colours and handed to PlayerCrowd::Add. Places are
 * made on demand, given out from the inside and reused after Remove.
 */
#include "projects/crowd/crowds/Recruiter.h"

#include <algorithm>
#include <cmath>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/values/DataBool.h"
#include "data/values/DataLong.h"
#include "engine/content/Layers.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/SphereCollider.h"
#include "media/effects/EffectTarget.h"
#include "media/effects/IEffectSettings.h"
#include "media/sound/ISoundSettings.h"
#include "media/sound/ISounds.h"
#include "media/vibration/IVibrationSystem.h"
#include "projects/crowd/bots/AIBrask.h"
#include "projects/crowd/crowds/Attacker.h"
#include "projects/crowd/crowds/ColliderInfo.h"
#include "projects/crowd/crowds/CustomizerCrowd.h"
#include "projects/crowd/crowds/IColliderInfoContainer.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "projects/crowd/crowds/TopDownPController.h"
#include "projects/crowd/data/objects/DataEffectCrowd.h"
#include "projects/crowd/data/objects/DataUnitCrowd.h"
#include "projects/crowd/data/objects/ReferenceEffectCrowd.h"
#include "projects/crowd/match/BattleNotice.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "units/bots/AIBehaviourName.h"
#include "units/bots/IAIDispacther.h"
#include "units/bots/IActionsFactory.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

// Replaces whatever SetPController, SetPlayer and SetCollider have set before, and WhenStarted
// calls it.
void Recruiter::Init() {
  pController_ = object->GetAbove<TopDownPController>();
  player_ = object->GetAbove<PlayerCrowd>();
  collider_ = object->GetBelow<engine::SphereCollider>();
}

// Kept for Dress. The material is used there when this crowd has no customizer to ask for one.
void Recruiter::SetData(DataUnitCrowd* dataUnit, engine::Material* material) {
  dataUnit_ = dataUnit;
  material_ = material;
}

void Recruiter::SetCollider(engine::SphereCollider* collider) { collider_ = collider; }
void Recruiter::SetPController(TopDownPController* controller) { pController_ = controller; }
void Recruiter::SetPlayer(PlayerCrowd* player) { player_ = player; }

BOTS::AIBrask* Recruiter::AI() {
  if (!ai_ && pController_) ai_ = As<BOTS::AIBrask>(pController_->AI());
  return ai_;
}

CustomizerCrowd* Recruiter::Customizer() {
  if (!customizer_ && colliderInfo_) customizer_ = colliderInfo_->Customizer();
  return customizer_;
}

// Init has to come before ChooseEffects, which needs the controller to tell the local player from
// the others.
void Recruiter::WhenStarted() {
  colliderInfo_ = object->GetAbove<ColliderInfo>();
  if (colliderInfo_ && colliderInfo_->Attacker()) colliderInfo_->Attacker()->SetRecruiter(this);
  Init();
  ChooseEffects();
  for (const char* counter : {"longs.recruits.session", "longs.kills.session", "longs.steals.session"}) {
    if (auto* data = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, counter)) data->Set(0);
  }
  auto* vibration = ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.settings.vibration");
  vibrate_ = vibration && vibration->Value();
  if (ISounds* sounds = OptionalServices::Sounds())
    soundSettings_ = sounds->SceneObject()->GetBelow<ISoundSettings>();
}

// The local player kills with the effect he has chosen, the others with a random one. The hit
// effect goes by team.
void Recruiter::ChooseEffects() {
  const bool isMine = pController_ && pController_->IsMine();
  if (isMine) UI()->Reaction(Message::Kills, {kills_});
  if (auto* effects = ExtensionsBase::GetDatas<DataEffectsCrowd>(ReferenceType::Effects)) {
    dataKillEffect_ = isMine ? effects->GetCurrent(ObjectGroup::Kill) : effects->GetRandom(ObjectGroup::Kill);
  }
  effectSettings_ = object->GetAbove<IEffectSettings>();
  if (!effectSettings_ || !pController_) return;
  effectSettings_->SetEffect(EffectTarget::Hit, GameManager()->GetEffect(pController_->Team()));
  if (dataKillEffect_) {
    effectSettings_->SetEffect(EffectTarget::Kill, dataKillEffect_->Reference()->EffectId());
  }
}

// Places

engine::Transform* Recruiter::PointsRoot() {
  if (!pointsRoot_) pointsRoot_ = engine::SceneObject::Create("Points_Root", transform)->transform;
  return pointsRoot_;
}

// The step is in whole degrees: with 10 in a line it is 36, so count 3 stands at 108. When the
// count has reached 0, the next ring begins one positionsSize farther out and with 1.2 times the
// number, cut to a whole one: 10 becomes 12, but 4 stays 4. positionsInLine must be at least 1,
// because it is the divisor.
void Recruiter::CreatePoint() {
  if (currentCount_ < 0) currentCount_ = positionsInLine;
  const int32_t degrees = 360 / positionsInLine * currentCount_;
  const float angle = static_cast<float>(degrees) * engine::Maths::degreesToRadians;
  const float radius = positionsSize * static_cast<float>(currentLine_);
  engine::SceneObject* place = engine::SceneObject::Create(std::to_string(places_.size()), PointsRoot());
  place->transform->SetLocalPosition({radius * std::cos(angle), 0, radius * std::sin(angle)});
  if (currentCount_-- == 0) {
    currentLine_++;
    positionsInLine = static_cast<int32_t>(static_cast<float>(positionsInLine) * 1.2f);
    currentCount_ = positionsInLine;
  }
  places_.push_back({place->transform, true});
}

// Does not return null: if all places are taken, a new one is made.
engine::Transform* Recruiter::NextPosition() {
  // They were made from the inside outwards, so the first free one is the nearest.
  auto place = std::ranges::find(places_, true, &Place::isFree);
  if (place == places_.end()) {
    CreatePoint();
    // Adding to the vector may move its contents, so the old iterator cannot be used.
    place = std::prev(places_.end());
  }
  place->isFree = false;
  return place->transform;
}

// A place that is not from this list is ignored.
void Recruiter::Remove(engine::Transform* place) {
  const auto given = std::ranges::find(places_, place, [](const Place& one) { return one.transform.Get(); });
  if (given != places_.end()) given->isFree = true;
}

// Recruiting

void Recruiter::WhenTriggerEntered(engine::Collider* other) {
  auto* container = OptionalServices::ByKey<IColliderInfoContainer>(StaticType::CollidersContainer);
  if (container) SetMine(As<ColliderInfo>(container->GetInfo(other)), false);
}

// Returns the place given to the unit, or null if he was not won. Without attack a unit needs a
// brain that is not main and has no owner, so mere touch does not steal. With attack Kill runs
// first; it leaves ordinary members alone, and for them the code goes on to Steal.
engine::Transform* Recruiter::SetMine(ColliderInfo* other, bool attack) {
  if (!pController_ || !player_ || player_->IsDead() || !other || !other->PController()) return nullptr;
  TopDownPController* unit = other->PController();
  if (unit == pController_) return nullptr;
  BOTS::AIBrask* brain = other->AI();
  if (attack) Kill(other, brain, other->Player(), false, false);
  if (!attack && (!brain || brain->Main() || brain->Owner())) return nullptr;
  // Members are listed by their AI and follow through it, so a unit without one gets it here.
  if (!brain) {
    brain = AI::Create<BOTS::AIBrask>(other->object);
    unit->SetAI(brain);
    unit->SetControlled(false);
    other->SetAI(brain);
  }

  // Read now, because SendTo overwrites the owner.
  const bool isSteal = brain->Owner() != nullptr;
  const bool wasPlayers = unit->IsMine() || (isSteal && brain->Owner()->IsMine());
  if (isSteal && !Steal(brain)) return nullptr;
  if (pController_->IsMine()) Count(isSteal ? "longs.steals" : "longs.recruits");
  TellRecruit(wasPlayers);

  engine::Transform* place = NextPosition();
  // Sets MainTarget, which Add needs when it approves him at once.
  SendTo(place, brain);
  unit->SetTeam(pController_->Team());
  Dress(other);
  unit->transform->SetParent(transform);
  player_->Add(brain, isSteal);
  if (effectSettings_ && other->Renderer() && other->Renderer()->IsVisible()) {
    effectSettings_->Play(EffectTarget::Hit, unit->transform->Position(), engine::Quaternion::Identity());
  }
  if (Attacker* attacker = other->Attacker()) {
    attacker->DelayTime = engine::Client::Current().clock.Now();
    attacker->SetRecruiter(this);
    attacker->SetOwner(pController_);
  }
  return place;
}

// The member must have an owner. Equal strength is not enough: 10 against 10 fails, 11 against 10
// wins. Remove runs while his old place is still his target, so that it becomes free there.
bool Recruiter::Steal(BOTS::AIBrask* member) {
  auto* loser = member->Owner()->object->Get<PlayerCrowd>();
  if (!loser) return true;
  if (loser->Power() >= player_->Power() || loser->Shield()) return false;
  loser->Remove(member);
  return true;
}

void Recruiter::SendTo(engine::Transform* place, BOTS::AIBrask* member) {
  constexpr float besidePlace = 1;  // much less than a ring is wide, or the player would see one heap
  member->SetOwner(pController_);
  member->SetMain(false);
  if (pController_->IsMine()) member->SetAttackDistance(besidePlace);
  // Otherwise he would go on with what he did for his last owner.
  member->ClearActions();
  member->AddAction(AIBehaviourName::Calmness, ActionsFactory()->CreateFollow(place, member, -1, 1), true);
  member->MainTarget = place;
}

// In the colours and on the layers of this crowd.
void Recruiter::Dress(ColliderInfo* member) {
  // The unit's layer tells the local player's units from the others, that of his attacker tells
  // the teams apart, such as Player_2.
  member->object->SetLayer(engine::Layers::Find(pController_->IsMine() ? "PlayerUnit" : "OtherUnit"));
  if (Attacker* attacker = member->Attacker()) {
    attacker->object->SetLayer(engine::Layers::Find("Player_" + std::to_string(pController_->Team())));
  }
  if (CustomizerCrowd* customizer = member->Customizer()) {
    customizer->SetData(dataUnit_, Customizer() ? Customizer()->Material() : material_.Get(), pController_);
  }
}

// In all matches, and in this one.
void Recruiter::Count(const std::string& counter) {
  for (const std::string& id : {counter, counter + ".session"}) {
    if (auto* data = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, id)) data->Increment(1);
  }
}

// Sounds both when the local player gains a unit and when he loses one; the second sound tells
// which.
void Recruiter::TellRecruit(bool wasPlayers) {
  const bool isMine = pController_->IsMine();
  if (soundSettings_ && (isMine || wasPlayers)) {
    soundSettings_->Play(EffectTarget::PickUp);
    soundSettings_->Play(isMine ? EffectTarget::Shot : EffectTarget::Hit);
  }
  if (isMine) Vibrate(45);
}

void Recruiter::Vibrate(int64_t milliseconds) {
  // vibrate_ is read once in WhenStarted, so a setting changed later has no effect here.
  IVibrationSystem* vibration = vibrate_ ? OptionalServices::VibrationSystem() : nullptr;
  if (vibration) vibration->Vibrate(milliseconds);
}

// Killing

void Recruiter::Kill(ColliderInfo* other, BOTS::AIBrask* targetAI, PlayerCrowd* target, bool, bool force) {
  // Only a leader can be killed: his AI is main or he has none, and he has a crowd.
  if ((targetAI && !targetAI->Main()) || !target) return;
  if (target->Shield()) return engine::Log::Error("Shield", this);
  if (!target->Inited()) return engine::Log::Error("Inited", this);
  ColliderInfo* leader = target->ColliderInfo();
  // Read before the death, as the bots are spawned there afterwards.
  const engine::Vector3 place = target->transform->Position();
  engine::SceneObject* model = leader ? leader->Model() : nullptr;
  if (effectSettings_ && model) {
    effectSettings_->Play(EffectTarget::Kill, model->transform->Position(), model->transform->Rotation());
  }
  kills_++;
  player_->SetStat("kills", kills_);
  auto* controller = As<TopDownPController>(target->Controller());
  // Without force the crowd is dissolved directly. With it the controller dies, and its OnDeath
  // brings the target to SetDead.
  if (!force) {
    target->SetDead(player_);
  } else if (controller) {
    controller->Death(pController_);
  }
  if (IAIDispacther* bots = AIDispacther()) bots->SpawnBots(place, player_->Team(), -1);
  TellKill(other, target);
}

// A local victim gets a long vibration, and other kills a notice if one may be shown. The
// counters, sounds and short vibration after that are for a local killer.
void Recruiter::TellKill(ColliderInfo* other, PlayerCrowd* target) {
  const std::string caption = "caption_kill_to";
  if (target->IsMine()) {
    Vibrate(1000);
  } else if (BattleNotice::MayShow()) {
    UI()->Reaction(Message::RequestPage,
                   {Page::BattleInfo, ExtensionMethods::Translate(caption), target, player_.Get()});
    UI()->Reaction(Message::BattleMessage, {caption, player_.Get(), target, false, 3.0f});
  }
  // Behind the results the crowds fight on, but that is no longer a part of the match.
  if (!pController_->IsMine() || player_->HasFinalPosition()) return;
  DebugTools::Log(this, DebugSubject::PROG, "Death:{0}; KILL: {1}", other ? other->object->name : "", kills_);
  UI()->Reaction(Message::Kills, {kills_});
  if (soundSettings_) {
    soundSettings_->Play(EffectTarget::Kill);
    soundSettings_->Play("kill_any");
    if (player_->Team() == 0) soundSettings_->Play("kill_team");
  }
  // This counter runs through all matches and is raised by one, while the session takes over
  // kills_.
  if (auto* kills = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.kills"))
    kills->Increment(1);
  if (auto* session = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.kills.session")) {
    session->Set(kills_);
  }
  Vibrate(700);
}

// Names the two values from which CreatePoint builds the rings.
void Recruiter::Describe(engine::Type& type) {
  type.Field("positionsInLine", &Recruiter::positionsInLine);
  type.Field("positionsSize", &Recruiter::positionsSize);
}
ENGINE_TYPE(Recruiter)

}  // namespace Morvik
