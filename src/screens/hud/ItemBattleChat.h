#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/maths/Color.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// A line of the kill feed: who felled whom with what, or who came or left.
class ItemBattleChat : public ListItem {
 public:
  Ref<engine::TextGraphic> performerText;
  Ref<engine::TextGraphic> actionText;
  Ref<engine::TextGraphic> victimText;
  Ref<engine::Image> headShotIcon;
  Ref<engine::Image> weaponIcon;
  std::vector<engine::Color> colors;  // by team; other teams are white

  // [performer, victim, action, team, Sprite, head shot]
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemBattleChat; }

  using ListItem::Init;
  // `action` is the key of a text, `team` the performer's.
  void Init(int32_t index, const std::string& performer, const std::string& victim, const std::string& action,
            int32_t team, engine::Sprite* weapon, bool isHeadShot);

  static void Describe(engine::Type& type);

 private:
  engine::Color ColorOf(int32_t team) const;
};

}  // namespace Morvik
