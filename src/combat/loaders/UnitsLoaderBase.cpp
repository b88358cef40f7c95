/*
 * Carries the player's unit from the hub to the battle. Load shows the saved choice on the stand,
 * and each later Show swaps the model and saves its index. ToBattle hides the stand, moves the
 * unit to the start point and lets the derived loader take control of it once; a unit that already
 * has a controller counts as taken. The remaining methods are building steps that the derived
 * loaders call in their own order.
 */
#include "combat/loaders/UnitsLoaderBase.h"

#include <string_view>

#include "combat/health/HitPointsSystem.h"
#include "combat/pickups/BuffInteractor.h"
#include "combat/pickups/BuffInteractorType.h"
#include "combat/weapons/inventory/Inventory.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/saves/SaveKey.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/content/Layers.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/physics/SphereCollider.h"
#include "engine/scene/Client.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "online/sync/SimpleNetPlayer.h"
#include "ui/pages/Page.h"
#include "units/animation/AnimatorHandler.h"
#include "units/animation/AnimatorLogicType.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/bots/AI.h"
#include "units/bots/AISettings.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

namespace {

void PutOnLayer(engine::SceneObject* model, std::string_view name) {
  if (const int32_t layer = engine::Layers::Find(name); layer >= 0) model->SetLayer(layer, true);
}

}  // namespace

void UnitsLoaderBase::Reaction(Message message, const Params& parameters) {
  LoaderService::Reaction(message, parameters);
  if (message == Message::ToBattle) Select();
  if (message == Message::LevelLoaded) SetStartPoint();
}

// The hub

void UnitsLoaderBase::Load() {
  LoaderService::Load();
  const int32_t saved = ExtensionMethods::Get(SaveKey::Unit, 0);
  // The saved index may be past the end of the present bundle: with 4 templates, a saved 4 falls
  // back to 0.
  if (!Container().empty()) Show(saved < std::ssize(Container()) ? saved : 0);
}

engine::SceneObject* UnitsLoaderBase::CurrentUnit() const { return currentUnit_; }

// The new model is made before the old one goes, so when none can be made the unit on show and the
// saved choice stay as they are.
void UnitsLoaderBase::Show(int32_t index) {
  if (engine::SceneObject* model = InstantiateUnit(index, unitPointBase, true))
    PrepareUnitModelToBase(index, model);
}

engine::SceneObject* UnitsLoaderBase::InstantiateUnit(int32_t index, engine::Transform* parent, bool) {
  engine::SceneObject* original = Choose(index, Container());
  if (!original) return nullptr;
  engine::SceneObject* model = engine::Instantiate(original, parent);
  model->name = original->name;
  engine::Log::Info(engine::Text::Format("Instantiated asset '{0}'", original->name), this);
  return model;
}

void UnitsLoaderBase::PrepareUnitModelToBase(int32_t index, engine::SceneObject* model) {
  // Only the model on show is held here, so it has to go before the link is overwritten.
  if (currentUnit_) engine::Scenes::Destroy(currentUnit_);
  currentIndex_ = index;
  currentUnit_ = model;
  ExtensionMethods::Set(SaveKey::Unit, index);
  if (auto* animator = model->Get<engine::Animator>()) animator->SetController(baseController);
}

void UnitsLoaderBase::Customize() {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Equipment});
}

// The battle

void UnitsLoaderBase::Select() {
  ExtensionsBase::RemoveSubscriber(StaticType::Input, this);
  ExtensionMethods::SafeSetGOstate(unitPointBase, false);
  if (!currentUnit_) return;
  // The unit must leave the stand that was just switched off. If the start points are not there
  // yet, it stays below the stand until LevelLoaded calls this again.
  SetStartPoint();
  // The message may come from the UI and from the scene service alike.
  if (!currentUnit_->Get<IUnitController>()) TakeControl(currentUnit_);
}

