/*
 * Keeps a networked unit alike on the client that runs it and on the others. Where the view is
 * local, WriteStream samples the controller, the body and the life into state_ and sends its eight
 * values. Elsewhere ReadStream checks such a sample, stores it and adds its place to history_;
 * EachFrame then hands the new state to the unit and moves the transform towards the point that
 * history_ gives. ReadOwner decides which side runs, and neither samples nor follows until
 * unitController is set.
 */
#include "online/sync/SyncPUN2.h"

#include <algorithm>
#include <cmath>

#include "combat/health/IDamageProcessor.h"
#include "core/debug/DebugTools.h"
#include "core/values/Clamper.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "online/players/IPlayer.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/IUnitInventory.h"
#include "units/models/ModelLoader.h"

namespace Morvik {

using engine::Maths;
using engine::Quaternion;
using engine::ValueForm;
using engine::Vector3;

namespace {

constexpr float patienceWithoutLife = 60;
constexpr float snapDistance = 5;

// The forms must stand in the order of the fields of State and of the list in WriteStream, because
// ReadStream refuses a sample that differs in number or order.
constexpr ValueForm sampleForms[] = {ValueForm::Float,      ValueForm::Vector3, ValueForm::Vector3,
                                     ValueForm::Quaternion, ValueForm::Float,   ValueForm::Float,
                                     ValueForm::Float,      ValueForm::Int};

// One value that doesn't count as int64_t rules out the whole dictionary, so OnModelLoaded goes on
// to the next one.
std::optional<engine::Map<std::string, int64_t>> GradesIn(const Value& value) {
  const Dictionary* dictionary = As<Dictionary>(value.Get<engine::Object>());
  if (!dictionary) return std::nullopt;
  engine::Map<std::string, int64_t> grades;
  for (auto [id, grade] : *dictionary) {
    if (!grade.Counts<int64_t>()) return std::nullopt;
    grades.set(id, grade.Get<int64_t>());
  }
  return grades;
}

}  // namespace

void SyncPUN2::WhenCreated() {
  if (auto* view = object->Get<engine::NetworkView>()) SetInstantiationData(view->InstantiationData());
  // Not CheckIsMe: a subclass would tell a unit that it hasn't set yet.
  ReadOwner();
  // Position() answers with the starting place until the first sample is taken or comes.
  state_.position = InstantiationData().Get<Vector3>();
  if (!loader) return;
  // Removed first, so a second run of this method doesn't leave the handler subscribed twice.
  loader->OnModelLoaded().Remove(this, &SyncPUN2::OnModelLoaded);
  loader->OnModelLoaded().Add(this, &SyncPUN2::OnModelLoaded);
}

void SyncPUN2::ReadOwner() {
  const auto* view = object->Get<engine::NetworkView>();
  if (!view) return;
  isLocal_ = view->IsMine();
  // A unit of the room that this client runs is local, yet not me: it is sent from here like the
  // player's own.
  isMe_ = isLocal_ && !view->IsRoomObject();
  SetViewID(view->ViewId());
}

void SyncPUN2::WhenStarted() {
  if (!debugRealPosition || IsMe() || !realPosition) return;
  realPosition->SetActive(true);
  realPosition->name = object->name + "_realPos";
  realPosition->transform->SetParent(nullptr);
}

// The marker has left the unit's tree, and would stay behind.
void SyncPUN2::WhenDestroyed() {
  if (realPosition && !realPosition->transform->Parent()) engine::Scenes::Destroy(realPosition);
}

void SyncPUN2::OnModelLoaded() {
  animator_ = object->GetBelow<AnimatorSystemBase>();
  auto* inventory = object->GetBelow<IUnitInventory>();
  if (!inventory) return;
  for (const Value& value : InstantiationData()) {
    if (const auto grades = GradesIn(value)) return inventory->Grant(*grades);
  }
}

void SyncPUN2::EachFrame() {
  if (!unitController) return;
  if (IsLocal()) {
    hasState_ = hasState_ || rigidbody;
    return;
  }
  // Of several samples that came since the last frame, the last state alone is applied, while
  // history_ was given the place of each.
  if (std::exchange(isNew_, false)) ApplyState();
  Follow();
}

Clamper* SyncPUN2::Life() {
  IDamageProcessor* health = unitController->DamageProcessor();
  ISettingsContainer* settings = health ? health->SettingsContainer() : nullptr;
  return settings ? settings->GetSetting(SettingName::Life) : nullptr;
}

// The owner

void SyncPUN2::Sample() {
  const Clamper* speed = unitController->SpeedClamper();
  const Clamper* life = Life();
  IPlayer* player = unitController->Player();
  // A body no faster than 0.1 counts as standing, so its direction is sent as zero even if the
  // unit is still steered.
  state_ = {.speed = speed ? speed->current : 0,
            .dir = rigidbody->Velocity().Length() > 0.1f ? unitController->GetAxis() : Vector3::Zero(),
            .position = transform->Position(),
            .rotation = transform->Rotation(),
            .animationSpeed = unitController->AnimationSpeed(),
            .speedMultiplier = unitController->SpeedMultiplierAnimation(),
            .patience = life ? life->current : patienceWithoutLife,
            .playerState = player ? player->State() : PlayerState::Normal};
}

void SyncPUN2::WriteStream(Params& sample) {
  if (!hasState_) return;
  // If the controller or the body is missing, the last state held goes out again, so a unit just
  // taken over doesn't fall back to zeros.
  if (IsLocal() && unitController && rigidbody) Sample();
  sample = {state_.speed,          state_.dir,
            state_.position,       state_.rotation,
            state_.animationSpeed, state_.speedMultiplier,
            state_.patience,       static_cast<int32_t>(state_.playerState)};
}

// A copy

bool SyncPUN2::State::IsValid() const {
  // By their squares: a vector too long for that is infinitely far from everything.
  const float numbers[] = {speed,
                           dir.LengthSquared(),
                           position.LengthSquared(),
                           rotation.Dot(rotation),
                           animationSpeed,
                           speedMultiplier,
                           patience};
  // NaN and infinity both fail here; a position with such a number would spoil the steps that
  // Follow builds on it.
  return std::ranges::all_of(numbers, [](float number) { return std::isfinite(number); }) &&
         playerState >= PlayerState::Normal && playerState <= PlayerState::Disconnected;
}

void SyncPUN2::ReadStream(const Params& sample) {
  // Get counts within one type: Get<float>(1) is the second float, thus the animation speed.
  const State state{sample.Get<float>(0),   sample.Get<Vector3>(0),
                    sample.Get<Vector3>(1), sample.Get<Quaternion>(),
                    sample.Get<float>(1),   sample.Get<float>(2),
                    sample.Get<float>(3),   static_cast<PlayerState>(sample.Get<int32_t>())};
  if (!std::ranges::equal(sample, sampleForms, {}, &Value::Form) || !state.IsValid()) {
    // Once: they come many times a second.
    if (!std::exchange(hasRefused_, true))
      DebugTools::Warning(this, DebugSubject::DEV1, "A sample of view {0} is refused", ViewID());
    return;
  }
  state_ = state;
  // The dot product in Follow measures an angle only between rotations of length one.
  state_.rotation = state.rotation.Normalized();
  hasState_ = isNew_ = true;
  // Stamped with this client's own clock on arrival, since the sample carries no time.
  history_.Add({state_.position, state_.rotation, engine::Client::Current().clock.Now()});
}

void SyncPUN2::ApplyState() {
  if (animator_) animator_->SetSpeedMultiplier(state_.speedMultiplier);
  // Others have work with each call, even if it changes nothing.
  if (Clamper* life = Life(); life && life->current != state_.patience) life->Set(state_.patience);
  unitController->SetState(state_.playerState);
}

void SyncPUN2::Follow() {
  // Nobody sees the rest of such a way, and whoever stands still costs nothing.
  constexpr float shortestWay = 0.001f, cosineOfHalfAngle = 0.999999f;
  // Both before either is set: the transform would work itself out twice.
  const Vector3 from = transform->Position();
  const Quaternion facing = transform->Rotation();
  const HistoryTransform target = history_.GetCurrent(from, facing);
  const Vector3 direction = target.Position - from;
  const float distance = direction.Length();
  // A rotation and its negative turn a thing the same way, hence the absolute value. The limit
  // allows a half angle of about 0.08 degrees, so 0.16 degrees in all.
  const bool isThere = distance < shortestWay && std::abs(facing.Dot(target.Rotation)) > cosineOfHalfAngle;
  if (distance > snapDistance || isThere) {
    transform->SetPosition(target.Position);
    transform->SetRotation(target.Rotation);
  } else {
    // If Distance gives 6 and a frame lasts 0.02 seconds, the share is 0.12 of what remains. The
    // clamp keeps a long frame from overshooting the target.
    const float share = Maths::Clamp01(history_.Distance(from) * engine::Client::Current().clock.Delta());
    transform->SetPosition(from + direction * share);
    transform->SetRotation(Maths::Lerp(facing, target.Rotation, share));
  }
  // A jump isn't played as a run, and a way of 0.05 or less plays as standing.
  if (animator_ && distance <= snapDistance)
    animator_->Move(direction.Normalized(), distance > 0.05f ? state_.animationSpeed : 0);
  if (const HistoryTransform* last = history_.Last(); last && debugRealPosition && realPosition) {
    realPosition->transform->SetPosition(last->Position);
    realPosition->transform->SetRotation(last->Rotation);
  }
}

void SyncPUN2::Describe(engine::Type& type) {
  type.Field("loader", &SyncPUN2::loader);
  type.Field("rigidbody", &SyncPUN2::rigidbody);
  type.Field("debugRealPosition", &SyncPUN2::debugRealPosition);
  type.Field("realPosition", &SyncPUN2::realPosition);
}
ENGINE_TYPE(SyncPUN2)

}  // namespace Morvik
