#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/pools/IPool.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/content/Layers.h"
#include "engine/content/Resources.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/SkinnedRenderer.h"
#include "engine/physics/MeshCollider.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "media/effects/IEffects.h"
#include "media/sound/players/SoundEventPlayer.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "projects/traffic/cars/WheelVisual.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/taxi/vehicle/VehicleTraffic.h"

namespace Morvik {

using engine::Quaternion;
using engine::Vector3;

// The player's taxi is the car that he has chosen; one of the traffic gets any colour that its kind has.
void VehicleTraffic::FollowChoice() {
  dataUnits_ = ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units);
  if (!dataUnits_) return;
  if (isMe_) {
    dataUnits_->OnChangedCollection.RemoveAll(this);
    dataUnits_->OnChangedCollection.Add(this, &VehicleTraffic::OnChangeUnits);
    return OnChangeUnits();
  }
  DataUnitTraffic* car = model_ ? dataUnits_->GetByModel(model_->name) : nullptr;
  if (car) SetColor(car->Colors->Random());
}

void VehicleTraffic::OnChangeUnits() {
  DataUnitTraffic* chosen = dataUnits_ ? dataUnits_->Current() : nullptr;
  if (!chosen || chosen == dataUnit_) return;
  if (dataUnit_) dataUnit_->Colors->OnChangedCollection.RemoveAll(this);
  dataUnit_ = chosen;
  DebugTools::Log(this, DebugSubject::PROG, "The taxi is {0} now", chosen->ReferenceId());
  if (auto* model = engine::Resources::Load<engine::SceneObject>(chosen->Reference()->prefab)) {
    engine::SceneObject* made = engine::Instantiate(model);
    made->name = model->name;
    SetModel(made);
  }
  chosen->Colors->OnChangedCollection.Add(this, &VehicleTraffic::OnChangeColor);
  StopEngine();
  enginePlayer_ = chosen->Reference()->engine;
  if (enginePlayer_ && !enginePlayer_->IsEmpty())
    enginePlayer_->Play(object, {transform, transform->Position()});
  OnChangeColor();
  SetSettings(chosen->Settings());
}

void VehicleTraffic::StopEngine() {
  if (enginePlayer_ && !enginePlayer_->IsEmpty()) enginePlayer_->Stop(object);
}

void VehicleTraffic::OnChangeColor() { SetColor(dataUnit_->Colors->Current()); }

void VehicleTraffic::SetModel(engine::SceneObject* model) {
  if (!model) return;
  if (model_) {
    object->SetActive(false);
    model->SetActive(false);
    Pool()->PutIntoPool(model_->name, model_->transform);
  }
  model_ = model;
  ExtensionMethods::SetParentEmpty(model->transform, modelParent);
  model->SetActive(true);
  object->SetActive(true);
  object->SetLayer(engine::Layers::Find(isMe_ ? "VehiclePlayer" : "VehicleOther"), true);
  if (engine::Transform* shadow = model->transform->Find("shadow_quad_5m"))
    shadow->object->SetLayer(engine::Layers::Find("Garage"));

  skidmarks_ = model->transform->Find("skidmarks");
  wheels_.clear();
  for (WheelVisual* wheel : model->GetAllBelow<WheelVisual>(true)) {
    wheel->SetEnabled(true);
    if (wheel->forward) wheels_.push_back(wheel);
  }
  mainRenderer_ = model->GetBelow<engine::Renderer>();
  mainCollider_ = model->GetBelow<engine::MeshCollider>();
  soundPlayer_ = model->Get<SoundEventPlayer>();
  dataColor_ = nullptr;  // the new one wears that of its template

  seat_ = nullptr;
  engine::Transform* characters = model->transform->Find("characters");
  if (!characters) return;
  characters->object->SetActive(true);
  if (engine::Transform* seat = characters->Find("Passenger")) {
    seat_ = seat->object->GetBelow<engine::SkinnedRenderer>(true);
    seat->object->SetActive(false);
  }
}

