/*
 * Draws one quest place and lets the player collect the quest or throw it away. Initialize sets
 * the index, and the quest is looked up by it at each use instead of being kept. Update1s runs
 * every second: it writes the countdown each time, but redraws the rest only when the quest's
 * state differs from the one drawn last. Collect and ThrowAway change the quest and then call
 * Update1s themselves, so that the result shows without waiting for the next second.
 */
#include "projects/farm/screens/quests/ItemQuest.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/farm/data/quests/DataQuestsFarm.h"
#include "projects/farm/data/season/DataFarm.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

using engine::Maths;
using engine::Text;

// Their amounts are sums of money; the others count how often something was done.
bool IsMoney(const std::string& questId) {
  return questId == "quests.gold" || questId == "quests.seeds" || questId == "quests.goldSpend";
}

}  // namespace

void ItemQuest::WhenCreated() {
  ListItem::WhenCreated();
  if (!IsPlaying()) return;
  // The method is called by its name, so the text has to match the one registered in Describe.
  CallRepeatedly("Update1s", 0, 1);
  for (UIAnimationEvent event :
       {UIAnimationEvent::Open, UIAnimationEvent::Close, UIAnimationEvent::Enable, UIAnimationEvent::Disable,
        UIAnimationEvent::Select, UIAnimationEvent::Deselect})
    UTExtensions::SafeAnimate(newQuest, event);
  UTExtensions::SafeSetPress(buttonAction, this, &ItemQuest::Collect);
  UTExtensions::SafeSetPress(btnChange, this, &ItemQuest::ThrowAway);
}

DataFarm* ItemQuest::Farm() {
  // Fetched on first use and kept, since the update every second needs it several times.
  if (!farm_) farm_ = GetDatas<DataFarm>(ReferenceType::Farm);
  return farm_;
}

DataQuestFarm* ItemQuest::Quest() { return Farm()->Quests()->ActiveQuest(index_); }

void ItemQuest::Initialize(const Params& parameters) {
  UTExtensions::SafeAnimate(clock, UIAnimationEvent::Custom1);
  index_ = parameters.Get<int32_t>();
  // Forced, because lastState_ begins as Started and may stem from an earlier showing: an equal
  // state would otherwise skip the drawing.
  Redraw(true);
}

void ItemQuest::Update1s() {
  Redraw(false);
  // A time that has run out may be negative; it is shown as 0.
  const double left = std::max(Farm()->QuestTimes()[index_]->Left(), 0.0);
  const TimeStyle style{.periodsCount = 3, .shortening = true};
  ExtensionMethods::SafeSetText(time, ExtensionMethods::GetTimeString(left, style));
}

// Showing

void ItemQuest::Redraw(bool forced) {
  DataQuestFarm* quest = Quest();
  ExtensionMethods::SafeSetGOstate(this, quest != nullptr);
  // Without a quest the whole item stays hidden. The progress is drawn below this check too, so
  // while the state stays the same, only Initialize refreshes the bar.
  if (!quest || (!forced && quest->State() == lastState_)) return;
  lastState_ = quest->State();

  ReferenceQuestResource* reference = quest->Reference();
  // Only the first grade is shown. It needs at least two rewards, since at() throws if one is
  // missing.
  const std::vector<Ref<ReferenceRewardUniversal>>& rewards = reference->grades->items.at(0)->rewards->items;
  ExtensionMethods::SafeSetText(val1, "x " + engine::ToText(rewards.at(0)->Amount()));
  ExtensionMethods::SafeSetText(val2, "x " + engine::ToText(rewards.at(1)->Amount()));
  DrawProgress(quest);
  ExtensionMethods::SafeSetSprite(icon, reference->Icon());

  const bool isCollected = lastState_ == QuestState::Collected;
  for (engine::Component* part :
       std::initializer_list<engine::Component*>{icon, prizeParent, fillParent, btnChange, buttonAction})
    ExtensionMethods::SafeSetGOstate(part, !isCollected);
  ExtensionMethods::SafeSetGOstate(newQuest, isCollected);
  ExtensionMethods::SafeSetGOstate(clock, isCollected);
  UTExtensions::SafeSetInteractable(buttonAction, lastState_ == QuestState::Completed);

  // Green can be collected, white waits for the next quest and is darkened to 0.8 below, and blue
  // stands for the other states.
  const char* plate = lastState_ == QuestState::Completed ? "green" : isCollected ? "white" : "blue";
  ExtensionMethods::SafeSetSprite(bgr, std::string("UI/Icons/Elements/button_square_") + plate);
  const float shade = isCollected ? 0.8f : 1;
  ExtensionMethods::SafeSetColor(bgr, engine::Color{shade, shade, shade, 1});
  ExtensionMethods::SafeSetText(text,
                                isCollected ? ExtensionMethods::Translate("quests_new") : TextOf(quest));
  if (text) {
    auto* rect = As<engine::Rectangle>(text->transform);
    // Only the height changes, 10 for the waiting text and 30 for a quest; x stays as it was laid
    // out.
    rect->SetAnchoredPosition({rect->AnchoredPosition().x, isCollected ? 10.0f : 30.0f});
  }
}

