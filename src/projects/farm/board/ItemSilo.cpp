/*
 * Shows one grade of the silo: the grade picks the sprite and the size, and a grade already
 * reached turns its icon and checker white.
 */
#include "projects/farm/board/ItemSilo.h"

#include <string>

#include "engine/objects/NotImplemented.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "projects/farm/data/silos/DataSilos.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

void ItemSilo::Initialize(const Params& parameters) {
  const auto grade = parameters.Get<int32_t>();
  auto* silos = GetDatas<DataSilos>(ReferenceType::Silos);
  // For a grade not reached yet, both keep the colours they came with.
  if (silos->CurrentGrade() >= grade) icon->color = checker->color = engine::Color::White();
  // Grades count from 0 but sprites from 1, so grade 0 loads the one ending in "_1".
  const std::string path = silos->Reference()->SiloIconsPath() + "_" + std::to_string(grade + 1);
  icon->SetOverrideSprite(ResourcesLoader()->Load<engine::Sprite>(path));
  // Grade 0 is shown at 0.6, grade 5 at 0.8 and grade 10 at full size.
  const float size = static_cast<float>(grade) / 25 + 0.6f;
  transform->SetLocalScale({size, size, 1});
}

int32_t ItemSilo::ID() { throw engine::NotImplemented("ItemSilo has no ID"); }

void ItemSilo::SetID(int32_t) { throw engine::NotImplemented("ItemSilo has no ID"); }

void ItemSilo::Describe(engine::Type& type) {
  type.Field("icon", &ItemSilo::icon);
  type.Field("checker", &ItemSilo::checker);
}
ENGINE_TYPE(ItemSilo)

}  // namespace Morvik
