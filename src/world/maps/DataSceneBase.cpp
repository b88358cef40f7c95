/*
 * Answers questions about a map from the reference of its record. Scene fetches that reference
 * anew for each question and throws when it is missing, so code that may meet such a record has to
 * test Reference first.
 */
#include "world/maps/DataSceneBase.h"

#include "core/services/BehaviourBase.h"
#include "data/profile/IProfileCommon.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/NotImplemented.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

// Goes from the map to the whole object and from there to its record, so it works only for objects
// that are also a Data.
std::string RecordAsMap::ReferenceId() { return As<Data>(AsObject())->ReferenceId(); }

ReferenceSceneBase& DataSceneBase::Scene() {
  if (ReferenceSceneBase* reference = Reference()) return *reference;
  throw engine::DeadReference("The map " + ReferenceId() + " has no reference");
}

bool DataSceneBase::IsAvailable() {
  // Without a requirement the reference's own flag decides alone.
  IRequirement* requirement = Scene().Requirement();
  return Scene().IsAvailable() && (!requirement || requirement->Check(BehaviourBase::Payer()));
}

std::string DataSceneBase::Location() {
  // A reference that is itself a map is asked directly; another kind is searched for its
  // "location" string.
  auto* map = As<IMapEntity>(&Scene());
  return map ? map->Location() : Scene().GetString({"location"});
}

std::vector<MapTheme>& DataSceneBase::Themes() { throw engine::NotImplemented("DataSceneBase::Themes"); }

engine::Sprite* DataSceneBase::IconSprite() { return ReferenceIcon::Load<engine::Sprite>(Icon()); }

UIItemType DataSceneBase::ItemType() { return UIItemType::ItemMap; }

}  // namespace Morvik
