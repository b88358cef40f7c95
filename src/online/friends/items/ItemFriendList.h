#pragma once

#include <string>

#include "online/connector/PlayerNetworkState.h"
#include "online/friends/items/ItemFriendBase.h"

namespace engine {
class Rectangle;
class TextGraphic;
class Type;
}  // namespace engine

namespace Morvik {

class ColorGetter;

// A friend who can be invited into the squad: a row of the PanelFriendList.
class ItemFriendList : public ItemFriendBase {
 public:
  Ref<ColorGetter> colorNickOnline, colorNickOffline, colorNickInGroup;
  Ref<ColorGetter> colorCanAdd, colorBusyAdd;  // of the button
  Ref<engine::Rectangle> inGroupMark;          // he has been invited
  Ref<engine::TextGraphic> stateText;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemFriendList; }
  std::string PlayerName();

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;
  void UpdateNetworkState(PlayerNetworkState state) override;
  void UpdateGroup() override;
};

}  // namespace Morvik
