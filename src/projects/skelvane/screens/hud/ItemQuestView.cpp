/*
 * Shows one objective of the match as a row: its name, its icon, and either points for its parts
 * or a custom text. UpdateItem binds the row to a quest, whose events then lead to UpdateFields,
 * which draws the open or the completed look. isComplete_ holds the last result, so the completion
 * is announced when it turns true and not again on later updates. The panel's animations steer the
 * row's life: the end of Delay starts Open, and the end of Close leads to TearDown. Initialize
 * therefore sets their handler before it plays the first one.
 */
#include "projects/skelvane/screens/hud/ItemQuestView.h"

#include <algorithm>
#include <cmath>
#include <string>
#include <utility>

#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "combat/quests/Quest.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/routines/ICoroutines.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/ColorGetter.h"
#include "media/colors/IColorScheme.h"
#include "media/sound/SoundGetter.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/screens/hud/MatchScreens.h"
#include "ui/displays/InformerLine.h"
#include "ui/views/UTExtensions.h"
#include "units/controllers/PlayerState.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

void ItemQuestView::Initialize(const Params& parameters) {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  UTExtensions::SafeSetComplete(viewPanel, this, &ItemQuestView::OnViewAnimationComplete);
  UpdateItem(parameters.Get<IQuest>(), parameters.Get<int32_t>());
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Delay);
  // Comes after UpdateItem because it reads quest_.
  TellHunter();
}

void ItemQuestView::Reaction(Message message, const Params&) {
  if (message == Message::TranslateAll) ShowName();
}

// A personal copy is named like its template.
void ItemQuestView::ShowName() {
  if (!quest_) return;
  // An id "quests.gates.open_7" is cut to "quests.gates.open"; without an underscore find gives
  // npos, and substr keeps the whole id.
  ExtensionMethods::SafeSetText(caption,
                                ExtensionMethods::Translate(quest_->ID().substr(0, quest_->ID().find('_'))));
}

// That they can open a way out now, or take it.
void ItemQuestView::TellHunter() {
  if (!quest_ || MatchScreens::LocalTeam() != HuntTeams::hunter) return;
  const std::string key = quest_->ID() + ".hunter";
  // A key that comes back unchanged has no translation, so objectives without a text for the
  // hunter announce nothing.
  if (ExtensionMethods::Translate(key) == key) return;
  ExtensionsBase::Reaction(StaticType::UI, Message::InformerShow,
                           InformerLine{key, ColorScheme()->Negative(), 4}.Payload());
}

void ItemQuestView::UpdateItem(IQuest* quest, int32_t index) {
  if (index >= 0 && viewMain && viewPanel) viewMain->index = viewPanel->index = index;
  // Has to run while quest_ still points to the old quest.
  Unsubscribe();
  quest_ = quest;
  if (!quest) return;
  ExtensionMethods::SafeSetSprite(questIcon, quest->Icon());
  ShowName();
  UpdateFields();
  Subscribe();
  if (quest->Ceased()) ExtensionMethods::SafeSetAlpha(questIcon, 0.3f);
  MatchScreens::TintBySide(situateColoredImages, MatchScreens::LocalTeam(), survivorColor, maniacColor);
}

// The handlers are added with this as their owner, the lambdas too, so that RemoveAll(this) can
// take them off. An event added here needs its line in Unsubscribe.
void ItemQuestView::Subscribe() {
  quest_->OnChange().Add(this, &ItemQuestView::OnChange);
  quest_->OnComplete().Add(this, &ItemQuestView::OnChange);
  quest_->OnClose().Add(this,
                        [this](Quest*) { UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Cease); });
  quest_->OnCease().Add(this, [this](bool ceased) {
    UTExtensions::SafeAnimate(viewPanel, ceased ? UIAnimationEvent::Custom1 : UIAnimationEvent::Custom2);
  });
  quest_->OnCustomStringChange().Add(this, [this] {
    UpdateFields();
    UTExtensions::SafeAnimate(viewMain, UIAnimationEvent::Click);
  });
}

