/*
 * Keeps one catalogue entry as an asset and answers the IItemEntity questions straight from its
 * fields. Texts are returned by value, so callers cannot change the entry through them.
 */
#pragma once

#include <cstdint>
#include <string>

#include "engine/content/Asset.h"
#include "engine/objects/Ref.h"
#include "units/entities/IItemEntity.h"
#include "units/looks/CustomizeType.h"

namespace Morvik {

class Settings;

// Something to wear, in the catalogue.
class ItemEntity : public engine::Asset, public virtual IItemEntity {
 public:
  std::string title;
  int32_t id = 0;
  // Starts at -1 rather than 0, so an item without a type does not pass for the kind numbered 0.
  UIItemType type = static_cast<UIItemType>(-1);
  std::string description;
  std::string icon;
  std::string prefabBase;
  std::string prefabBattle;
  Ref<Morvik::Settings> settings;
  Morvik::CustomizeType customizeType = Morvik::CustomizeType::None;

  std::string Name() override { return title; }
  int32_t ID() override { return id; }
  UIItemType ItemType() override { return type; }
  std::string Description() override { return description; }
  std::string Icon() override { return icon; }
  std::string PrefabBase() override { return prefabBase; }
  std::string PrefabBattle() override { return prefabBattle; }
  // Derived from customizeType rather than stored, so folder and type cannot disagree.
  std::string Subfolder() override { return engine::ToText(customizeType); }
  Morvik::CustomizeType CustomizeType() override { return customizeType; }
  Morvik::Settings* Settings() const;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
