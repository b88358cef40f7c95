/*
 * Runs a zone that crowds capture and that then produces people for its owner. Trigger callbacks
 * maintain capturers_, whose last entry is the one who captures. Each frame he runs down the
 * capture timer, and then the spawn timer of the owner advances. ChangeTeam is the one place where
 * the owner changes: after a capture, or back to team -1, nobody, when a battle starts or ends or
 * the owner dies. WhenStarted has to run before it, as it saves the original spawn interval.
 */
#include "projects/crowd/map/TeamAISpawner.h"

#include <algorithm>

#include "combat/health/CollidersProcessor.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "economy/timers/ReferenceGrade.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Type.h"
#include "media/effects/IEffects.h"
#include "media/sound/SoundGetter.h"
#include "media/transparency/TransparenterObject.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/crowd/crowds/ColliderInfo.h"
#include "projects/crowd/crowds/IColliderInfoContainer.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "projects/crowd/crowds/TopDownPController.h"
#include "projects/crowd/data/grades/DataObjectGrade.h"
#include "ui/pages/IUI.h"
#include "units/bots/IAIDispacther.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

// An owner with 249 people still gets one more, an owner with 250 gets none.
constexpr int32_t largestOwner = 250;

void Tint(engine::ParticleSystem* particles, const engine::Color& color) {
  // The alpha set on the particles is kept; only the hue follows the team.
  particles->startColor = color.WithAlpha(particles->startColor.a);
}

}  // namespace

void TeamAISpawner::WhenStarted() {
  if (processor) {
    processor->onTriggerEnterCallback.Add(this, &TeamAISpawner::OnEnter);
    processor->onTriggerExitCallback.Add(this, &TeamAISpawner::OnLeave);
  }
  // Saved now, because ChangeTeam overwrites the timer's max. Interval() falls back on this value.
  interval_ = timerSpawn->max;
  Paint();
  ownerColor_ = defaultColor;
  RefreshCapture();
}

void TeamAISpawner::WhenDestroyed() { onDestroyObject_(); }

void TeamAISpawner::StartBattle() {
  // The exchange makes sure that the context is requested once, however many battles follow.
  if (!std::exchange(created_, true)) UI()->Reaction(Message::CreateContext, {this});
  ChangeTeam(nullptr);
  onSetVisible_(true);
  pause_ = false;
}

void TeamAISpawner::EndBattle() {
  // Has to come before the pause, during which RefreshCapture does nothing and the capture timer
  // would keep its old state.
  ChangeTeam(nullptr);
  onSetVisible_(false);
  pause_ = true;
}

engine::Vector3 TeamAISpawner::Pos3D() { return uiPoint ? uiPoint->Position() : transform->Position(); }

// The zone

PController* TeamAISpawner::Find(engine::Collider* collider) {
  auto* container = OptionalServices::ByKey<IColliderInfoContainer>(StaticType::CollidersContainer);
  auto* info = container ? As<ColliderInfo>(container->GetInfo(collider)) : nullptr;
  return info ? info->PController() : nullptr;
}

// The first to come goes on capturing: whoever follows stands before him in the list.
void TeamAISpawner::OnEnter(engine::Collider* collider) {
  PController* unit = Find(collider);
  // Neutral people and the dead can't capture.
  if (!unit || unit->Team() == -1 || unit->Dead) return;
  // A unit stands in the list once, even if the trigger reports it again.
  if (std::ranges::find(capturers_, Ref<PController>(unit)) != capturers_.end()) return;
  if (capturers_.empty()) {
    capturers_.emplace_back(unit);
  } else {
    PController* active = capturers_.back();
    // A rival's arrival sets the capture back to its start; a teammate's doesn't.
    if (active && active->Team() != unit->Team()) RefreshCapture();
    // When A, B and C come in this order, the list is B, C, A. If A leaves, C goes on, as the last
    // entry.
    capturers_.insert(std::prev(capturers_.end()), unit);
  }
  unit->OnDeath().Add(this, &TeamAISpawner::OnCapturerDeath);
}

void TeamAISpawner::OnLeave(engine::Collider* collider) {
  // The timer is reset only when the last capturer has left; while others remain it keeps its
  // value.
  if (PController* unit = Find(collider); !unit || !Forget(unit) || !capturers_.empty()) return;
  RefreshCapture();
}

bool TeamAISpawner::Forget(PController* unit) {
  unit->OnDeath().Remove(this, &TeamAISpawner::OnCapturerDeath);
  // Tells whether the unit was in the list, so that OnLeave can ignore one that never counted.
  return std::erase(capturers_, Ref<PController>(unit)) > 0;
}