void ItemQuestView::Unsubscribe() {
  if (!quest_) return;
  quest_->OnChange().RemoveAll(this);
  quest_->OnComplete().RemoveAll(this);
  quest_->OnClose().RemoveAll(this);
  quest_->OnCease().RemoveAll(this);
  quest_->OnCustomStringChange().RemoveAll(this);
}

void ItemQuestView::OnChange(Quest* quest) {
  // An event that reports another quest, or none, leaves the row alone.
  if (!quest || quest->ID() != quest_->ID()) return;
  UpdateFields();
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Click);
}

// Showing

// The objective itself, or the last of its steps.
IQuest* ItemQuestView::WayOut() {
  const std::vector<std::string>& steps = quest_->Subquests();
  IQuest* last = steps.empty() ? quest_.Get() : QuestDispatcher()->GetQuestByID(steps.back());
  // Null means that there is no way out to wait for, and IsDone then goes by the count alone.
  return last && last->IsLast() && !last->DynamicStatus() ? last : nullptr;
}

// The first ally who escapes completes the objective of a way out, but whoever is still inside can yet take
// it.
bool ItemQuestView::IsDone() {
  if (quest_->LeftToComplete() > 0) return false;
  IQuest* wayOut = WayOut();
  // With nothing left to complete but an exit still available, the row stays open for the local
  // player until his state is Escaped. Without a local player it counts as done.
  const bool staysOpen = wayOut && std::ranges::any_of(wayOut->Objects(), [](IQuestObject* exit) {
                           return exit && exit->AlwaysActive() && exit->Available();
                         });
  IPlayer* me = GameManager()->MyPlayer();
  return !staysOpen || !me || me->State() == PlayerState::Escaped;
}

void ItemQuestView::UpdateFields() {
  const bool isComplete = IsDone();
  const bool wasComplete = std::exchange(isComplete_, isComplete);
  const std::string custom = quest_->CustomString();
  for (engine::SceneObject* part : readyDisablers) ExtensionMethods::SafeSetGOstate(part, !isComplete);
  // Points and custom text exclude each other; the text, unlike the points, stays after
  // completion.
  ExtensionMethods::SafeSetGOstate(pointsParent, !isComplete && custom.empty());
  ExtensionMethods::SafeSetGOstate(value, !custom.empty());
  ExtensionMethods::SafeSetText(value, custom);
  if (!isComplete) ShowOpen();
  if (isComplete && !wasComplete) ShowComplete();
}

void ItemQuestView::ShowOpen() {
  ExtensionMethods::SafeSetGOstate(readyIcon, false);
  const std::vector<int32_t> marks = quest_->LeftToCompleteFull();
  // An open row can have nothing left to complete when its way out stays open. The last point then
  // loses its inner mark, so marks of 2, 2, 2 show two finished parts.
  const bool onlyAlliesLeft = quest_->LeftToComplete() < 1;
  // Points are made on demand and reused by later calls. A mark of 0 gives a faint point, 1 a
  // solid one, and 2 or more a solid one with its inner mark.
  for (size_t i = 0; i < marks.size(); i++) {
    if (i == points_.size()) points_.push_back(engine::Instantiate(pointTemplate.Get(), pointsParent));
    points_[i]->object->SetActive(true);
    points_[i]->color.a = marks[i] < 1 ? 0.2f : 1;
    ExtensionMethods::SafeSetAlpha(points_[i]->transform->Child(0)->object->Get<engine::Image>(),
                                   marks[i] < 2 || (onlyAlliesLeft && i + 1 == marks.size()) ? 0 : 1);
  }
  if (readyColorIndicator)
    readyColorIndicator->color = ColorScheme()->GetColor("Neutral", readyColorIndicator->color);
}

void ItemQuestView::ShowComplete() {
  // The colour and the messages below do not wait for the extra time to run out.
  if (quest_->ExtraTime() != 0) {
    Coroutines()->StartStaticCoroutine(this, RunExtraTime(quest_->ExtraTime()));
  } else {
    ShowReadyMark();
  }
  const bool isGoodNews = MatchScreens::LocalTeam() == HuntTeams::survivors;
  ExtensionMethods::SafeSetColor(readyColorIndicator,
                                 ColorScheme()->GetColor(isGoodNews ? "Positive" : "Negative", {1, 0, 0, 1}));
  ExtensionsBase::Reaction(StaticType::UI, Message::QuestCompletedFinal);
  if (quest_->ID() == "quests.gates.open")
    ExtensionsBase::Reaction(StaticType::UI, Message::QuestCompletedLast);
}

