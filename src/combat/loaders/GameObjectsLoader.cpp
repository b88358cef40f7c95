/*
 * Fills the spawn points of a scene with random models from an asset bundle. The first Base page
 * loads the templates into container_, and each message listed in spawnMessages starts a routine
 * that spawns at the end of the frame. Spawn() finds the points anew, draws for each one and hands
 * every new model to PrepareModelToSpawn(), where subclasses finish it. Templates have to be
 * loaded before a spawn message, or that spawn places nothing.
 */
#include "combat/loaders/GameObjectsLoader.h"

#include <algorithm>
#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "ui/pages/Page.h"
#include "world/levels/IAssetBundlesLoader.h"

namespace Morvik {

namespace {

constexpr StaticType sources[] = {StaticType::UI, StaticType::UnitsContainer, StaticType::ScenesManager};

}  // namespace

void GameObjectsLoader::WhenStarted() {
  for (StaticType source : sources) ExtensionsBase::AddSubscriber(source, this);
}

std::string GameObjectsLoader::Description() { return "[GameObjectsLoader] " + object->name; }

void GameObjectsLoader::Reaction(Message message, const Params& parameters) {
  if (std::ranges::find(spawnMessages, message) != spawnMessages.end()) Start(SpawnRoutine());
  // The exchange stands last, so loaded_ turns true only when the Base page really is set; later
  // visits to that page don't load again.
  if (message == Message::SetPage && parameters.Get<Page>() == Page::Base && !std::exchange(loaded_, true))
    Load();
}

void GameObjectsLoader::Load() {
  auto* bundles = OptionalServices::AssetBundlesLoader();
  if (!bundles) return;
  const std::vector<engine::SceneObject*> all = bundles->GetAll<engine::SceneObject>(assetBundleType);
  container_.assign(all.begin(), all.end());
}

Routine GameObjectsLoader::SpawnRoutine() {
  // Puts the spawning after the handling of the message that asked for it.
  co_await FrameEnd();
  Spawn();
}

void GameObjectsLoader::FindSpawns() {
  // Cleared before the search, so a scene without the parent object leaves no points of an earlier
  // one behind.
  spawners_.clear();
  engine::SceneObject* parent = engine::Client::Current().scenes.Find(spawnsParentName);
  if (!parent) return;
  for (engine::Transform* point : parent->transform->Children()) {
    // Only direct children count, and switching a point off takes it out of use.
    if (point->object->IsActiveSelf()) spawners_.emplace_back(point->object);
  }
}

engine::SceneObject* GameObjectsLoader::GetRandomSpawn() {
  FindSpawns();
  return ExtensionMethods::RandomElement(spawners_);
}

void GameObjectsLoader::Spawn() {
  FindSpawns();
  if (container_.empty()) return;
  // Walks a copy, because PrepareModelToSpawn() can be overridden, and a call of GetRandomSpawn()
  // from there would rebuild spawners_ during the loop.
  for (engine::SceneObject* point : std::vector(spawners_)) {
    // With probability 0.25 a draw of 0.4 skips the point and 0.1 fills it. With 1 no draw is
    // greater, so no point is skipped.
    if (engine::Client::Current().random.Float(0, 1) > probability) continue;
    if (engine::SceneObject* model =
            InstantiateModel(ExtensionMethods::RandomElement(container_), point->transform))
      PrepareModelToSpawn(model);
  }
}

// With three templates, index 2 gives the last one, 3 is logged and falls back to the first, and
// -1 gives null. An empty container gives null for every index.
engine::SceneObject* GameObjectsLoader::Choose(int32_t index, const Templates& container) {
  if (index < 0) {
    engine::Log::Info(engine::Text::Format("Try to choose incorrect unit model '{0}'", index), this);
    return nullptr;
  }
  if (index < std::ssize(container)) return container[index];
  engine::Log::Info(
      engine::Text::Format("Try to choose incorrect unit model '{0}/{1}'", index, container.size()), this);
  return container.empty() ? nullptr : container.front().Get();
}

engine::SceneObject* GameObjectsLoader::InstantiateModel(int32_t index, engine::Transform* parent,
                                                         const Templates& container) {
  return InstantiateModel(Choose(index, container), parent);
}

engine::SceneObject* GameObjectsLoader::InstantiateModel(engine::SceneObject* resource,
                                                         engine::Transform* parent) {
  // Choose() and an empty template slot can both give null; it is passed on, and callers have to
  // check.
  if (!resource) return nullptr;
  // The point lends only its position, rotation and scale; it isn't passed on as the model's
  // parent.
  engine::SceneObject* model = parent ? engine::Instantiate(resource, parent->Position(), parent->Rotation())
                                      : engine::Instantiate(resource);
  if (parent) model->transform->SetLocalScale(parent->LocalScale());
  // Gives the copy the template's name, which PrepareModelToSpawn() can then log.
  model->name = resource->name;
  engine::Log::Info(engine::Text::Format("[{0}] instantiated asset",
                                         ExtensionMethods::FormatString(resource->name, "color:yellow")),
                    this);
  return model;
}

void GameObjectsLoader::Describe(engine::Type& type) {
  // The registered names are separate strings, so renaming a member here doesn't rename its entry.
  type.Field("spawnsParentName", &GameObjectsLoader::spawnsParentName);
  type.Field("assetBundleType", &GameObjectsLoader::assetBundleType);
  type.Field("probability", &GameObjectsLoader::probability);
  type.Field("spawnMessages", &GameObjectsLoader::spawnMessages);
}
ENGINE_TYPE(GameObjectsLoader)

}  // namespace Morvik
