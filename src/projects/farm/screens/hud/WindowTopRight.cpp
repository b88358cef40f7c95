/*
 * Runs the menu buttons: when they appear, how they slide with the garden mode, and which of them
 * carry a badge. WhenStarted sets them up from the saved tutorial step, and completed steps then
 * add the rest one by one. A badge for the shop, the daily bonus, the quests or the chain goes
 * through Notify and Hide, which share one flag per badge so that repeated messages don't replay
 * it. The crops badge has no flag and is worked out anew by UpdateBoxes from the boxes and the
 * plots.
 */
#include "projects/farm/screens/hud/WindowTopRight.h"

#include <string>

#include "economy/quests/DataQuest.h"
#include "economy/rewards/claims/DataRewardCounter.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/farm/board/FarmPages.h"
#include "projects/farm/data/boxes/DataLootBoxesFarm.h"
#include "projects/farm/data/plots/GardenMode.h"
#include "projects/farm/data/quests/DataQuestsFarm.h"
#include "projects/farm/data/season/DataFarm.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

constexpr float badgeDelay = 0.5f;
// A button is there once its step is behind the player: the shop shows from step 8, the crops from
// step 11, the rest of the menu from step 13.
constexpr int64_t stepOfShop = 7, stepOfCrops = 10, stepOfMenu = 12;  // which bring these buttons
constexpr int32_t questPlaces = 3;

void SetShown(engine::Component* component, bool shown) { component->object->SetActive(shown); }

}  // namespace

void WindowTopRight::WhenStarted() {
  WindowFarm::WhenStarted();
  if (!IsPlaying()) return;
  if (Farm()->ChainAdsRewardReady()) btnChainNotification->PlayAnimation(UIAnimationEvent::Enable);
  UpdateBoxes();
  ShowByTutorial();
  // The chain calls for attention only while its reward isn't ready and its counter is at 5 or
  // less. When the reward is ready, the badge above does this instead.
  if (!Farm()->ChainAdsRewardReady() && Farm()->Chain()->Counter() <= 5)
    btnChainView->PlayAnimation(UIAnimationEvent::Custom1);

  FarmPages::Open(btnCrops, Page::Crops);
  FarmPages::Open(btnChain, Page::Chain);
  FarmPages::Open(btnSettings, Page::Settings);
  // For buttons whose badge is dealt with by opening the page. The flag is kept as a pointer to
  // the member, which lives as long as the window, because the reference parameter is gone when
  // the press comes.
  const auto openAndHide = [this](engine::Button* button, Page page, bool& isUp, UTView* badge) {
    UTExtensions::SafeSetPress(button, this, [this, page, badge, up = &isUp] {
      // The badge goes down before the page is requested, so a message that the page causes can
      // raise it again.
      Hide(*up, badge);
      FarmPages::Request({page});
    });
  };
  openAndHide(btnShop, Page::Shop, ntfShopActive_, btnShopNotification);
  openAndHide(btnDaily, Page::DailyBonus, ntfDailyActive_, btnDailyNotification);
  openAndHide(btnQuests, Page::Quests, ntfQuestsActive_, btnQuestsNotification);
  NotifyOfCompletedQuests();
}

void WindowTopRight::Reaction(Message message, const Params& parameters) {
  WindowFarm::Reaction(message, parameters);
  switch (message) {
    case Message::DailyNotification:
      return Notify(ntfDailyActive_, btnDailyNotification, badgeDelay);
    case Message::ShopNotification:
      return Notify(ntfShopActive_, btnShopNotification, badgeDelay);
    case Message::ChainRewardReady:
      return Notify(ntfChainActive_, btnChainNotification, badgeDelay);
    case Message::QuestStateChanged:
      // Other changes of a quest are of no interest. A completed one takes the same way as
      // QuestsNotification and shows its badge without delay.
      if (parameters.Get<DataQuest>()->State() != QuestState::Completed) return;
      [[fallthrough]];
    case Message::QuestsNotification:
      return Notify(ntfQuestsActive_, btnQuestsNotification, 0);
    case Message::RemakeChain:
      btnChainView->PlayAnimation(UIAnimationEvent::Custom1);
      // The chain button doesn't lower its badge when pressed; only this message does.
      return Hide(ntfChainActive_, btnChainNotification);
    case Message::TutorialStepComplete:
      return OnStepCompleted(parameters.Get<int64_t>());
    case Message::GardenModeChanged:
      return ChangeMode(parameters.Get<GardenMode>() == GardenMode::Income);
    case Message::BoxReceived:
    case Message::SlotOpened:
      return UpdateBoxes();
    default:
      break;
  }
}

// Buttons

void WindowTopRight::ShowByTutorial() {
  const int64_t step = Farm()->Tutorial()->Step();
  SetShown(btnCropsView, step > stepOfCrops);
  SetShown(btnShopView, step > stepOfShop);
  SetShown(btnDailyView, step > stepOfMenu);
  SetShown(btnQuests, step > stepOfMenu);
  SetShown(btnChain, step > stepOfMenu);
  PlaceSettings(step > stepOfMenu);
}

// Gets the step that was just completed and compares for equality, so a button is brought in once,
// at its own step. Completing step 12 shows three buttons and lifts the settings button to its
// place above them.
void WindowTopRight::OnStepCompleted(int64_t step) {
  if (step == stepOfShop) DelayedAction(1.8f, {this, [this] { SetShown(btnShop, true); }});
  if (step == stepOfCrops) SetShown(btnCrops, true);
  if (step != stepOfMenu) return;
  for (engine::Button* button : {btnChain.Get(), btnQuests.Get(), btnDaily.Get()}) SetShown(button, true);
  PlaceSettings(true);
}

