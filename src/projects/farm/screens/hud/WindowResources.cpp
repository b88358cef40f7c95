/*
 * Keeps the counters for gold, gems, seeds, plants, level and income up to date, and opens pages
 * from its buttons. WhenStarted subscribes to the data and then draws everything once; from then
 * on changed data and messages call the same Update methods. Reaction also passes collected
 * pictures on to the flight methods. Two pieces of state link the calls: blockInput_, which
 * follows the current page and is read by the buttons and ShowByTutorial, and rank_, which is
 * replaced when the rank rises.
 */
#include "projects/farm/screens/hud/WindowResources.h"

#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "economy/resources/DataResource.h"
#include "economy/resources/DataResources.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/farm/board/FarmPages.h"
#include "projects/farm/data/plants/DataPlants.h"
#include "projects/farm/data/plots/DataSlotsFarm.h"
#include "projects/farm/data/season/DataFarm.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

std::string Short(double number, int32_t digits) {
  return ExtensionMethods::ToFormatNumberFarm(number, digits);
}

}  // namespace

void WindowResources::WhenStarted() {
  WindowFarm::WhenStarted();
  if (!IsPlaying()) return;
  // Has to be there before UpdateIncome, which uses it as the pattern for its text.
  ipsLoc = ExtensionMethods::Translate("stuff_incomePerSecondShort");
  // The subscriptions only report later changes, so the first values are drawn by the calls that
  // follow.
  ListenToData();
  UpdateLevel();
  UpdateCounters();
  UpdateIncome();
  // Gems appear from level 2 on. The RankUp message repeats this test.
  gemsButton->object->SetActive(Farm()->Rank()->Current()->Level() > 1);
  ShowByTutorial(Farm()->Tutorial()->Step());

  OpenUnlessBlocked(statButton, {Page::Stat});
  OpenUnlessBlocked(seedsButton, {Page::SeedsInfo});
  OpenUnlessBlocked(plantsButton, {Page::Crops, 0});
  OpenUnlessBlocked(gemsButton, {Page::Shop, 4});
}

void WindowResources::ListenToData() {
  GetData<DataResource>(ReferenceType::Resources, "resources.experience")
      ->OnChangedItem.Add(this, &WindowResources::UpdateLevel);
  Farm()->Resources()->OnChangedCollection.Add(this, &WindowResources::UpdateCounters);
  // Income depends on the plots, on the modifiers of all plants and on two kinds of bonus, so each
  // of these sources leads to UpdateIncome. A source that is left out here would leave an old
  // number on the screen until another one changes.
  Farm()->Slots()->OnChangedCollection.Add(this, &WindowResources::UpdateIncome);
  for (DataSlotFarm* plot : Farm()->Slots()->ItemsOf<DataSlotFarm>()) {
    plot->OnLocalBonusesModChanged.Add(this, &WindowResources::UpdateIncome);
    plot->OnLocalProfitsModChanged.Add(this, &WindowResources::UpdateIncome);
    plot->OnLocalIntervalModChanged.Add(this, &WindowResources::UpdateIncome);
  }
  Farm()->Plants()->OnProfitGlobalModChanged.Add(this, &WindowResources::UpdateIncome);
  Farm()->Plants()->OnIntervalGlobalModChanged.Add(this, &WindowResources::UpdateIncome);
  for (ReferenceType bonuses : {ReferenceType::TimeBonuses, ReferenceType::PermatentBonuses})
    GetDatas(bonuses)->OnChangedCollection.Add(this, &WindowResources::UpdateIncome);
}

// The step that the player is at.
void WindowResources::ShowByTutorial(int64_t step) {
  for (engine::Rectangle* help : {gemsHelp.Get(), seedsHelp.Get(), plantsHelp.Get()})
    help->object->SetActive(step > 7 && !blockInput_);
  for (engine::Button* button : {seedsButton.Get(), plantsButton.Get()}) button->object->SetActive(step > 7);
  IPSRect->object->SetActive(step > 9);
}

void WindowResources::OpenUnlessBlocked(engine::Button* button, const Params& page) {
  // The flag is read at the press, not now, so the handler can be set once and still follow the
  // page. The lambda keeps its own copy of the page parameters.
  UTExtensions::SafeSetPress(button, this, [this, page] {
    if (!blockInput_) FarmPages::Request(page);
  });
}