void TeamAISpawner::OnCapturerDeath(IUnitController* controller, IPerformer*) {
  if (auto* unit = As<PController>(controller)) Forget(unit);
}

// Frames

void TeamAISpawner::EachFrame() {
  const float seconds = engine::Client::Current().clock.Delta();
  if (!capturers_.empty()) Capture(seconds);
  ProduceUnits(seconds);
}

void TeamAISpawner::Capture(float seconds) {
  // A reference of its own, since Forget may erase the entry while the unit is still read below.
  const Ref<PController> active = capturers_.back();
  // An entry that is gone or has become neutral is dropped, and the one before it takes over in
  // the next frame.
  if (!active || active->Team() == -1) return capturers_.pop_back();
  if (active->Dead) Forget(active);
  // The owner's own people don't capture, but as the last entry they let production go on.
  if (active->Team() == team_) return;
  fillColor_ = GameManager()->GetColor(active->Team());
  ShowCapture();
  timerCapture->current -= seconds;
  onUpdate_(timerCapture->Percent());
  // Zero is not enough: with 3 seconds and frames of 0.5 the seventh frame takes the zone. If
  // ChangeTeam refuses the unit, the timer stays below zero and the next frame tries again.
  if (timerCapture->current < 0) ChangeTeam(active);
}

void TeamAISpawner::ShowCapture() {
  // An active object means that this capture is already shown. RefreshCapture switches it off, so
  // the next capture starts it anew with its own colour.
  if (!captureParticle || captureParticle->object->IsActive()) return;
  Tint(captureParticle, fillColor_);
  captureParticle->duration = timerCapture->max;
  captureParticle->object->SetActive(true);
  captureParticle->Play();
}

void TeamAISpawner::ProduceUnits(float seconds) {
  if (pause_ || team_ == -1) return;
  // Production stands still while the one who captures belongs to another team. The timer keeps
  // its value meanwhile.
  if (!capturers_.empty() && capturers_.back() && capturers_.back()->Team() != team_) return;
  timerSpawn->current -= seconds;
  onSetProgressLabel_(timerSpawn->Percent());
  if (timerSpawn->current >= 0) return;
  Spawn();
  timerSpawn->Refresh();
}

void TeamAISpawner::Spawn() {
  // At the limit nobody is added, but the timer in ProduceUnits runs on, so production resumes
  // once the crowd shrinks.
  IAIDispacther* bots = owner_ && owner_->Count() < largestOwner ? AIDispacther() : nullptr;
  if (bots) bots->SpawnBots(spawnPoint ? spawnPoint->Position() : transform->Position(), team_, 1);
}

// The owner

void TeamAISpawner::ChangeTeam(PController* unit) {
  const int32_t team = unit ? unit->Team() : -1;
  // Nothing below, neither the effect nor the free unit, happens for a team that already owns the
  // zone.
  if (team == team_) return;
  PlayerCrowd* owner = team < 0 ? nullptr : As<PlayerCrowd>(GameManager()->GetPlayer(team));
  // Both refusals come before any change, so the former owner keeps the zone.
  if (team >= 0 && !owner) return DebugTools::Error(this, DebugSubject::DEV1, "NEW OWNER {0} IS NULL", team);
  if (owner && owner->IsDead()) {
    return DebugTools::Log(this, DebugSubject::DEV1, "The new owner {0} is dead", team);
  }
  IUnitController* former = owner_ ? owner_->Controller() : nullptr;
  // Only the present owner's death may free the zone; without this, the death of a former one
  // would take it from his successor.
  if (former) former->OnDeath().Remove(this, &TeamAISpawner::OnOwnerDeath);

  owner_ = owner;
  // Set before the calls below, since the timers, the colours and Spawn depend on the owner and
  // his team.
  team_ = team;
  timerSpawn->Refresh();
  RefreshCapture();
  ShowOwner();
  onTriggered_(team_, triggerCatchedId);
  if (owner) {
    // The first unit comes at once, the others with the timer.
    Spawn();
    owner->Controller()->OnDeath().Add(this, &TeamAISpawner::OnOwnerDeath);
  }
  TweenExtensions::TweenScale(transform, {}, 1.1f, 0.15f, TweenMode::PingPong, 1, true);
  if (IEffects* effects = OptionalServices::Effects()) {
    effects->Play(effectCapture, transform->Position(), transform->Rotation());
  }
  // Team 0 is the player; captures by bots make no sound.
  if (team_ == 0) ExtensionMethods::SafePlay(soundCapture, {transform, transform->Position()});
  // Each team has its own interval, so max is replaced along with the time left.
  timerSpawn->current = timerSpawn->max = Interval();
}