// Above the others. They slide to the right at their height.
void WindowTopRight::PlaceSettings(bool isMenuComplete) {
  const float y = isMenuComplete ? 250 : 20;
  As<engine::Rectangle>(btnSettings->transform)->SetAnchoredPosition({-20, y});
  // The slides carry their own height, so they must be given the present one. Otherwise the next
  // slide would take the button back to the y of the earlier layout. A view without such an
  // animation is passed over.
  const auto aim = [&](UIAnimationEvent event, float x) {
    if (UTAnimation* set = btnSettingsView->GetSet(event))
      set->SetValueForFirst(UTAnimation::Type::Move, {x, y, 0, 0});
  };
  aim(UIAnimationEvent::Enable, -20);
  aim(UIAnimationEvent::Disable, 220);
}

void WindowTopRight::ChangeMode(bool collects) {
  const UIAnimationEvent slide = collects ? UIAnimationEvent::Enable : UIAnimationEvent::Disable;
  for (UTView* button : {btnQuestsView.Get(), btnCropsView.Get(), btnDailyView.Get(), btnShopView.Get(),
                         btnSettingsView.Get()})
    button->PlayAnimation(slide);
  // Coming in needs no care for the call. The rest is for sliding out.
  if (collects) return btnChainView->PlayAnimation(slide);
  const UTAnimation* call = btnChainView->GetSet(UIAnimationEvent::Custom1);
  // Read before CompleteAnimations, which ends the call and with it the answer.
  const bool wasCalling = call && call->isPlaying;
  btnChainView->CompleteAnimations();
  btnChainView->PlayAnimation(slide);
  // The call was cut short only to let the slide begin cleanly, so it is taken up again.
  if (wasCalling) btnChainView->PlayAnimation(UIAnimationEvent::Custom1);
}

// Badges

void WindowTopRight::UpdateBoxes() {
  // Called for a new box and for an opened plot, since either can change whether the badge is due.
  // The number is written even while the badge is hidden.
  const int64_t boxes = Farm()->LootBoxes()->Owned();
  cropsNotification->transform->Child(0)->object->Get<engine::TextGraphic>()->SetText(std::to_string(boxes));
  // Until then the crops window opens none.
  SetShown(cropsNotification, boxes > 0 && Farm()->AllSlotsOpened());
}

void WindowTopRight::Notify(bool& isUp, UTView* badge, float delay) {
  // The flag goes up at once, not after the delay, so a second message within the half second is
  // dropped instead of popping the badge twice.
  if (std::exchange(isUp, true)) return;
  if (delay <= 0) return Pop(badge);
  DelayedAction(delay, {this, [this, badge, up = &isUp] {
                          // The button may have been pressed meanwhile. With a message at 0 s and
                          // a press at 0.3 s, Hide has cleared the flag, and nothing pops at 0.5
                          // s.
                          if (*up) Pop(badge);
                        }});
}

void WindowTopRight::Pop(UTView* badge) {
  badge->PlayAnimation(UIAnimationEvent::Enable);
  PlaySound(soundNotification);
}

void WindowTopRight::PopLater(UTView* badge, float delay) {
  DelayedAction(delay, {this, [this, badge] { Pop(badge); }});
}

void WindowTopRight::Hide(bool& isUp, UTView* badge) {
  // Clearing the flag does two things: it calls off a badge that is still waiting in Notify, and
  // it lets the next message show one again.
  isUp = false;
  badge->StopCyclicAnimations();
  badge->PlayAnimation(UIAnimationEvent::Disable);
}

// Those that were completed before the start.
void WindowTopRight::NotifyOfCompletedQuests() {
  const std::vector<std::string> places = Farm()->Quests()->ActiveItems();
  // Looks at no more than three places, or fewer if the list is shorter. A place with an empty
  // name holds no quest and is skipped.
  for (int32_t i = 0; i < std::min<int32_t>(questPlaces, static_cast<int32_t>(places.size())); i++) {
    const auto* quest = places[i].empty() ? nullptr : Farm()->Quests()->GetItem<DataQuest>(places[i]);
    if (quest && quest->State() == QuestState::Completed) PopLater(btnQuestsNotification, badgeDelay);
  }
}

// The four flags aren't registered here, unlike the views and buttons they belong to.
void WindowTopRight::Describe(engine::Type& type) {
  type.Field("btnCrops", &WindowTopRight::btnCrops);
  type.Field("btnShop", &WindowTopRight::btnShop);
  type.Field("btnDaily", &WindowTopRight::btnDaily);
  type.Field("btnQuests", &WindowTopRight::btnQuests);
  type.Field("btnChain", &WindowTopRight::btnChain);
  type.Field("btnSettings", &WindowTopRight::btnSettings);
  type.Field("btnCropsView", &WindowTopRight::btnCropsView);
  type.Field("btnShopView", &WindowTopRight::btnShopView);
  type.Field("btnDailyView", &WindowTopRight::btnDailyView);
  type.Field("btnQuestsView", &WindowTopRight::btnQuestsView);
  type.Field("btnChainView", &WindowTopRight::btnChainView);
  type.Field("btnSettingsView", &WindowTopRight::btnSettingsView);
  type.Field("btnShopNotification", &WindowTopRight::btnShopNotification);
  type.Field("btnDailyNotification", &WindowTopRight::btnDailyNotification);
  type.Field("btnChainNotification", &WindowTopRight::btnChainNotification);
  type.Field("btnQuestsNotification", &WindowTopRight::btnQuestsNotification);
  type.Field("cropsNotification", &WindowTopRight::cropsNotification);
  type.Field("soundNotification", &WindowTopRight::soundNotification);
}
ENGINE_TYPE(WindowTopRight)

}  // namespace Morvik
