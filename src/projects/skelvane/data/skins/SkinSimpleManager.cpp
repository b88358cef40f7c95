/*
 * Decides once, when the object starts, whether the model is dressed up, and applies that to its
 * hats and its material. The choice needs enough matches and a lucky draw; the calendar only
 * decides which hat it concerns.
 */
#include "projects/skelvane/data/skins/SkinSimpleManager.h"

#include "core/services/OptionalServices.h"
#include "data/records/Data.h"
#include "economy/calendar/DateEvents.h"
#include "economy/calendar/IEventsDispatcher.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void SkinSimpleManager::WhenStarted() {
  constexpr double battlesToBeDressed = 5;
  const float draw = engine::Client::Current().random.Float(0, 1);
  Data* played = battles.Data();
  // At the default probability of 0.5 a draw of 0.3 dresses the model and 0.7 doesn't. A missing
  // record counts as too few matches.
  const bool dressed = played && played->AmountValue() >= battlesToBeDressed && draw < probability;
  auto* calendar = OptionalServices::ByKey<IEventsDispatcher>(StaticType::EventsDispatcher);
  const bool seasonal = calendar && calendar->EventIsActive(DateEvents::Halloween);

  if (halloweenHat) halloweenHat->SetActive(seasonal && dressed);
  // During the season this hat isn't touched and stays as the scene has it.
  if (hat && !seasonal) hat->SetActive(dressed);
  // Needs both materials, as either may be chosen.
  if (mr && skin && skinNormal) mr->SetSharedMaterial(dressed ? skin : skinNormal);
}

void SkinSimpleManager::Describe(engine::Type& type) {
  type.Field("probability", &SkinSimpleManager::probability);
  type.Field("hat", &SkinSimpleManager::hat);
  type.Field("halloweenHat", &SkinSimpleManager::halloweenHat);
  type.Field("skin", &SkinSimpleManager::skin);
  type.Field("skinNormal", &SkinSimpleManager::skinNormal);
  type.Field("mr", &SkinSimpleManager::mr);
  type.Field("battles", &SkinSimpleManager::battles);
  type.Field("items", &SkinSimpleManager::items);
}
ENGINE_TYPE(SkinSimpleManager)

}  // namespace Morvik
