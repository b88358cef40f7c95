/*
 * Builds the road in one pass and keeps what it made, so that slots and camera points can be
 * looked up by index. Generate clears the old road, has SectionGenerate choose the pieces of each
 * section by size, and ends with the workshop. Each piece goes through CreateItem, which places it
 * at width_ and moves width_ on, so the order of the calls is the order along the road.
 */
#include "projects/minor/pellock/town/LevelGenerator.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "projects/minor/pellock/data/ReferenceWorkshop.h"
#include "projects/minor/pellock/town/SectionController.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik::PELLOCK {

void LevelGenerator::WhenStarted() {
  if (generateOnStart) Generate(defaultCarsCount);
}

void LevelGenerator::Generate(int32_t unitsCount) {
  // Must come first: CreateItem goes on from width_ and appends to the lists, so the new road
  // would otherwise start behind the old one.
  Clear();
  for (int32_t section = 0; section < sectionCount; section++)
    sections_.push_back(SectionGenerate(unitsCount, section));
  auto* workshop = finalPart.GetRef<ReferenceWorkshop>();
  auto* piece = workshop ? ResourcesLoader()->Load<engine::SceneObject>(workshop->Prefab()) : nullptr;
  // The workshop opens no list of slots, so its own join those of the last section. With
  // sectionCount 5, SectionCount() is 6 while Points() has 5 entries.
  sections_.push_back({CreateItem(piece, true)});
}

LevelGenerator::Pieces LevelGenerator::SectionGenerate(int32_t& count, int32_t sectionIndex) {
  endPoints_.emplace_back();
  // A copy taken before count can grow, so a large end piece gives room to later sections and not
  // to its own.
  int32_t room = count;
  Pieces chosen{ExtensionMethods::RandomElement(startItems)};
  room -= SizeOf(chosen.front());
  // The first section asks for an end piece of size 1, which leaves count as it came in. If
  // section 1 then draws one of size 2, a count of 5 becomes 6 from section 2 on.
  engine::SceneObject* end =
      sectionIndex == 0 ? PickFitting(endItems, 1, "end") : ExtensionMethods::RandomElement(endItems).Get();
  if (SizeOf(end) > 1) count++;
  while (room > 0) {
    engine::SceneObject* inner = PickFitting(innerItems, room, "inner");
    // Without a fitting piece the section stays shorter than asked, as room would never shrink and
    // the loop would not end.
    if (!inner) break;
    chosen.push_back(inner);
    room -= SizeOf(inner);
  }
  chosen.push_back(end);

  Pieces section;
  for (engine::SceneObject* piece : chosen) section.push_back(CreateItem(piece, true));
  section.push_back(CreateItem(ExtensionMethods::RandomElement(roads), false));
  return section;
}

int32_t LevelGenerator::SizeOf(engine::SceneObject* piece) {
  auto* controller = piece ? piece->Get<SectionController>() : nullptr;
  return controller ? controller->Count() : 0;
}

engine::SceneObject* LevelGenerator::PickFitting(const Pieces& pieces, int32_t room, const char* kind) {
  Pieces fitting;
  for (engine::SceneObject* piece : pieces) {
    const int32_t size = SizeOf(piece);
    // Size 0, also that of a piece without a SectionController, is left out because it would use
    // up no room in SectionGenerate.
    if (size > 0 && size <= room) fitting.push_back(piece);
  }
  if (fitting.empty())
    engine::Log::Error(engine::Text::Format("There is no {0} piece of the size {1} or less", kind, room));
  return ExtensionMethods::RandomElement(fitting);
}

engine::SceneObject* LevelGenerator::CreateItem(engine::SceneObject* piece, bool hasSlots) {
  if (!piece) return nullptr;
  engine::SceneObject* section = engine::Instantiate(piece);
  section->transform->SetParent(root);
  section->transform->SetPosition({0, 0, width_});
  const engine::Transform* last = nullptr;
  for (engine::Transform* child : section->transform->Children()) {
    // Part of the name is enough, so "end_point (1)" counts too. The last match in child order
    // sets the length: with slots at z 4 and then 10, the next piece begins 10 further on.
    if (child->object->name.find("end_point") != std::string::npos) {
      last = child;
      if (hasSlots) endPoints_.back().push_back(child);
    }
    if (child->object->name.find("cam") != std::string::npos) camPoints_.push_back(child);
  }
  if (last) width_ += last->LocalPosition().z;
  return section;
}

void LevelGenerator::Clear() {
  for (const Pieces& section : sections_) {
    for (engine::SceneObject* piece : section) engine::Scenes::Destroy(piece);
  }
  sections_.clear();
  camPoints_.clear();
  endPoints_.clear();
  width_ = 0;
}

int32_t LevelGenerator::PointsCount(int32_t sectionIndex) const {
  const bool exists = sectionIndex >= 0 && sectionIndex < std::ssize(endPoints_);
  return exists ? static_cast<int32_t>(endPoints_[sectionIndex].size()) : 0;
}

engine::Transform* LevelGenerator::GetPoint(int32_t sectionIndex, int32_t pointIndex) const {
  // PointsCount is 0 for a section that doesn't exist, so no index passes and endPoints_ isn't
  // touched.
  const bool exists = pointIndex >= 0 && pointIndex < PointsCount(sectionIndex);
  return exists ? endPoints_[sectionIndex][pointIndex].Get() : nullptr;
}

engine::Transform* LevelGenerator::GetCameraPoint(int32_t index) const {
  return index >= 0 && index < std::ssize(camPoints_) ? camPoints_[index].Get() : nullptr;
}

void LevelGenerator::Describe(engine::Type& type) {
  type.Field("generateOnStart", &LevelGenerator::generateOnStart);
  type.Field("defaultCarsCount", &LevelGenerator::defaultCarsCount);
  type.Field("root", &LevelGenerator::root);
  type.Field("sectionCount", &LevelGenerator::sectionCount);
  type.Field("startItems", &LevelGenerator::startItems);
  type.Field("innerItems", &LevelGenerator::innerItems);
  type.Field("endItems", &LevelGenerator::endItems);
  type.Field("roads", &LevelGenerator::roads);
  type.Field("finalPart", &LevelGenerator::finalPart);
}
ENGINE_TYPE(LevelGenerator)

}  // namespace Morvik::PELLOCK
