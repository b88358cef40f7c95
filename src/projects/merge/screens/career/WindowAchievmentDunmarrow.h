/*
 * Declares a window whose tabs are switched through one public method, with a button, a pair of
 * pictures and a content container for each tab. The click handlers only pass their own tab on to
 * it.
 */
#pragma once

#include "engine/objects/Enum.h"
#include "ui/windows/Window.h"

namespace engine {
class Image;
}

namespace Morvik {

// Three tabs, of which the player's own is open first. What they show stands in the template.
class WindowAchievmentDunmarrow : public Window {
 public:
  // SetActiveTab accepts the range from Quests to Member, so a tab added outside that range would
  // be ignored until the check is widened.
  ENGINE_MEMBER_ENUM(TabType, int32_t, Quests = 0, Boosts = 1, Member = 2)

  Ref<engine::Button> btnQuests;
  Ref<engine::Button> btnBoosts;
  Ref<engine::Button> btnMember;
  // One picture of each pair is shown at a time: the active one for the open tab, the passive one
  // for the others.
  Ref<engine::Image> imgTabQuestsActive, imgTabQuestsPassive;
  Ref<engine::Image> imgTabBoostsActive, imgTabBoostsPassive;
  Ref<engine::Image> imgTabMemberActive, imgTabMemberPassive;
  Ref<engine::Transform> ctrQuestsElements;
  Ref<engine::Transform> ctrBoostsElements;
  Ref<engine::Transform> ctrMemberElements;

  void SetActiveTab(TabType tab);

  static void Describe(engine::Type& type);

 protected:
  void Init() override;
  void AfterShow(const Params& parameters) override;

 private:
  void OnQuestsTabClick() { SetActiveTab(TabType::Quests); }
  void OnBoostsTabClick() { SetActiveTab(TabType::Boosts); }
  void OnMemberTabClick() { SetActiveTab(TabType::Member); }
};

}  // namespace Morvik
