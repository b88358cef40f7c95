#pragma once

#include <vector>

#include "online/friends/FriendsActionType.h"
#include "online/friends/panels/FriendsPanelBase.h"
#include "ui/pages/Page.h"

namespace engine {
class Button;
class Group;
class Rectangle;
class Type;
}  // namespace engine

namespace Morvik {

class ItemFriendSlot;
class PanelFriendInfo;
class PanelFriendList;

// The squad bar: the player's own slot, one for each further place, and the button to leave.
class PanelFriends : public FriendsPanelBase {
 public:
  std::vector<Page> pagesOnListShow;
  Ref<ItemFriendSlot> ourPlayerSlot;
  Ref<engine::Rectangle> itemsFriendsPlace;
  Ref<engine::Button> buttonLeaveGroup;
  Ref<engine::Button> missClickArea;  // behind the two pop-ups
  Ref<PanelFriendList> panelFriendAdd;
  Ref<PanelFriendInfo> panelFriendInfo;
  Ref<engine::Group> canvasAlpha;

  const std::vector<Page>& PagesList() const { return pagesOnListShow; }
  void Reaction(Message message, const Params& parameters) override;
  void Show(bool state) override;
  void DeactivatePanels();
  void UpdateFriendList();
  // Makes as many slots as the squad has places.
  void UpdateItems();
  void UpdateMyItem();
  void OnGroupUpdate(float) { UpdateFriendList(); }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void EachFrame() override;
  void WhenDisabled() override;
  void OnAction(FriendsActionType action, const Params& parameters) override;
  bool StartsHidden() const override { return false; }

 private:
  void ShowOver(Page page);

  std::vector<Ref<ItemFriendSlot>> friendSlotsItems_;
};

}  // namespace Morvik
