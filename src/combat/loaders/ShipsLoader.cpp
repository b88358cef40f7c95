/*
 * Turns bare models into ships with a body, a hull, stats, a controller and life. The player's
 * ship and the bots take the same path up to the last steps, where a bot gets its AI and the
 * player's ship gets a camera and is kept across scenes. In the hub, the NextUnit message steps
 * through the templates.
 */
#include "combat/loaders/ShipsLoader.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/SettingsContainer.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/physics/SphereCollider.h"
#include "engine/scene/SceneObject.h"
#include "units/controllers/ShipController.h"

namespace Morvik {

void ShipsLoader::Reaction(Message message, const Params& parameters) {
  UnitsLoaderBase::Reaction(message, parameters);
  if (message == Message::NextUnit) Next(1);
}

// With three ships, a step of 1 from index 2 gives 3 and wraps to 0, and a step of -1 from 0 wraps
// to 2. Before a first show the index is -1, so a step of 1 lands on 0.
void ShipsLoader::Next(int32_t direction) {
  const auto count = static_cast<int32_t>(Container().size());
  const int32_t next = CurrentIndex() + direction;
  if (count > 0) Show(next >= count ? 0 : next < 0 ? count - 1 : next);
}

void ShipsLoader::OnNoStartPoints() { engine::Log::Error("Start Points is null!", this); }

void ShipsLoader::PrepareUnitModelToControl(engine::SceneObject* model, bool isMine) {
  AddAnimation(model);
  auto* body = ExtensionMethods::GetOrAdd<engine::Body>(model);
  SetUpBody(body);
  body->smoothing = true;

  auto* hull = model->Add<engine::SphereCollider>();
  hull->SetCenter({0, 0.95f, 0});
  hull->SetRadius(1.9f);
  hull->SetMaterial(bodyMaterial);
  AddHead(model);

  auto* stats = model->Add<SettingsContainer>();
  stats->SetSetting(SettingName::Speed, New<Clamper>(10.0f, 10.0f, 10.0f));
  stats->SetSetting(SettingName::Accelerate, New<Clamper>(3000.0f, 3000.0f, 3000.0f));
  stats->SetSetting(SettingName::RotationSpeed, New<Clamper>(1.0f, 1.0f, 1.0f));
  stats->SetSetting(SettingName::HP, New<Clamper>(100.0f));

  // Comes before SetAI, which hands the AI to the controller it finds on the model.
  model->Add<ShipController>()->SetIsMine(isMine);
  AddLife(model, isMine ? 0 : 1);
  // A bot stops here, so it keeps its parent and is not carried to the next scene.
  if (!isMine) return SetAI(model);
  // Only what stands at the top level can be kept.
  model->transform->SetParent(nullptr);
  model->KeepAcrossScenes();
  if (engine::SceneObject* camera = GiveToPlayer(model)) camera->KeepAcrossScenes();
}

void ShipsLoader::Describe(engine::Type& type) { type.Method("Next", &ShipsLoader::Next); }
ENGINE_TYPE(ShipsLoader)

}  // namespace Morvik