void TeamAISpawner::OnOwnerDeath(IUnitController*, IPerformer*) { ChangeTeam(nullptr); }

// It may just have faded before the leader who takes it.
void TeamAISpawner::Paint() {
  if (!renderer) return;
  if (auto* fading = renderer->object->Get<TransparenterObject>()) return fading->SetMaterial(GetMaterial());
  renderer->SetSharedMaterial(GetMaterial());
}

void TeamAISpawner::ShowOwner() {
  Paint();
  ownerColor_ = GetColor();
  for (engine::ParticleSystem* ring : radiusParticles) {
    // Stopped and cleared first, so that no particles in the former owner's colour remain.
    ring->Stop();
    ring->Clear();
    Tint(ring, ownerColor_);
    ring->Play();
  }
}

// The player's upgrade is his alone. The crowds of bots differ a little, so that they don't all grow at once.
float TeamAISpawner::Interval() {
  auto* upgrade = barracksSettings.GetData<DataObjectGrade>();
  ReferenceObjectGrade* barracks = upgrade ? upgrade->Reference() : nullptr;
  // Bots get the values of grade 0, whatever the player has bought.
  ReferenceGrade* grade = barracks ? barracks->GetGrade(team_ == 0 ? upgrade->Grade() : 0) : nullptr;
  const bool hasDuration = grade && grade->settings->Contains(SettingName::Duration);
  // Without upgrade data, a grade or a Duration in it, the interval saved at the start applies.
  const float usual = hasDuration ? grade->settings->Get(SettingName::Duration)->current : interval_;
  const float share = 0.3f * static_cast<float>(team_);
  // With a usual 5 seconds, team 1 waits 5.3, team 2 4.4, team 3 5.9 and team 4 3.8.
  return team_ == 0 ? usual : team_ % 2 == 0 ? usual - share : usual + share;
}

void TeamAISpawner::RefreshCapture() {
  if (pause_) return;
  // A zone that nobody owns has its own capture time. Setting max along with current makes the
  // capture start from the full time, which the listeners are then told.
  timerCapture->current = timerCapture->max = team_ == -1 ? neutralCapture : enemyCapture;
  ExtensionMethods::SafeSetGOstate(captureParticle, false);
  onUpdate_(timerCapture->Percent());
}

engine::Color TeamAISpawner::GetColor() {
  // Team -1 has no player to ask for a colour, so it never reaches the game manager; GetMaterial
  // keeps the same rule.
  return team_ == -1 ? defaultColor : GameManager()->GetColor(team_);
}

engine::Material* TeamAISpawner::GetMaterial() {
  return team_ == -1 ? defaultMaterial.Get() : GameManager()->GetMaterial(team_);
}

void TeamAISpawner::Describe(engine::Type& type) {
  type.Field("neutralCapture", &TeamAISpawner::neutralCapture);
  type.Field("enemyCapture", &TeamAISpawner::enemyCapture);
  type.Field("effectCapture", &TeamAISpawner::effectCapture);
  type.Field("soundCapture", &TeamAISpawner::soundCapture);
  type.Field("timerCapture", &TeamAISpawner::timerCapture);
  // The max set here is the fallback interval for production.
  type.Field("timerSpawn", &TeamAISpawner::timerSpawn);
  type.Field("renderer", &TeamAISpawner::renderer);
  type.Field("processor", &TeamAISpawner::processor);
  type.Field("spawnPoint", &TeamAISpawner::spawnPoint);
  type.Field("uiPoint", &TeamAISpawner::uiPoint);
  type.Field("triggerCatchedId", &TeamAISpawner::triggerCatchedId);
  type.Field("radiusParticles", &TeamAISpawner::radiusParticles);
  type.Field("captureParticle", &TeamAISpawner::captureParticle);
  // The material and the colour below are those of a zone without an owner.
  type.Field("defaultMaterial", &TeamAISpawner::defaultMaterial);
  type.Field("defaultColor", &TeamAISpawner::defaultColor);
  type.Field("barracksSettings", &TeamAISpawner::barracksSettings);
}
ENGINE_TYPE(TeamAISpawner)

}  // namespace Morvik
