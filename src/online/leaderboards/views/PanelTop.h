#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"
#include "ui/displays/TeamState.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Rectangle;
class ScrollView;
class TextGraphic;
class Type;
}  // namespace engine

namespace Morvik {

class DataTop;
class ImageColorSwitcher;
class ItemTopEvent;
class ListItem;

// A tab with the rows of one leaderboard, its rewards and the time that is left. It shows what was read last;
// only its refresh button has the backend asked again.
class PanelTop : public BehaviourBase, public Subscriber {
 public:
  std::string tabID = "none";
  int32_t topTeam = 0;  // its state colours the panel and the rows
  ReferenceGetter topInfo;
  Ref<engine::Rectangle> itemsMembersPlace, itemsRewardsPlace;
  Ref<engine::TextGraphic> textTimeLeft;
  Ref<engine::Rectangle> timerPlace;
  Ref<ItemTopEvent> itemOwnPlayer;
  Ref<engine::Rectangle> noRateItemsPlace;
  Ref<engine::ScrollView> scroll;
  Ref<engine::Button> buttonRefreshList;
  std::vector<Ref<ImageColorSwitcher>> colorSwitches;
  std::vector<TeamState> teamStates;
  Ref<UTView> viewButton, viewPanel;

  void Reaction(Message message, const Params& parameters) override;
  void Show(bool state);
  void UpdateItems();
  void UpdateRewardItems();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  DataTop* Top();
  void Refresh();
  Routine CountDown();

  std::vector<Ref<ItemTopEvent>> memberRows_;
  std::vector<Ref<ListItem>> rewardRows_;
  Routine timer_;
};

}  // namespace Morvik