void WindowResources::Reaction(Message message, const Params& parameters) {
  WindowFarm::Reaction(message, parameters);
  switch (message) {
    case Message::TranslateAll:
      if (!IsPlaying()) return;
      ipsLoc = ExtensionMethods::Translate("stuff_incomePerSecondShort");
      return UpdateIncome();
    case Message::SetPage:
      // On this page the buttons stay visible but do nothing, and the help pictures go. The next
      // page lifts this again.
      blockInput_ = parameters.Get<Page>() == Page::NextSeasonBonus;
      ShowByTutorial(Farm()->Tutorial()->Step());
      return UpdateIncome();  // the sun has its pages, and changes the pay just before them
    case Message::RankUp:
      // Replaced before UpdateLevel, which would otherwise draw the rank kept from before. If the
      // message brings none, Rank() fetches the current one.
      rank_ = parameters.Get<IRank>();
      UpdateLevel();
      return gemsButton->object->SetActive(Farm()->Rank()->Current()->Level() > 1);
    case Message::TutorialStepComplete:
      // When step 7 completes, Step() still gives 7, which would keep the buttons hidden; 7 + 1 =
      // 8 passes the test for > 7.
      return ShowByTutorial(Farm()->Tutorial()->Step() + 1);  // which still names the completed one
    case Message::IncomeCollected:
      // Into the sun, while that shines.
      if (!Farm()->IsBonusSunActive()) FlyCoin(parameters.Get<engine::Image>());
      break;
    case Message::ExpCollected:
      return FlyExperience(parameters.Get<engine::Image>());
    case Message::SiloCollect:
      return FlySilo(parameters.Get<engine::Rectangle>());
    case Message::SeedsAnimation:
      // This message has two uses. With a rectangle it only remembers where seeds come from;
      // without one it sends a seed from there. FlySeed does nothing until a cart has been named.
      if (auto* cart = parameters.Get<engine::Rectangle>()) {
        cart_ = cart;
      } else {
        FlySeed();
      }
      break;
    default:
      break;
  }
}

// Counters

IRank* WindowResources::Rank() {
  // Fetched on first use and then kept, so it changes only through RankUp.
  if (!rank_) rank_ = Farm()->Rank()->Current();
  return rank_;
}

void WindowResources::UpdateLevel() {
  levelValue->SetText(std::to_string(Rank()->Level()));
  levelBar->SetFillAmount(Rank()->Expa()->Percent());
}

// Runs for a change in any resource and redraws all four texts. The plants are among them, though
// they are no resource, so their count is refreshed on this occasion too.
void WindowResources::UpdateCounters() {
  goldValue->SetText(Short(Farm()->Gold()->Value(), 4));
  gemsValue->SetText(Short(Farm()->Gems()->Value(), 3));
  // Seeds are rounded to whole ones before they are shortened. In the usual rounding mode halves
  // go to the even side: 2.5 becomes 2 and 3.5 becomes 4.
  seedsValue->SetText(Short(std::nearbyint(Farm()->Seeds()->Value()), 3));
  const auto kinds = static_cast<int64_t>(Farm()->Plants()->Items().size());
  // Opened kinds before all kinds: 3 of 10 gives "3/10".
  plantsValue->SetText(engine::Text::Format("{0}/{1}", Farm()->OpenedPlants(), kinds));
}

void WindowResources::UpdateIncome() {
  ipsValue->SetText(engine::Text::Format(ipsLoc, Short(Farm()->Slots()->PayPerSecond(), 4)));
}

// Registers the public fields by name. The running state, blockInput_, cart_ and rank_, is left
// out.
void WindowResources::Describe(engine::Type& type) {
  type.Field("goldValue", &WindowResources::goldValue);
  type.Field("ipsValue", &WindowResources::ipsValue);
  type.Field("gemsValue", &WindowResources::gemsValue);
  type.Field("seedsValue", &WindowResources::seedsValue);
  type.Field("plantsValue", &WindowResources::plantsValue);
  type.Field("levelValue", &WindowResources::levelValue);
  type.Field("levelBar", &WindowResources::levelBar);
  type.Field("seedsButton", &WindowResources::seedsButton);
  type.Field("plantsButton", &WindowResources::plantsButton);
  type.Field("gemsButton", &WindowResources::gemsButton);
  type.Field("statButton", &WindowResources::statButton);
  type.Field("IPSRect", &WindowResources::IPSRect);
  type.Field("gemsHelp", &WindowResources::gemsHelp);
  type.Field("seedsHelp", &WindowResources::seedsHelp);
  type.Field("plantsHelp", &WindowResources::plantsHelp);
  type.Field("goldIcon", &WindowResources::goldIcon);
  type.Field("goldAnimationParent", &WindowResources::goldAnimationParent);
  type.Field("expAnimationParent", &WindowResources::expAnimationParent);
  type.Field("seedTemplate", &WindowResources::seedTemplate);
  type.Field("view", &WindowResources::view);
  type.Field("soundMAC", &WindowResources::soundMAC);
  type.Field("soundEAC", &WindowResources::soundEAC);
  type.Field("ipsLoc", &WindowResources::ipsLoc);
}
ENGINE_TYPE(WindowResources)

}  // namespace Morvik
