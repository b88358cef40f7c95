#pragma once

#include <string>

#include "screens/wallet/ItemSkelvane.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataSocialNetwork;
class IPrice;
class SoundGetter;

// One of the game's pages in a social network. Its button opens the page, and pays a reward the first time.
class ItemSocialNetwork : public ItemSkelvane {
 public:
  Ref<engine::TextGraphic> socialName, socialDescription, getAmountText;
  Ref<engine::Image> socialIcon, getResourceIcon;
  Ref<engine::Button> socialButton;
  Ref<engine::Rectangle> buttonGetPlace, buttonGoToPlace;  // before and after the reward
  Ref<SoundGetter> soundOpen;
  std::string hardResourceId = "resources.hard";  // rewards in these two are reported to analytics
  std::string softResourceId = "resources.soft";

  // Takes the DataSocialNetwork and its index in the list.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemSocialNetwork; }
  void UpdateData(DataSocialNetwork* record);
  // In place of whatever its view is playing.
  void SetAnimationState(UIAnimationEvent event);

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenEnabled() override { UpdateData(socialData_); }

 private:
  void UpdateButtonStates();
  void OnViewAnimationComplete(UTView* completed, UIAnimationEvent event);
  void OnClickSocialButton();
  void ReportReward(IPrice* reward);

  Link<DataSocialNetwork> socialData_;
};

}  // namespace Morvik