// Runs on ToBattle and again on LevelLoaded, in whichever order they come. With no group, no point
// or no unit it leaves everything in place.
void UnitsLoaderBase::SetStartPoint() {
  engine::SceneObject* points = engine::Client::Current().scenes.Find("_StartPoints");
  if (!points) return OnNoStartPoints();
  engine::Transform* group = points->transform->Child(0);
  engine::Transform* unitPointBattle = group ? group->Child(0) : nullptr;
  if (!unitPointBattle || !currentUnit_) return;
  // Detached first, so that the unit no longer depends on the stand. Only the position is taken
  // over from the point, not its rotation.
  currentUnit_->transform->SetParent(nullptr);
  currentUnit_->transform->SetPosition(unitPointBattle->Position());
}

void UnitsLoaderBase::AddAnimation(engine::SceneObject* model) {
  model->Add<AnimatorHandler>();
  model->Add<AnimatorSystemBase>()->SetLogicType(AnimatorLogicType::ToonSoldiers);
}

void UnitsLoaderBase::SetUpBody(engine::Body* body) {
  body->SetConstraints(engine::BodyConstraints::FreezeRotation);
  body->SetMass(75);
}

// Gives the head a sphere of its own, apart from the hull of the body. The bone is looked for at
// any depth, and a model without one goes without the sphere.
void UnitsLoaderBase::AddHead(engine::SceneObject* model) {
  engine::Transform* head = ExtensionMethods::FindRecursively(model->transform, "Head");
  if (!head) return;
  // As a trigger the sphere reports contacts but does not push against anything.
  auto* sphere = ExtensionMethods::GetOrAdd<engine::SphereCollider>(head->object);
  sphere->SetRadius(0.25f);
  sphere->SetTrigger(true);
}

// Both derived loaders set the HP stat before this call, so it is in place when the hit points are
// initialised.
void UnitsLoaderBase::AddLife(engine::SceneObject* model, int32_t team) {
  ExtensionMethods::GetOrAdd<HitPointsSystem>(model)->Init();
  ExtensionMethods::GetOrAdd<SimpleNetPlayer>(model)->SetTeamID(team);
  ExtensionMethods::GetOrAdd<Inventory>(model)->Init();
}

engine::SceneObject* UnitsLoaderBase::GiveToPlayer(engine::SceneObject* model) {
  engine::SceneObject* camera = cameraPrefab ? engine::Instantiate(cameraPrefab) : nullptr;
  // The message waits for the end of the frame, so the layer and the BuffInteractor set below are
  // in place when others hear of the unit.
  Start(TellInstantiated(model->transform));
  PutOnLayer(model, "Player");
  ExtensionMethods::GetOrAdd<BuffInteractor>(model)->SetType(BuffInteractorType::Unit);
  return camera;
}

Routine UnitsLoaderBase::TellInstantiated(Link<engine::Transform> unit) {
  co_await FrameEnd();
  // The unit may have been destroyed during the wait; then nothing is told.
  if (unit) Event(Message::UnitInstantiated, {unit});
}

// Expects the controller to be on the model already. Without one, the model still gets the layer
// and a random way, but no AI.
void UnitsLoaderBase::SetAI(engine::SceneObject* model) {
  PutOnLayer(model, "Unit_Enemy");
  if (auto* unit = model->Get<IUnitController>()) unit->SetAI(AI::Create(model));
  ExtensionMethods::GetOrAdd<AISettings>(model)->SetRandomWay();
}

void UnitsLoaderBase::Describe(engine::Type& type) {
  type.Field("baseController", &UnitsLoaderBase::baseController);
  type.Field("unitPointBase", &UnitsLoaderBase::unitPointBase);
  type.Field("cameraPrefab", &UnitsLoaderBase::cameraPrefab);
  type.Field("bodyMaterial", &UnitsLoaderBase::bodyMaterial);
  type.Method("Customize", &UnitsLoaderBase::Customize);
}
ENGINE_TYPE(UnitsLoaderBase)

}  // namespace Morvik
