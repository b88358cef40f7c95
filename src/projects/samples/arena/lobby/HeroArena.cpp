/*
 * Keeps the looks of the lobby's hero and of the hero pictures in step with what the player has
 * chosen. The start puts on the saved skin and only then subscribes to the UI messages; from there
 * on Reaction sends each message to its task. Returning to the base page copies his visible parts
 * and materials to the picture models.
 */
#include "projects/samples/arena/lobby/HeroArena.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/saves/SaveKey.h"
#include "engine/content/Resources.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "ui/pages/Page.h"
#include "units/entities/Unit.h"
#include "units/looks/CustomizationToon.h"

namespace Morvik::Samples {

void HeroArena::WhenStarted() {
  auto* toon = object->Get<CustomizationToon>();
  if (!toon) return;
  // By a step from before the first, so that the player's next one counts on from here.
  const auto skins = static_cast<int32_t>(toon->skins.size());
  // With 5 skins, a saved 2 becomes a step of 3, while a saved -4 is raised to 0 and becomes a
  // step of 1.
  toon->NextSkin(std::clamp(ExtensionMethods::Get(SaveKey::Skin, 0), 0, skins) + 1);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

void HeroArena::Reaction(Message message, const Params& parameters) {
  if (message == Message::EntityUpdated) return Become(parameters.Get<Unit>());
  if (message == Message::SetPage && parameters.Get<Page>() == Page::Base) return DressPictures();
  if (message != Message::SignIn && message != Message::TranslateAll) return;
  auto* toon = object->Get<CustomizationToon>();
  toon->Init();
  // A step of 0 chooses no other skin.
  toon->NextSkin(0);
}

void HeroArena::Become(Unit* hero) {
  // As an unsigned number a negative id is huge, so one comparison guards both ends: with 3
  // builds, the ids 0 to 2 change the scale, and -1 or 3 leaves it as it was.
  if (hero && static_cast<size_t>(hero->ID()) < builds.size()) transform->SetLocalScale(builds[hero->ID()]);
}

// The templates of the pictures serve for nothing else.
void HeroArena::DressPictures() {
  for (Unit* hero : engine::Resources::LoadAll<Unit>("Entities/Units")) {
    auto* picture = engine::Resources::Load<engine::Sprite>("Textures/Units/" + hero->Icon());
    auto* model = engine::Resources::Load<engine::SceneObject>("Textures/Units/Models/" + hero->Icon());
    if (!picture || !model) continue;  // the log says which is missing
    for (engine::Transform* part : transform->Children()) {
      // Parts are paired by name. A part that the model lacks is skipped.
      const engine::Transform* twin = model->transform->Find(part->object->name);
      if (!twin) continue;
      twin->object->SetActive(part->object->IsActiveSelf());
      if (auto* renderer = part->object->Get<engine::MeshRenderer>())
        twin->object->Get<engine::MeshRenderer>()->SetSharedMaterials(renderer->SharedMaterials());
    }
    // Reported after the loop, when the model is fully dressed.
    picture->texture->Changed();
  }
}

void HeroArena::Describe(engine::Type& type) { type.Field("builds", &HeroArena::builds); }
ENGINE_TYPE(HeroArena)

}  // namespace Morvik::Samples
