/*
 * Keeps the entries, icon and colour of a set as fields of a scene component and hands them out
 * through ICloakSet.
 */
#pragma once

#include <string>
#include <vector>

#include "core/messages/Sender.h"
#include "engine/scene/Component.h"
#include "screens/shop/ICloakSet.h"

namespace Morvik {

// Entries of the shop that are worn together.
class CloakSet : public engine::Component, public Sender, public virtual ICloakSet {
 public:
  std::vector<Ref<IShopEntity>> elementsSet;
  std::string setsIcon;
  engine::Color setsColor = engine::Color::White();

  // Gives out the list itself, not a copy, so a change by the caller changes the set.
  std::vector<Ref<IShopEntity>>& ElementsSet() override { return elementsSet; }
  std::string SetsIcon() override { return setsIcon; }
  engine::Color SetsColor() override { return setsColor; }

  std::string Description() override;
  void SetDescription(const std::string& description) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
