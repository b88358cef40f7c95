#pragma once

#include <string>

#include "engine/objects/Map.h"
#include "online/friends/FriendsActionType.h"
#include "online/friends/panels/FriendsPanelBase.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class TextGraphic;
class TextInput;
class Transform;
class Type;
}  // namespace engine

namespace Morvik {

class ItemFriendList;

// The friends who can be invited, beside an empty slot of the squad bar.
class PanelFriendList : public FriendsPanelBase {
 public:
  Ref<engine::Image> arrow;                            // points to the slot
  Ref<engine::Rectangle> friendListPlace, emptyPlace;  // with rows, and without
  Ref<engine::Button> buttonToFriends;
  Ref<engine::TextGraphic> emptyFriendsMessage, toFriendsLabel;
  std::string emptyFriendsKey = "message_no_friends";
  std::string toFriendsKey = "label_to_friends";
  Ref<engine::Rectangle> itemsFriendListPlace;
  Ref<engine::TextInput> inputFieldFriendName;

  void UpdateItems();
  // Leaves those whose name or id holds the text, in any case.
  void FilterFriends(const std::string& namePart);
  void UpdateArrowPos(engine::Transform* slot);
  void OnFriendsClick();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void OnAction(FriendsActionType action, const Params& parameters) override;

 private:
  engine::Map<std::string, Ref<ItemFriendList>> itemsFriends_;
};

}  // namespace Morvik
