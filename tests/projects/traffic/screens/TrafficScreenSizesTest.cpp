/*
 * Walks both games through their pages on several screens and checks that buttons stay on the
 * screen and texts stay in their boxes. Each test launches one project with the size and language
 * of its parameter, then opens page after page and hands each to the same checking routine, which
 * in long runs also saves a picture. Launch has to come first, as it makes the client and sets the
 * project name used later. The steps share one running game, so money or a car set early carries
 * over to later pages.
 */
#include <gtest/gtest.h>

#include <regex>

#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/resources/DataResource.h"
#include "engine/device/Screen.h"
#include "engine/objects/Text.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/launch/run/GameControllerVelkarro.h"
#include "projects/traffic/taxi/run/GameControllerTraffic.h"
#include "projects/traffic/taxi/vehicle/VehicleTraffic.h"
#include "tests/support/RunLength.h"
#include "tests/support/TestClient.h"
#include "ui/pages/Page.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"

namespace Morvik {
namespace {

// One test parameter: the size given to the engine's screen and the language reported as the
// device's.
struct TrafficScreen {
  int32_t width, height;
  DeviceLanguage language;
};

// Both games on one kind of screen. A full run leaves pictures of all pages.
class TrafficScreenSizes : public testing::TestWithParam<TrafficScreen> {
 protected:
  void Launch(const std::string& project) {
    const TrafficScreen& screen = GetParam();
    // Set before the first Look, which puts it into failure messages and picture names.
    project_ = project;
    // The size goes in through prepare, ahead of the two seconds below, so the consent page is
    // already laid out for this screen.
    client = std::make_unique<TestClient>(
        TestSetup{.project = project, .release = true, .prepare = [&](engine::Client& fresh) {
                    fresh.Of<engine::Screen>().width = screen.width;
                    fresh.Of<engine::Screen>().height = screen.height;
                  }});
    client->Run(2);
    // The game is already running here and no time passes before Look, so texts on display have to
    // change language at once.
    BehaviourBase::Localizator()->SetSystemLanguage(screen.language);
    Look("consent");
    ExtensionsBase::Reaction(StaticType::UI, Message::PrivatePolicyAgreed);
    client->Run(2);
    Look("hub");
  }
  void Open(const std::string& name, const Params& request) {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, request);
    client->Run(0.8);
    Look(name);
  }
  void Look(const std::string& page) {
    SCOPED_TRACE(project_ + " " + page);
    const engine::Vector2 size = client->Of<engine::Screen>().Size();
    for (engine::Button* button : client->scenes.All<engine::Button>()) {
      const engine::Vector3 place = button->transform->Position();
      // A disabled button cannot be pressed, and one inside a clipping list may rightly lie beyond
      // the edge.
      if (!button->interactable || IsClipped(button)) continue;
      // Only the button's position is tested, a single point, so a button whose side sticks out
      // still passes.
      EXPECT_TRUE(place.x > 0 && place.x < size.x && place.y > 0 && place.y < size.y)
          << button->object->name << " at " << place.x << ", " << place.y;
    }
    // Catches texts left as localization keys. "resources.money" matches; "settings" does not,
    // having no part after a dot or underscore, nor does "12.5", which starts with a digit.
    static const std::regex key("[a-z]+([._][a-z0-9]+)+");
    for (engine::TextGraphic* text : client->scenes.All<engine::TextGraphic>()) {
      const auto* room = As<engine::Rectangle>(text->transform);
      // Without a Rectangle there is no box to measure the text against.
      if (text->Text().empty() || !room) continue;
      const std::string where =
          text->transform->Parent()->object->name + "/" + text->object->name + ": " + text->Text();
      EXPECT_FALSE(std::regex_match(text->Text(), key)) << where;
      // The width has 2 units of slack and the height half the font size: at size 40, a box 50
      // high accepts a layout up to 70 high.
      EXPECT_LE(text->Layout().Width(), room->Width() + 2) << where;
      EXPECT_LE(text->Layout().Height(), room->Height() + text->FontSize() * 0.5f) << where;
    }
    const bool isRussian = GetParam().language == DeviceLanguage::Russian;
    // The name holds the width but not the height, for example taxi-1080-ru-hub, so two screens of
    // equal width and language would write to the same picture.
    if (engine::RunLength(0, 1) == 1)
      client->Picture(engine::Text::Format("sizes/{0}-{1}-{2}-{3}", project_, GetParam().width,
                                           isRussian ? "ru" : "en", page));
  }
  // Cards on the next page of a list.
  static bool IsClipped(engine::Component* part) {
    // Starts at the parent, so clipping by the part itself does not count. One clipping ancestor
    // is enough; whether the part is in view at the moment is not measured.
    for (engine::Transform* above = part->transform->Parent(); above; above = above->Parent()) {
      const auto* rectangle = As<engine::Rectangle>(above);
      if (rectangle && rectangle->IsClipping()) return true;
    }
    return false;
  }