void ItemQuestView::ShowReadyMark() {
  ExtensionMethods::SafeSetGOstate(readyIcon, true);
  ExtensionMethods::SafeSetColor(questIcon, readyColor);
}

// A negative time drains the bar, a positive one fills it.
Routine ItemQuestView::RunExtraTime(float extraTime) {
  // With -10 the bar stands at 0.6 after 4 seconds, with 10 at 0.4. ShowComplete starts this only
  // for a time other than 0, so full is above 0 where it divides.
  const bool drains = extraTime < 0;
  const float full = std::abs(extraTime);
  ExtensionMethods::SafeSetFill(fillBgr, 1);
  if (drains) {
    ExtensionMethods::SafeSetColor(questIcon, readyColor);
    ExtensionMethods::SafeSetColor(fill, readyColor);
  }
  for (float left = full; left > 0; left -= engine::Client::Current().clock.Delta()) {
    ExtensionMethods::SafeSetFill(fill, drains ? left / full : 1 - left / full);
    co_await NextFrame();
  }
  ExtensionMethods::SafeSetFill(fill, 0);
  ExtensionMethods::SafeSetFill(fillBgr, 0);
  // A draining row ends in the Cease animation and gets no ready mark; its icon took the ready
  // colour at the start.
  if (drains) {
    UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Cease);
  } else {
    ShowReadyMark();
  }
}

// Coming and going

void ItemQuestView::OnViewAnimationComplete(UTView*, UIAnimationEvent event) {
  if (event == UIAnimationEvent::Close) TearDown();
  if (event != UIAnimationEvent::Delay) return;
  viewPanel->PlayAnimation(UIAnimationEvent::Open);
  if (object->IsActive()) ExtensionMethods::SafePlay(soundOnShow);
}

// Removal normally waits for the Close animation, whose end calls TearDown. When that animation is
// not played, TearDown is called directly, as no end would be reported.
void ItemQuestView::DestroySelf() {
  if (!UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Close)) TearDown();
}

void ItemQuestView::WhenDisabled() {
  Unsubscribe();
  // The base method is named outright, because the override here would play the Close animation
  // first.
  ListItem::DestroySelf();
}

void ItemQuestView::TearDown() {
  Unsubscribe();
  // An inactive row goes at once; an active one stays for the half second of DestroyLater, already
  // cut off from the quest's events.
  if (!object->IsActive()) return ListItem::DestroySelf();
  Start(DestroyLater());
}

Routine ItemQuestView::DestroyLater() {
  co_await Seconds(0.5f);
  ListItem::DestroySelf();
}

void ItemQuestView::Describe(engine::Type& type) {
  type.Field("questIcon", &ItemQuestView::questIcon);
  type.Field("readyIcon", &ItemQuestView::readyIcon);
  type.Field("caption", &ItemQuestView::caption);
  type.Field("readyColor", &ItemQuestView::readyColor);
  type.Field("readyColorIndicator", &ItemQuestView::readyColorIndicator);
  type.Field("readyDisablers", &ItemQuestView::readyDisablers);
  type.Field("pointTemplate", &ItemQuestView::pointTemplate);
  type.Field("pointsParent", &ItemQuestView::pointsParent);
  type.Field("value", &ItemQuestView::value);
  type.Field("fill", &ItemQuestView::fill);
  type.Field("fillBgr", &ItemQuestView::fillBgr);
  type.Field("situateColoredImages", &ItemQuestView::situateColoredImages);
  type.Field("survivorColor", &ItemQuestView::survivorColor);
  type.Field("maniacColor", &ItemQuestView::maniacColor);
  type.Field("soundOnShow", &ItemQuestView::soundOnShow);
  type.Field("viewMain", &ItemQuestView::viewMain);
  type.Field("viewPanel", &ItemQuestView::viewPanel);
  type.Field("button", &ItemQuestView::button);
}
ENGINE_TYPE(ItemQuestView)

}  // namespace Morvik