// TargetAmount is the resource value at which the quest is done, and amount is how much had to be
// gained. With amount 50, TargetAmount 120 and a resource value of 95, 25 are missing, so 25 are
// done and the share is 0.5: "25/50", or "50%" for money. A target of 0 counts as done, which
// avoids dividing by zero. The texts are capped at the target or at 100, as the resource may go on
// growing.
void ItemQuest::DrawProgress(DataQuestFarm* quest) {
  const double target = quest->amount;
  const double done = target - (quest->TargetAmount - quest->Reference()->ResourceValue());
  const double share = target > 0 ? done / target : 1;
  ExtensionMethods::SafeSetFill(bar, static_cast<float>(share));
  ExtensionMethods::SafeSetText(barValue,
                                IsMoney(quest->ReferenceId())
                                    ? std::to_string(std::min(100, Maths::ToInt32(100 * share))) + "%"
                                    : engine::ToText(std::min(target, done)) + "/" + engine::ToText(target));
}

std::string ItemQuest::TextOf(DataQuestFarm* quest) {
  const std::string& id = quest->ReferenceId();
  // Holds the translated sentence, not a key: Format puts the amount into it. Sums of money are
  // shortened, an amount of 1 has its own wording, and other counts go through the inflected
  // "count".
  const std::string key = ExtensionMethods::Translate(id + ".text");
  const std::string amount = IsMoney(id)          ? ExtensionMethods::ToFormatNumberFarm(quest->amount, 4)
                             : quest->amount == 1 ? ExtensionMethods::Translate("quests_once")
                                                  : ExtensionMethods::GetLocatizedInclination(
                                                        Maths::ToInt32(quest->amount), "count", true);
  return Text::Format(key, amount);
}

// Acting

void ItemQuest::Collect() {
  DataQuestFarm* quest = Quest();
  // Paying out is tried only for a completed quest, and the event below is raised only if it
  // succeeded.
  if (!quest || quest->State() != QuestState::Completed || !quest->Collect(Payer())) return;
  OnQuestCollected();
  Update1s();
}

void ItemQuest::ThrowAway() {
  DataQuestFarm* quest = Quest();
  if (!quest) return;
  // Sets the state of a collected quest without calling Collect or raising OnQuestCollected. The
  // place takes on its waiting look, but the window counts no mark for it.
  quest->SetState(QuestState::Collected);
  Update1s();
}

void ItemQuest::Describe(engine::Type& type) {
  type.Field("bgr", &ItemQuest::bgr);
  type.Field("icon", &ItemQuest::icon);
  type.Field("text", &ItemQuest::text);
  type.Field("val1", &ItemQuest::val1);
  type.Field("val2", &ItemQuest::val2);
  type.Field("prize1", &ItemQuest::prize1);
  type.Field("prize2", &ItemQuest::prize2);
  type.Field("prizeParent", &ItemQuest::prizeParent);
  type.Field("barValue", &ItemQuest::barValue);
  type.Field("bar", &ItemQuest::bar);
  type.Field("fillParent", &ItemQuest::fillParent);
  type.Field("buttonAction", &ItemQuest::buttonAction);
  type.Field("btnChange", &ItemQuest::btnChange);
  type.Field("time", &ItemQuest::time);
  type.Field("clock", &ItemQuest::clock);
  type.Field("newQuest", &ItemQuest::newQuest);
  type.Method("Update1s", &ItemQuest::Update1s);
}
ENGINE_TYPE(ItemQuest)

}  // namespace Morvik