  // Empty until Launch fills it.
  std::unique_ptr<TestClient> client;

 private:
  std::string project_;
};

TEST_P(TrafficScreenSizes, ShowAllOfTheTaxi) {
  Launch("taxi");
  auto* cars = ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units);
  auto* money = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.money");
  auto* box = ExtensionsBase::GetData<DataLootBoxUniversal>(ReferenceType::LootBoxes, "lootboxes.main");
  // Six digits, so that money is measured as a long number on the pages that follow.
  money->Set(123456.0);
  Open("settings", {Page::Settings});
  Open("rate", {Page::RateUs});
  Open("garage", {Page::Shop});
  cars->SetCurrent(cars->GetByModel("Limo"));
  client->Run(0.3);
  Look("garage-locked");
  // Progress is set before the van becomes the current car, so the garage finds it unlocked when
  // it shows it.
  cars->GetByModel("Van")->Progress = 1;
  cars->SetCurrent(cars->GetByModel("Van"));
  client->Run(0.3);
  Look("garage-unlocked");
  Open("upgrades", {Page::Upgrade, Page::Base, cars->GetByModel("Sedan")});
  // The offer also needs one of the car's settings; front() relies on the sedan having at least
  // one.
  Open("offer", {Page::ADSOffer, Page::Upgrade, cars->GetByModel("Sedan"),
                 cars->GetByModel("Sedan")->SettingsGrades->ItemsOf<DataSettingTraffic>().front()});
  // A warning is a message of its own and not a page request, so it cannot go through Open.
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowWarning);
  client->Run(0.5);
  Look("warning");
  Open("car", {Page::UnitFreeUpgrade, cars->GetByModel("Vintage")});
  Open("colour", {Page::NewColor, cars->GetByModel("Hatch")});
  Open("parts", {Page::LootBoxProcessing, cars->GetByModel("Vintage")});
  Open("surprise", {Page::LootBoxProcessing, box, PriceBase::None});
  client->driver.Click("Surprise(Clone)/Box/Open");
  // The prize is looked at 14 seconds after the click, once the box has had time to open.
  client->Run(14);
  Look("prize");
  Open("loading", {Page::Loading});
  Open("hub-again", {Page::Base});
  // 0.7 is past the half, so the offer to drive on is measured too.
  Open("crash", {Page::Fail, 0.7f});
  Open("run", {Page::GameMode});
  auto* game = client->scenes.First<GameControllerTraffic>();
  // Ends the run by calling the controller directly with its current vehicle, which spares the
  // test the whole drive.
  game->OnEndMove(game->CurrentTransform()->object->Get<VehicleTraffic>(), true);
  client->Run(3);
  Look("result");
}

TEST_P(TrafficScreenSizes, ShowAllOfTheLaunches) {
  Launch("launch");
  ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.soft")->Set(123456.0);
  Open("settings", {Page::Settings, Page::Base});
  Open("help", {Page::GameRules, Page::Base});
  Open("store", {Page::Store, Page::Base});
  Open("garage", {Page::Shop, Page::Base});
  Open("tuning", {Page::UnitUpgrade, Page::Shop});
  // The colours are a tab of the tuning page, so they are reached by a click and not by a request.
  client->driver.Click("Frame/Tabs/Colors");
  client->Run(0.4);
  Look("colours");
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowWarning);
  client->Run(0.5);
  Look("warning");
  Open("exit", {Page::ExitMenu, Page::Base});
  Open("rate", {Page::RateUs, Page::Base});
  Open("title", {Page::BattleStartCounter});
  // No request is sent here: the run is expected to follow the title by itself within five
  // seconds.
  client->Run(5);
  Look("run");
  Open("pause", {Page::FastMenu, Page::GameMode});
  Open("run-again", {Page::GameMode});
  auto* game = client->scenes.First<GameControllerVelkarro>();
  // The points are added before the result page opens, so that it has a sum to show.
  game->GetBonus(nullptr, BonusType::AddPoints, true, 100.0f);
  game->OnResultPage();
  client->Run(2);
  Look("result");
}

// Gives two screens, or four when RunLength(0, 1) yields 1. With two tests for each screen that
// makes 4 or 8 cases.
std::vector<TrafficScreen> Screens() {
  std::vector<TrafficScreen> screens = {{1080, 1920, DeviceLanguage::Russian},
                                        {2400, 1080, DeviceLanguage::Russian}};
  if (engine::RunLength(0, 1) == 1) {
    screens.push_back({1280, 720, DeviceLanguage::English});
    screens.push_back({1280, 720, DeviceLanguage::Russian});
  }
  return screens;
}

// The empty first argument leaves the test names without a prefix, and the number at their end is
// the place in the list: ShowAllOfTheTaxi/0 is the 1080 by 1920 screen. A screen inserted at the
// front would renumber the others.
INSTANTIATE_TEST_SUITE_P(, TrafficScreenSizes, testing::ValuesIn(Screens()));

}  // namespace
}  // namespace Morvik
