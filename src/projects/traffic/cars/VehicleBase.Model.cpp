/*
 * Gives a car what is seen and heard of it: the model, the engine's sound, effects, money and skid
 * marks. InstallModel comes before the rest, since it finds the wheels, renderer, collider, sound
 * player and template of the marks in the model. SetSettings fills the speed that EngineSFX and
 * DrawSkidmarks read. Objects made here that don't hang below the car are removed in
 * WhenDestroyed.
 */
#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/pools/IPool.h"
#include "engine/content/Layers.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/physics/MeshCollider.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "media/effects/IEffects.h"
#include "media/sound/SoundGetter.h"
#include "media/sound/players/SoundEventPlayer.h"
#include "projects/traffic/cars/CameraSystemTraffic.h"
#include "projects/traffic/cars/VehicleBase.h"
#include "projects/traffic/cars/WheelVisual.h"

namespace Morvik {

using engine::Quaternion;

// A car of the traffic has the name of the player's, but also the box in which one brushes past it.
std::string VehicleBase::ParkingKey(const engine::SceneObject* model) const {
  // The key must come out the same when a model is taken and when it is put back, so the model's
  // name and isMe_ mustn't change in between.
  return isMe_ ? "player/" + model->name : model->name;
}

engine::SceneObject* VehicleBase::TakeModel(engine::SceneObject* prefab) {
  return Pool()->Get<engine::Transform>(ParkingKey(prefab), prefab->transform)->object;
}

void VehicleBase::InstallModel(engine::SceneObject* model, int32_t layer) {
  if (model_) {
    // The car is off while its models are exchanged, and comes on again when the new one is in its
    // place.
    object->SetActive(false);
    model->SetActive(false);
    Pool()->PutIntoPool(ParkingKey(model_), model_->transform);
  }
  model_ = model;
  ExtensionMethods::SetParentEmpty(model->transform, modelParent);
  model->SetActive(true);
  object->SetActive(true);
  // This covers everything below the car, so the shadow gets its own layer afterwards.
  object->SetLayer(layer, true);
  if (engine::Transform* shadow = model->transform->Find("shadow_quad_5m"))
    shadow->object->SetLayer(engine::Layers::Find("Garage"), true);

  skidmarks_ = model->transform->Find("skidmarks");
  wheels_.clear();
  for (WheelVisual* wheel : model->GetAllBelow<WheelVisual>(true)) {
    // Each wheel is switched on, but just the forward ones are kept in wheels_.
    wheel->SetEnabled(true);
    if (wheel->forward) wheels_.push_back(wheel);
  }
  mainRenderer_ = model->GetBelow<engine::MeshRenderer>();
  mainCollider_ = model->GetBelow<engine::MeshCollider>();
  soundPlayer_ = model->Get<SoundEventPlayer>();
}

void VehicleBase::SetSettings(Morvik::Settings* stats) {
  const auto take = [&](SettingName name) {
    const float value = stats->Get(name)->current;
    // Current value and both limits become the same number, and the car keeps a clone apart from
    // the settings.
    settings->Get(name)->Set(value, value, value);
    return settings->Get(name)->Clone();
  };
  reduction_ = take(SettingName::Reduction);
  acceleration_ = take(SettingName::Accelerate);
  Clamper* speed = settings->Get(SettingName::Speed);
  // The car starts from a standstill, with the given speed as its limit.
  speed->current = 0;
  speed->max = stats->Get(SettingName::Speed)->current;
  speed_ = speed->Clone();
}

void VehicleBase::EngineSFX() {
  if (!enginePlayer_ || enginePlayer_->IsEmpty()) return;
  // On the ground the sound reaches 0.8 at full speed; wheels in the air add 0.2, so half speed
  // there gives 0.6.
  const float value = speed_->Percent() * 0.8f + (onGround_ ? 0 : 0.2f);
  enginePlayer_->UpdateParameter(object, {std::string("speed"), value});
}

void VehicleBase::StopEngine() {
  if (enginePlayer_ && !enginePlayer_->IsEmpty()) enginePlayer_->Stop(object);
}

engine::Transform* VehicleBase::PlayEffect(int32_t id, engine::Transform* place, bool setParent) {
  // A negative id stands for no effect.
  if (id < 0) return nullptr;
  engine::Transform* effect = Effects()->Play(id, place->Position(), place->Rotation());
  if (effect && setParent) ExtensionMethods::SetParentEmpty(effect, place);
  return effect;
}

void VehicleBase::SetMoney(engine::SceneObject* money) {
  ClearMoney(false);
  money_ = money;
  ExtensionMethods::SetParentEmpty(money->transform, modelParent);
}

void VehicleBase::ClearMoney(bool result) {
  const Ref<engine::SceneObject> money = std::exchange(money_, nullptr);
  if (!money) return;
  // The effect isn't put below the money, which is destroyed right after it.
  if (!result) moneyEffect_ = PlayEffect(effectMoney, money->transform, false);
  engine::Scenes::Destroy(money);
}

void VehicleBase::Celebrate() {
  Camera->SetZoom(true);
  moneyEffect_ = PlayEffect(effectMoney, transform, true);
  DrawSkidmarks();
  Vibrate(300);
}

void VehicleBase::ShowField() {
  // Made on first use and then shown again at each revive.
  if (!fieldObject_ && reviveTemplate) fieldObject_ = engine::Instantiate(reviveTemplate);
  if (!fieldObject_) return;
  fieldObject_->transform->SetPosition(transform->Position());
  fieldObject_->transform->SetRotation(transform->Rotation());
  fieldObject_->SetActive(false);  // it may still be on since the last revive, and has to begin anew
  fieldObject_->SetActive(true);
}

void VehicleBase::DrawSkidmarks() {
  if (!onGroundWheels_ || !skidmarks_) return;
  // Finished marks are dropped here, so the list doesn't grow with each braking.
  std::erase_if(drawing_, [](const Routine& mark) { return !mark.IsRunning(); });
  Start(DrawMark(), &drawing_.emplace_back());
  if (speed_->Percent() > 0.5f) PlaySound("brake");
}

// A mark grows with the car, and then stays on the road for a while.
Routine VehicleBase::DrawMark() {
  engine::Transform* made = engine::Instantiate(skidmarks_, skidmarks_->Parent());
  // Checked after each wait, as the mark may have been destroyed by then.
  const Ref<engine::Transform> mark = made;
  made->SetLocalPosition({});
  made->SetLocalRotation(Quaternion::Identity());
  made->object->SetActive(true);
  marks_.push_back(mark);
  co_await engine::Seconds(skidmarksTime);
  // Until now it moved with the car; without a parent it stays where it is on the road.
  if (mark) mark->SetParent(nullptr);
  co_await engine::Seconds(5);
  if (mark) engine::Scenes::Destroy(mark->object);
  std::erase(marks_, mark);
}

void VehicleBase::ClearSkidmarks() {
  // A stopped routine no longer reaches the line that destroys its mark, so the marks are
  // destroyed here.
  for (const Routine& mark : std::exchange(drawing_, {})) mark.Stop();
  for (engine::Transform* mark : std::exchange(marks_, {})) {
    if (mark) engine::Scenes::Destroy(mark->object);
  }
}

void VehicleBase::WhenDestroyed() {
  // The field and the detached marks have no place below the car and wouldn't go with it.
  if (fieldObject_) engine::Scenes::Destroy(fieldObject_);
  ClearSkidmarks();
  StopEngine();
}

}  // namespace Morvik
