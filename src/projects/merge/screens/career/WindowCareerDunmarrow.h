/*
 * Declares the window and its three groups of template fields, one for each tab. The ids in the
 * public strings tell WhenStarted which records to fetch into the private links, and the update
 * methods carry those records into the fields. Views made at run time are kept in the last four
 * members, so that they can be replaced or reused.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/objects/Enum.h"
#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
class TextInput;
class Toggle;
}  // namespace engine

namespace Morvik {

class DataBool;
class DataPermanentBonuses;
class DataQuest;
class DataResource;
class DataSlots;
class DataString;
class DataTop;
class IUIItem;

// The player himself: what he has and earns, his awards, and his name.
class WindowCareerDunmarrow : public Window {
 public:
  ENGINE_MEMBER_ENUM(CareerTabType, int32_t, Stats = 0, Glory = 1, Settings = 2)

  Ref<engine::Toggle> statsToggle, gloryToggle, settingsToggle;
  // UpdateTab shows one of these and hides the other two.
  Ref<engine::Transform> ctrStatsElements, ctrGloryElements, ctrSettingsElements;
  // What he has
  Ref<engine::TextGraphic> txtUserLevel;
  Ref<engine::TextGraphic> txtUserName;
  Ref<engine::TextGraphic> txtUserRankLevel;
  Ref<engine::Transform> rankInformer;  // his place in the leaderboard
  Ref<engine::Transform> ctrEquipmentsIcons;
  // Parent of goldCountItemView_, as the next one is of goldDeltaItemView_.
  Ref<engine::Transform> ctrParamGoldCountView;
  Ref<engine::Transform> ctrParamGoldEarningView;
  // His awards
  Ref<engine::TextGraphic> txtCollectedAmounts;
  // Filled in this order by UpdateGloryTab: three awards in each of the first three, and the rest
  // in ctrMainAward.
  Ref<engine::Transform> ctrFirstLevelAwards, ctrSecondLevelAwards, ctrThirdLevelAwards, ctrMainAward;
  // His name
  Ref<engine::TextGraphic> txtContactsUserName;  // shows his id
  Ref<engine::Button> userIdCopyButton;
  Ref<engine::Transform> ctrFeedbackButtons;
  Ref<engine::Button> buttonRateUs;
  Ref<engine::Button> buttonEditLogin;
  // Open for typing only from OnEditLogin until StopEditing.
  Ref<engine::TextInput> inputFieldLogin;
  Ref<engine::TextGraphic> txtAppVersion;

  // One item is made for each id, in this order.
  std::vector<std::string> permanentBonusesIds = {"permanentBonuses.trackEarning",
                                                  "permanentBonuses.unitsDiscount"};
  std::string dataTopId = "tops.earnings";
  std::string dataUserNameStringId = "strings.login";
  std::string dataUserIdRefId = "strings.playerId";
  std::string dataQuestRewardsId = "quests.rating001";
  std::string dataBoolRateUsId = "bools.rateUs";
  int32_t soundOnButtonClick = 12;

  void Reaction(Message message, const Params& parameters) override;
  // For the toggles, the end of the editing, and buttons that only sound.
  void UpdateTab();
  void OnFinishEdit();
  void OnSoundByClick();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;
  void WhenDestroyed() override;

 private:
  // True on showing, false on hiding and on destruction. Repeated calls don't pile up
  // subscriptions.
  void Follow(bool isOn);
  Routine ShowStats();
  void UpdateStatusTab();
  void UpdateGloryTab();
  void UpdateSettingsTab();
  void UpdateGold();
  void UpdateSlots();
  void UpdateQuests();
  void UpdatePermanentBonuses();
  // The caller keeps the returned view and has to destroy it before it makes the next one.
  IUIItem* CreateParameterView(engine::Transform* container, const std::string& caption, double value);
  void TweenCopyIdButton();
  void OnCopyIdButtonClick();
  void TweenEditLogin();
  void OnEditLogin();
  // Refills the field from the record, so a text worth keeping has to go to StoreName first.
  void StopEditing();
  void StoreName(const std::string& typed);

  Link<DataResource> dataGold_;
  Link<DataSlots> dataSlots_;
  Link<DataString> dataString_;
  Link<DataString> dataStringUserId_;
  Link<DataBool> dataBoolRateUs_;
  Link<DataQuest> dataQuestRewards_;
  Link<DataTop> dataTop_;
  Link<DataPermanentBonuses> dataPermanentBonuses_;
  // Null until the first update, and also when the record behind the view is missing.
  Ref<IUIItem> goldCountItemView_;
  Ref<IUIItem> goldDeltaItemView_;
  // An empty list means still to be built, which is why a change of language destroys these items.
  std::vector<Ref<IUIItem>> permanentBonuses_;
  // Filled when the glory tab first opens with a quest at hand, and reused after that.
  std::vector<Ref<IUIItem>> questRewardsItems_;
};

}  // namespace Morvik