void VehicleTraffic::SetPassenger(bool isAboard) {
  engine::Transform* seat = model_ ? model_->transform->Find("characters/Passenger") : nullptr;
  ExtensionMethods::SafeSetGOstate(seat, isAboard);
}

void VehicleTraffic::SetColor(DataColorTraffic* color) {
  if (!color || color == dataColor_) return;
  dataColor_ = color;
  auto* renderer = As<engine::MeshRenderer>(mainRenderer_.Get());
  if (!renderer || !renderer->mesh) return;
  const std::vector<engine::Vector2>& uv = color->Reference()->UV();
  if (uv.size() != renderer->mesh->vertices.size()) return;
  engine::Mesh* mesh = renderer->OwnMesh();
  mesh->uv = uv;
  mesh->Changed();
}

void VehicleTraffic::SetSettings(Morvik::Settings* stats) {
  const auto take = [&](SettingName name) {
    const float value = stats->Get(name)->current;
    settings->Get(name)->Set(value, value, value);
    return settings->Get(name)->Clone();
  };
  reduction_ = take(SettingName::Reduction);
  acceleration_ = take(SettingName::Accelerate);
  Clamper* speed = settings->Get(SettingName::Speed);
  speed->current = 0;
  speed->max = stats->Get(SettingName::Speed)->current;
  speed_ = speed->Clone();
}

void VehicleTraffic::EngineSFX() {
  if (!enginePlayer_ || enginePlayer_->IsEmpty()) return;
  const float value = speed_->Percent() * 0.8f + (onGround_ ? 0 : 0.2f);
  enginePlayer_->UpdateParameter(object, {std::string("speed"), value});
}

void VehicleTraffic::SetMoney(engine::SceneObject* money) {
  ClearMoney(false);
  money_ = money;
  ExtensionMethods::SetParentEmpty(money->transform, modelParent);
}

void VehicleTraffic::ClearMoney(bool result) {
  const Ref<engine::SceneObject> money = std::exchange(money_, nullptr);
  if (!money) return;
  if (!result) PlayMoneyEffect(money->transform, false);
  engine::Scenes::Destroy(money);
}

void VehicleTraffic::PlayMoneyEffect(engine::Transform* place, bool setParent) {
  if (effectMoney < 0) return;
  moneyEffect_ = Effects()->Play(effectMoney, place->Position(), place->Rotation());
  if (moneyEffect_ && setParent) ExtensionMethods::SetParentEmpty(moneyEffect_, place);
}

void VehicleTraffic::DrawSkidmarks() {
  if (!onGroundWheels_ || !skidmarks_) return;
  std::erase_if(drawing_, [](const Routine& mark) { return !mark.IsRunning(); });
  Start(DrawMark(), &drawing_.emplace_back());
  if (speed_->Percent() > 0.5f) PlaySound("brake");
}

// A mark grows with the car, and then stays on the road for a while.
Routine VehicleTraffic::DrawMark() {
  engine::Transform* made = engine::Instantiate(skidmarks_, skidmarks_->Parent());
  const Ref<engine::Transform> mark = made;
  made->SetLocalPosition({});
  made->SetLocalRotation(Quaternion::Identity());
  made->object->SetActive(true);
  marks_.push_back(mark);
  co_await engine::Seconds(skidmarksTime);
  if (mark) mark->SetParent(nullptr);
  co_await engine::Seconds(5);
  if (mark) engine::Scenes::Destroy(mark->object);
  std::erase(marks_, mark);
}

void VehicleTraffic::ClearSkidmarks() {
  for (const Routine& mark : std::exchange(drawing_, {})) mark.Stop();
  for (engine::Transform* mark : std::exchange(marks_, {})) {
    if (mark) engine::Scenes::Destroy(mark->object);
  }
}

void VehicleTraffic::WhenDestroyed() {
  if (fieldObject_) engine::Scenes::Destroy(fieldObject_);
  ClearSkidmarks();
  StopEngine();
}

}  // namespace Morvik
