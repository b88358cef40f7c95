/*
 * Holds one tip as an asset and answers both ITipEntity and IEntity from the same fields. The
 * accessors read and write these fields directly, with no checks and no message to others.
 */
#pragma once

#include <cstdint>
#include <string>

#include "data/references/IEntity.h"
#include "engine/content/Asset.h"
#include "ui/lists/UIItemType.h"
#include "ui/tips/ITipEntity.h"
#include "ui/tips/TipType.h"

namespace Morvik {

class TipEntity : public engine::Asset, public virtual ITipEntity, public virtual IEntity {
 public:
  // Tips uses it as the key of its dictionary, where the first tip of an id stays.
  int32_t id = -1;
  std::string title;        // what the player reads
  float timeToReading = 5;  // seconds
  int32_t level = 0;
  std::string icon;
  std::string description;
  // A tip left at None can still be drawn at random, but Tips keeps it out of the dictionary.
  TipType type = TipType::None;
  UIItemType itemType = UIItemType::ItemTip;

  TipType Type() override { return type; }
  void SetType(TipType value) override { type = value; }
  std::string Title() override { return title; }
  void SetTitle(const std::string& value) override { title = value; }
  int32_t Level() override { return level; }
  void SetLevel(int32_t value) override { level = value; }
  float TimeToReading() override { return timeToReading; }
  void SetTimeToReading(float value) override { timeToReading = value; }

  int32_t ID() override { return id; }
  // The name of the asset, not the title that the player reads.
  std::string Name() override { return name; }
  std::string Description() override { return description; }
  std::string Icon() override { return icon; }
  UIItemType ItemType() override { return itemType; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
