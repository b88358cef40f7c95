/*
 * Switches a window between three tabs by turning prepared objects on and off. Init attaches the
 * buttons, whose handlers all lead to SetActiveTab, and AfterShow calls the same method to choose
 * the opening tab. No field remembers the current tab; it shows only in which objects are active.
 */
#include "projects/merge/screens/career/WindowAchievmentDunmarrow.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/widgets/Button.h"

namespace Morvik {

void WindowAchievmentDunmarrow::Init() {
  Window::Init();
  // A missing button leaves its tab without a click, but SetActiveTab can still open it.
  if (btnQuests) btnQuests->clicked.Add(this, &WindowAchievmentDunmarrow::OnQuestsTabClick);
  if (btnBoosts) btnBoosts->clicked.Add(this, &WindowAchievmentDunmarrow::OnBoostsTabClick);
  if (btnMember) btnMember->clicked.Add(this, &WindowAchievmentDunmarrow::OnMemberTabClick);
}

void WindowAchievmentDunmarrow::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // Each showing starts here, whichever tab was open when the window was last hidden.
  SetActiveTab(TabType::Member);
}

void WindowAchievmentDunmarrow::SetActiveTab(TabType tab) {
  // Relies on Quests being the lowest value and Member the highest. A number outside, such as 3,
  // leaves the tabs as they are.
  if (tab < TabType::Quests || tab > TabType::Member) return;
  // The active picture and the content go together, and the passive picture is their opposite.
  const auto show = [](bool isActive, engine::Image* active, engine::Image* passive,
                       engine::Transform* content) {
    ExtensionMethods::SafeSetGOstate(active, isActive);
    ExtensionMethods::SafeSetGOstate(passive, !isActive);
    ExtensionMethods::SafeSetGOstate(content, isActive);
  };
  // All three tabs are set on each call, so the former one needs no separate closing. For Boosts,
  // this line turns its content on and the next two turn theirs off.
  show(tab == TabType::Boosts, imgTabBoostsActive, imgTabBoostsPassive, ctrBoostsElements);
  show(tab == TabType::Member, imgTabMemberActive, imgTabMemberPassive, ctrMemberElements);
  show(tab == TabType::Quests, imgTabQuestsActive, imgTabQuestsPassive, ctrQuestsElements);
}

void WindowAchievmentDunmarrow::Describe(engine::Type& type) {
  type.Field("btnQuests", &WindowAchievmentDunmarrow::btnQuests);
  type.Field("btnBoosts", &WindowAchievmentDunmarrow::btnBoosts);
  type.Field("btnMember", &WindowAchievmentDunmarrow::btnMember);
  type.Field("imgTabQuestsActive", &WindowAchievmentDunmarrow::imgTabQuestsActive);
  type.Field("imgTabQuestsPassive", &WindowAchievmentDunmarrow::imgTabQuestsPassive);
  type.Field("imgTabBoostsActive", &WindowAchievmentDunmarrow::imgTabBoostsActive);
  type.Field("imgTabBoostsPassive", &WindowAchievmentDunmarrow::imgTabBoostsPassive);
  type.Field("imgTabMemberActive", &WindowAchievmentDunmarrow::imgTabMemberActive);
  type.Field("imgTabMemberPassive", &WindowAchievmentDunmarrow::imgTabMemberPassive);
  type.Field("ctrQuestsElements", &WindowAchievmentDunmarrow::ctrQuestsElements);
  type.Field("ctrBoostsElements", &WindowAchievmentDunmarrow::ctrBoostsElements);
  type.Field("ctrMemberElements", &WindowAchievmentDunmarrow::ctrMemberElements);
}
ENGINE_TYPE(WindowAchievmentDunmarrow)

}  // namespace Morvik
