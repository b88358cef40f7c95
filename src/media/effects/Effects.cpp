/*
 * Makes, plays, parks and reuses copies of effect templates. A request by position takes a parked
 * copy first and makes a new one only if the pool has none; a request with a transform makes a new
 * one. Hits are first turned into an effect number by way of the material binders. Parked copies
 * lie under an inactive child of this object, in one queue for each number, and come back through
 * PutIntoPool. Effects of the UI are moved into a canvas layer of their own whenever they are made
 * or taken.
 */
#include "media/effects/Effects.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/levels/MapType.h"
#include "engine/content/Resources.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/effects/FXEffect.h"
#include "media/effects/PutIntoPullByTimer.h"
#include "ui/pages/IUI.h"
#include "world/maps/DataSceneBase.h"

namespace Morvik {

void Effects::WhenStarted() {
  ResourcesContainer::WhenStarted();
  PoolRoot();
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  for (FXEffect* effect : effects) {
    if (effect) Prewarm(effect->id);
  }
}

// Plays one copy at the origin and puts it away at once, so that the first real request need not
// wait for a template. A copy with neither a timer nor a particle system on its root can't be
// parked and is destroyed.
void Effects::Prewarm(int32_t id) {
  engine::Transform* copy = Play(id, engine::Vector3(), engine::Quaternion::Identity());
  if (!copy) return;
  if (auto* timer = copy->object->GetBelow<PutIntoPullByTimer>(true)) {
    // Set before Put, whatever number the template carries, so that the timer has the number of
    // this pool.
    timer->id = id;
    copy->object->SetActive(false);
    timer->Put();
  } else if (auto* particles = copy->object->Get<engine::ParticleSystem>()) {
    PutIntoPool(id, particles);
  } else {
    engine::Scenes::Destroy(copy->object);
  }
}

std::string Effects::Description() { return object->name; }

void Effects::Reaction(Message message, const Params& parameters) {
  if (message == Message::Hit) {
    Play(parameters.Get<HitType>(), parameters.Get<engine::PhysicsMaterial>(),
         parameters.Get<engine::Vector3>(), parameters.Get<engine::Vector3>(1));
  } else if (message == Message::Destroy) {
    Play(parameters.Get<int32_t>(), parameters.Get<engine::Transform>(), false);
  } else if (message == Message::LevelLoaded) {
    auto* record = parameters.Get<DataSceneBase>();
    ReferenceSceneBase* scene = record ? record->Reference() : nullptr;
    if (scene && scene->mapType == MapType::Battle) DestroyActive();
  }
}

engine::Transform* Effects::Play(int32_t id, engine::Transform* place, bool setParent) {
  engine::Transform* copy = id >= 0 && place ? MakeCopy(id) : nullptr;
  if (!copy) return nullptr;
  if (setParent) {
    copy->SetParent(place, false);
  } else {
    // The place gives the rotation here, and rotateEffect is not asked.
    copy->SetPosition(place->Position());
    copy->SetRotation(place->Rotation());
  }
  return copy;
}

engine::Transform* Effects::Play(int32_t id, const engine::Vector3& position,
                                 const engine::Quaternion& rotation) {
  if (debug)
    engine::Log::Info(
        engine::Text::Format("Play: [{0}]; position: {1}; rotation: {2}", id, position, rotation), this);
  if (id < 0) return nullptr;
  engine::Transform* copy = TakeFromPool(id);
  if (!copy) copy = MakeCopy(id);
  if (!copy) return nullptr;
  if (debug)
    engine::Log::Info(engine::Text::Format("Play instantiated: [{0}]; position: {1}; rotation: {2}",
                                           copy->object->name, position, rotation),
                      this);
  copy->SetPosition(position);
  // Without rotateEffect the copy keeps the rotation it has.
  if (const FXEffect* effect = Find(id); effect && effect->rotateEffect) copy->SetRotation(rotation);
  return copy;
}

void Effects::Play(HitType hit, engine::PhysicsMaterial* material, const engine::Vector3& point,
                   const engine::Vector3& normal) {
  if (hit == HitType::None) return;
  // Material is captured by reference, so the debug line names the one that was hit, and the error
  // further down the default that may have replaced it.
  auto describe = [&] {
    return engine::Text::Format("Play hit: {0}; material: {1}; point: {2}; normal: {3}", engine::ToText(hit),
                                material ? material->name : "null", point, normal);
  };
  if (debug) engine::Log::Info(describe(), this);
  if (!material) material = defaultMaterial;
  std::optional<int32_t> id = EffectOf(material, hit);
  // Only a material without binders falls back to the default. One that has binders, but none for
  // this hit, gives -1, which counts as found and makes Play return without an effect or an error.
  if (!id) id = EffectOf(defaultMaterial, hit);
  if (!id) return engine::Log::Error(describe(), this);
  Play(*id, point,
       normal == engine::Vector3() ? engine::Quaternion::Identity()
                                   : engine::Quaternion::LookRotation(normal));
}

void Effects::Play(HitType hit, const engine::RayHit& ray) {
  // A ray without a collider has no material, so the default one is used.
  Play(hit, ray.collider ? ray.collider->Material() : nullptr, ray.point, ray.normal);
}

void Effects::PutIntoPool(int32_t id, engine::ParticleSystem* effect) {
  if (!effect || effect->IsDestroyed()) return;
  auto& parked = pool_[id];
  // Empty links are cleared out only when the queue is full. With 64 parked and 3 of them gone, 61
  // stay and the new one becomes the 62nd; with none gone, it is destroyed.
  if (parked.size() >= mostParked) std::erase_if(parked, [](const auto& one) { return !one; });
  if (parked.size() >= mostParked) return engine::Scenes::Destroy(effect->object);
  parked.push_back(effect);
  effect->transform->SetParent(PoolRoot());
}

std::vector<Ref<IResource>> Effects::GetResources() { return {effects.begin(), effects.end()}; }

engine::Transform* Effects::MakeCopy(int32_t id) {
  engine::SceneObject* copy = InstantiateResource(id, engine::Vector3(), engine::Quaternion::Identity());
  if (!copy) return nullptr;
  // Without a number it would go back into a pool from which nobody takes.
  auto* timer = copy->GetBelow<PutIntoPullByTimer>(true);
  // A number set in the template is kept.
  if (timer && timer->id < 0) timer->id = id;
  PutOnUI(id, copy->transform);
  return copy->transform;
}

// Whoever had it before may have moved, turned or scaled it.
void Effects::PutOnUI(int32_t id, engine::Transform* copy) {
  const FXEffect* effect = Find(id);
  engine::Transform* layer = effect && effect->onUI ? UILayer() : nullptr;
  if (!layer) return;
  // The template is loaded again only to read its rotation and scale.
  const auto* original = engine::Resources::Load<engine::SceneObject>(path + effect->resource);
  copy->SetParent(layer, false);
  copy->SetLocalRotation(original->transform->LocalRotation());
  copy->SetLocalScale(original->transform->LocalScale());
}

engine::Transform* Effects::UILayer() {
  constexpr int32_t overAllWindows = 30000;
  IUI* ui = OptionalServices::UI();
  // The layer is made at the first request that finds a UI, and again if the link to it has gone
  // empty.
  if (!uiLayer_ && ui) {
    auto* layer = engine::SceneObject::Create<engine::Rectangle>("Effects", ui->Root());
    auto* canvas = layer->Add<engine::Canvas>();
    canvas->overrideSorting = true;
    canvas->sortingOrder = overAllWindows;
    uiLayer_ = layer->transform;
  }
  return uiLayer_;
}

FXEffect* Effects::Find(int32_t id) {
  const Ref<IResource>* effect = Dictionary().find(id);
  // Also null when the resource with this number is not an FXEffect.
  return effect ? As<FXEffect>(effect->Get()) : nullptr;
}

engine::Transform* Effects::TakeFromPool(int32_t id) {
  auto entry = pool_.find(id);
  while (entry != pool_.end() && !entry->second.empty()) {
    engine::ParticleSystem* effect = entry->second.front();
    entry->second.pop_front();
    // A parked effect may have been destroyed meanwhile; its empty link is dropped and the next
    // one tried.
    if (!effect) continue;
    effect->object->SetActive(true);
    // It must leave the inactive pool root before it plays, because nothing below that root is
    // active.
    effect->transform->SetParent(transform);
    // Needed at each take, since the line before has just moved the copy out of the UI layer's
    // reach, and a copy made before there was a UI gets its layer here.
    PutOnUI(id, effect->transform);
    effect->Play();
    return effect->transform;
  }
  return nullptr;
}

engine::Transform* Effects::PoolRoot() {
  if (!poolRoot_) {
    poolRoot_ = engine::SceneObject::Create("pool", transform)->transform;
    poolRoot_->object->SetActive(false);
  }
  return poolRoot_;
}

std::optional<int32_t> Effects::EffectOf(engine::PhysicsMaterial* material, HitType hit) const {
  std::optional<int32_t> id;
  for (const MaterialBinder& binder : materialBinders) {
    // With binders Melee 7 and Bullet 3 for a material, Bullet gives -1 and then 3, Melee gives 7
    // and keeps it, and Explosion stays at -1. A null material matches nothing.
    if (material && binder.material == material) id = binder.hit == hit ? binder.id : id.value_or(-1);
  }
  return id;
}

void Effects::DestroyActive() {
  // Walks a copy of the list, as destroying may change the children. Effects below another
  // transform or in the UI layer are not among them and stay.
  for (engine::Transform* child : std::vector(transform->Children())) {
    if (child != poolRoot_) engine::Scenes::Destroy(child->object);
  }
}

void Effects::Check(engine::Faults& faults) {
  for (FXEffect* effect : effects) {
    // Builds the path as PutOnUI does, and reports each template that can't be loaded.
    if (effect && !engine::Resources::Load<engine::SceneObject>(path + effect->resource))
      faults.push_back("There is no effect \"" + path + effect->resource + "\"");
  }
}

void Effects::Describe(engine::Type& type) {
  type.Field("effects", &Effects::effects);
  type.Field("defaultMaterial", &Effects::defaultMaterial);
  type.Field("materialBinders", &Effects::materialBinders);
  type.Field("debug", &Effects::debug);
  type.Rule<&Effects::Check>();
}
ENGINE_TYPE(Effects)

}  // namespace Morvik
