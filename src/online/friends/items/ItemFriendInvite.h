#pragma once

#include "ui/lists/ListItem.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class Sprite;
class TextGraphic;
class Type;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class IInvite;

// An invite that waits for its answer, in the window of friends.
class ItemFriendInvite : public ListItem {
 public:
  Ref<engine::Image> imageFriendIcon, imageBG;
  Ref<engine::Sprite> defaultIcon, spriteBGOdd, spriteBGEven;
  Ref<engine::TextGraphic> textMessage, textDate;
  Ref<engine::Button> buttonAccept, buttonReject;
  Ref<ColorGetter> colorGroup, colorFriend;  // of the first button
  Ref<UTView> view;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemFriendInvite; }
  IInvite* Invite() const { return invite_; }
  // Without an invite the row destroys itself.
  void UpdateItem(IInvite* invite);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  void UpdateData();

  Ref<IInvite> invite_;
};

}  // namespace Morvik
