#pragma once

#include <cstdint>
#include <string>

#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class INetPlayer;

// A player's row in the table of his team. All widgets may be left out.
class ItemTeamPlayer : public ListItem {
 public:
  Ref<engine::TextGraphic> ping;
  Ref<engine::TextGraphic> login;
  Ref<engine::TextGraphic> frags;
  Ref<engine::TextGraphic> deaths;
  Ref<engine::TextGraphic> respawns;
  Ref<engine::Image> rank;
  Ref<engine::Image> higlighterBlue;  // mark the local player: in team 0,
  Ref<engine::Image> higlighterRed;   // and in any other

  // [place, INetPlayer]
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemTeamPlayer; }
  void Move(int32_t index) { PlaceInColumn(index); }

  using ListItem::Init;
  // A player tells only his name and whether he is the local one: all numbers are 0.
  void Init(int32_t place, INetPlayer* player);
  void Init(int32_t place, float ping, const std::string& login, int32_t rank, int32_t frags, int32_t deaths,
            bool local, int32_t respawns);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
