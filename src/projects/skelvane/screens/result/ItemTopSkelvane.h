#pragma once

#include <string>
#include <vector>

#include "projects/skelvane/screens/frame/ReusedItems.h"
#include "screens/wallet/ItemSkelvane.h"
#include "ui/controls/ObjectState.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"
#include "units/controllers/PlayerState.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class ScrollView;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class IPlayer;
class ImageColorSwitcher;
class ItemPrice;

// One player's row on the result page. It follows a player who is still in the match.
class ItemTopSkelvane : public ItemSkelvane {
 public:
  std::vector<Ref<ImageColorSwitcher>> colorSwitches;  // get one of these two states
  ObjectState maniakState = ObjectState::Selected, survivorState = ObjectState::Unselected;
  Ref<engine::Image> playerIcon;
  Ref<engine::Image> ownSelectionBG;  // on the local player's own row
  Ref<engine::TextGraphic> positionText, playerNameText, pointsText;
  Ref<engine::TextGraphic> sessionTexts;  // takes the place of the achievements, with one of these two texts
  std::string sessionNoEndKey = "message_seeesion_process", noResultsKey = "message_no_results";
  std::vector<Ref<engine::Rectangle>> noResultsDisablers;  // shown only beside achievements
  Ref<engine::Rectangle> resultItemsPlacer;
  Ref<engine::ScrollView> resultsScroll;
  Ref<engine::Button> preResultButton, nextResultButton;
  float offsetCoef = 3.05f;              // divides their step
  Ref<engine::TextGraphic> textInSquad;  // shown for a member of the player's squad, like the mark
  Ref<engine::Image> groupMarkImage;
  Ref<ColorGetter> groupNickColor, noGroupNickColor;
  Ref<engine::Button> addFriendButton;

  // Takes the player and his index.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemTop; }
  int32_t ID() override { return InstanceId(); }
  void SetID(int32_t) override {}
  void UpdateData(IPlayer* player, int32_t index);
  void UpdateResults();
  // Does nothing: his position orders the rows.
  void Move(int32_t) {}

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  void UpdateRelation();
  void UpdateState(PlayerState) { UpdateResults(); }
  void OnPreClick();
  void OnNextClick();
  void OnAddFriendClick();
  void OnViewEnds(UTView* ended, UIAnimationEvent event);

  Ref<IPlayer> player_;
  ReusedItems<ItemPrice> resultItems_{UIItemType::ItemSmallResult};
};

}  // namespace Morvik
