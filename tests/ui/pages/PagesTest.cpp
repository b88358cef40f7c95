/*
 * Checks how the UI moves between pages and panels, which parts it loads for them, and how the
 * canvas and its rectangles adapt to the screen. Page changes are started by requests, clicks,
 * keys or other messages, and the recorded messages show in which order the UI answered. Several
 * tests depend on the page left by the step before, so their steps cannot be reordered freely. The
 * screen tests change the device's size directly and run a frame so that the layout can notice it.
 */
#include <gmock/gmock.h>

#include <functional>
#include <string>
#include <vector>

#include "core/messages/EventsQueue.h"
#include "core/messages/Subscriber.h"
#include "engine/content/Resources.h"
#include "engine/device/Screen.h"
#include "engine/objects/Text.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/sound/ISounds.h"
#include "tests/ui/UiTest.h"
#include "ui/pages/CanvasMonoHelper.h"
#include "ui/pages/UTResolutionParams.h"
#include "ui/pages/WindowRequestType.h"

namespace Morvik {

namespace {

using testing::ElementsAre;

class PagesTest : public UiTest {
 protected:
  // One part for each folder involved: Hub for the base, Fight for the battle and Shared for both.
  PagesTest()
      : UiTest({.files = {{"Parts/Base/Hub.json", "{}"},
                          {"Parts/Battle/Fight.json", "{}"},
                          {"Parts/Common/Shared.json", "{}"}}}) {}

  // Gives the names of the direct children of the UI in their order. It runs a frame first so that
  // a swap under way can finish, which means that calling it also moves time on.
  std::vector<std::string> Parts() {
    driver.Frame();
    std::vector<std::string> names;
    for (engine::Transform* part : ui->transform->Children()) names.push_back(part->object->name);
    return names;
  }
};

// Passes each message on to a function chosen by the test. That function must be set before the
// first message arrives, since calling an empty std::function throws.
class Listener : public engine::Component, public Subscriber {
 public:
  std::function<void(Message, const Params&)> hear;
  void Reaction(Message message, const Params& parameters) override { hear(message, parameters); }
};

// These two tell of their calls as messages, so that one recorder shows the order of all.
class TellingSounds : public StaticBehaviour, public virtual ISounds {
 public:
  Morvik::StaticType StaticType() override { return StaticType::Sounds; }
  engine::SceneObject* SceneObject() override { return object; }
  engine::Sound* GetClip(int32_t) override { return nullptr; }
  // No sound is played; the id goes out as a message, and the null result says that there is no
  // source to control.
  engine::SoundSource* Play(int32_t id, const Params&) override {
    UI()->Event(Message::SoundRequest, {id});
    return nullptr;
  }
};

// Announces the release of queued messages, with the page that was left, through Zoom, a message
// that nothing else sends in the test using it.
class TellingQueue : public EventsQueue {
 public:
  void SendFromQueue(Page left) override { UI()->Event(Message::Zoom, {"released", left}); }
};

TEST_F(PagesTest, ShopAndBack) {
  // The real services must go before the telling ones are added, because a second instance of a
  // static gives way to the first, as a later test shows.
  for (StaticType key : {StaticType::Music, StaticType::Sounds, StaticType::EventsQueue})
    engine::Scenes::Destroy(ExtensionsBase::Instance(key)->AsObject());
  // Without this sound the Escape key adds no SoundRequest to the list expected below.
  ui->soundEscClick = nullptr;
  ui->object->Add<TellingSounds>();
  ui->object->Add<TellingQueue>();
  Make("ToShop", R"("Image": {}, "Button": {}, "UIButtonSetPage": {"page": "Shop", "sendLastPage": true})");
  Make("Shop", R"("Window": {"pages": ["Shop"], "pageOnClose": "Daily"})");
  Request({Page::Base});
  messages.Clear();

  driver.Click("ToShop");
  // The click itself sends nothing yet; the sound and the request follow within the next 0.2
  // seconds.
  EXPECT_THAT(messages.Texts(), ElementsAre());
  driver.Wait(0.2);
  // Because of sendLastPage the request names Base as the page to return to, and SetPage passes it
  // on.
  EXPECT_THAT(messages.Texts(),
              ElementsAre("SoundRequest 12", "RequestPage Shop, Base, None", "SetPage Shop, Base, None"));
  EXPECT_EQ(ui->LastPage(), Page::Base);
  EXPECT_TRUE(driver.IsActive("Shop"));

  messages.Clear();
  Tap("ToShop");  // on its own page it does nothing
  driver.Press(engine::Key::Escape);
  // The page given by the request wins over pageOnClose: Escape leads to Base and not to Daily.
  // The queue is released only after the new page is set.
  EXPECT_THAT(messages.Texts(), ElementsAre("RequestPage Base", "SetPage Base", "Zoom released, Shop"));
  EXPECT_FALSE(driver.IsActive("Shop"));
}

TEST_F(PagesTest, ARequestWithinARequestIsFinishedFirst) {
  Request({Page::Daily});
  std::vector<std::string> seen;
  auto* listener = ui->object->Add<Listener>();
  listener->hear = [&](Message message, const Params& parameters) {
    seen.push_back(
        engine::Text::Format("{0} {1} on {2}", message, parameters.Get<Page>(), ui->CurrentPage()));
    // Only the request for Shop asks for another page, so the nesting ends after one level.
    if (message == Message::RequestPage && parameters.Get<Page>() == Page::Shop) Request({Page::Settings});
  };
  ui->AddSubscriber(listener);
  Request({Page::Shop});
  // The listener lives on in the UI object, while its function refers to the local seen, so it
  // must stop hearing before the test returns.
  ui->RemoveSubscriber(listener);
  // Settings is requested while Daily is still open, and is set completely before the outer
  // request goes on. Shop therefore comes last and has Settings as its previous page.
  EXPECT_THAT(seen, ElementsAre("RequestPage Shop on Daily", "RequestPage Settings on Daily",
                                "SetPage Settings on Settings", "SetPage Shop on Shop"));
  EXPECT_EQ(ui->CurrentPage(), Page::Shop);
  EXPECT_EQ(ui->LastPage(), Page::Settings);
  EXPECT_EQ(listener->Description(), "[Listener] UI");
}

TEST_F(PagesTest, OtherMessagesSwitchThePage) {
  // The steps build on each other. ApplyWindowCancel leads to Shop because that was the page
  // before GameMode, and OptionCancel to ExitMenu because Settings was opened from there.
  const std::pair<Message, Page> steps[] = {
      {Message::SignIn, Page::Base},           {Message::ToShop, Page::Shop},
      {Message::ToGameMode, Page::GameMode},   {Message::ApplyWindowCancel, Page::Shop},
      {Message::ToEquipment, Page::Equipment}, {Message::OptionOk, Page::Base},
      {Message::ExitMenu, Page::ExitMenu},     {Message::ToSettings, Page::Settings},
      {Message::OptionCancel, Page::ExitMenu}, {Message::ExitMenuReturn, Page::Battle}};
  for (auto [message, page] : steps) {
    messages.Clear();
    ui->Reaction(message, {});
    // Such a message sets the page directly: there is no RequestPage between the message and
    // SetPage.
    EXPECT_THAT(messages.Texts(), ElementsAre(engine::ToText(message), "SetPage " + engine::ToText(page)));
    EXPECT_EQ(ui->CurrentPage(), page);
  }

  // The text travels in a message of its own. Base is not passed as the last page, which stays
  // None, but inside nested parameters of SetPage.
  ui->Reaction(Message::ApplyExitWindow, {"Leave?", Page::Base});
  EXPECT_EQ(messages.Last(Message::ApplyExitWindowData).Get<std::string>(), "Leave?");
  EXPECT_EQ(messages.Last(Message::SetPage).Get<Page>(1), Page::None);
  EXPECT_EQ(messages.Last(Message::SetPage).Get<Params>().Get<Page>(), Page::Base);

  // A panel leads to a warning, and its answer back to the panel. What fades out meanwhile closes late.
  ui->Reaction(Message::ShowPanel, {PanelType::Map});
  ui->Reaction(Message::NoResource, {});
  // Map closes when Warning is already the current panel, so the warning has to stay. The next
  // pair checks the same the other way round.
  ui->Reaction(Message::ClosePanel, {PanelType::Map});
  EXPECT_EQ(ui->CurrentPanel(), PanelType::Warning);
  ui->Reaction(Message::ShowPanel, {PanelType::Map});
  ui->Reaction(Message::ClosePanel, {PanelType::Warning});
  EXPECT_EQ(ui->CurrentPanel(), PanelType::Map);
  ui->Reaction(Message::NoResource, {});
  // A SetPage that comes in from outside clears the panel, but the UI keeps its own page, still
  // ApplyExit.
  ui->Reaction(Message::SetPage, {Page::Shop});
  EXPECT_EQ(ui->CurrentPanel(), PanelType::None);
  EXPECT_EQ(ui->CurrentPage(), Page::ApplyExit);
}

TEST_F(PagesTest, PartsAreSwappedByPagesOrByLevels) {
  // In the initial mode a loaded level brings no parts; they wait for a page.
  ui->Reaction(Message::LevelLoaded, {true});
  EXPECT_THAT(Parts(), ElementsAre());
  Request({Page::Base});
  // Asking for the same page twice must not make a second Hub.
  Request({Page::Base});
  EXPECT_THAT(Parts(), ElementsAre("Hub(Clone)", "Shared(Clone)"));
  Request({Page::Battle});
  // Shared is kept and not made anew, so it moves to the front and the new part is added behind
  // it.
  EXPECT_THAT(Parts(), ElementsAre("Shared(Clone)", "Fight(Clone)"));

  // From here on a change of page leaves the parts alone, and the next loaded level swaps them.
  ui->mode = UIInstantiateMode::SceneLoading;
  Request({Page::Base});
  EXPECT_THAT(Parts(), ElementsAre("Shared(Clone)", "Fight(Clone)"));
  ui->Reaction(Message::LevelLoaded, {"map", false});
  EXPECT_THAT(Parts(), ElementsAre("Shared(Clone)", "Hub(Clone)"));
}

TEST_F(PagesTest, AQueuedPageOpensTwoFrameEndsAfterTheMainPage) {
  // Daily enters the queue before Base is requested, and still has to wait for Base to open and
  // for two frames to pass.
  BehaviourBase::EventsQueue()->AddToQueue(StaticType::UI, Message::RequestPage, false, {Page::Daily});
  Request({Page::Base});
  driver.Frame();
  EXPECT_EQ(ui->CurrentPage(), Page::Base);
  driver.Frame();
  EXPECT_EQ(ui->CurrentPage(), Page::Daily);
}

TEST_F(PagesTest, ASecondCopyOfTheServicesEndsItself) {
  Request({Page::Shop});
  IStatic* pool = ExtensionsBase::Instance(StaticType::Pool);
  // The handle turns false once its object is destroyed, which has to happen within one frame. The
  // page and the pool are compared afterwards to prove that the copy replaced neither.
  Ref<engine::SceneObject> copy =
      Instantiate(engine::Resources::Load<engine::SceneObject>("System/Services"));
  driver.Frame();
  EXPECT_FALSE(copy);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Shop);
  EXPECT_EQ(ExtensionsBase::Instance(StaticType::Pool), pool);
}

TEST_F(PagesTest, EnablersAndPlainButtonsFollowThePage) {
  Make("Hint", R"("PageEnabler": {"pages": ["Shop"]})");
  Make("Go", R"("Image": {}, "Button": {}, "PageButton": {"page": "Shop"})");
  EXPECT_FALSE(driver.IsActive("Hint"));
  // PageButton acts within the click, without the delay that UIButtonSetPage has in ShopAndBack.
  // Hint is switched on by the new page although its object was inactive.
  driver.Click("Go");
  EXPECT_TRUE(driver.IsActive("Hint"));
  Request({Page::Daily});
  EXPECT_FALSE(driver.IsActive("Hint"));
}

TEST_F(PagesTest, ResolutionParametersOfATallScreen) {
  const UTResolutionParams tall({1080, 2400}, {1080, 1920}, ui->canvas);
  // The reference is scaled to the height of the screen: 1080 * 2400 / 1920 = 1350. The difference
  // is what the screen lacks against that, 1080 - 1350 = -270.
  EXPECT_EQ(tall.proportionalWidth, 1350);
  EXPECT_EQ(tall.difference, -270);
  EXPECT_EQ(tall.fitInHeight, 1920);
  EXPECT_EQ(tall.expectedHeight, 1920);
  EXPECT_TRUE(tall.clampedX);
  EXPECT_EQ(tall.difHeight(), 1);
}

TEST_F(PagesTest, PartsHaveOtherPlacesOnAScreenThatLies) {
  auto& screen = client.Of<engine::Screen>();
  auto* part = Make<engine::Rectangle>("Part", R"("Rectangle": {"position": [1, 2], "size": [30, 40]},
      "LyingPlace": {"position": [5, 6], "anchor": [1, 0]}, "LyingEnabler": {"lying": "Wide", "upright": "High"},
      "children": {"Wide": {}, "High": {}})");
  const auto isActive = [&](const char* name) { return part->Find(name)->object->IsActive(); };
  // The third round proves that the upright place is remembered and comes back after the screen
  // has lain.
  for (const bool isLying : {false, true, false}) {
    SCOPED_TRACE(isLying);
    // Swapping only when needed keeps the rounds independent of how the screen starts.
    if (screen.IsLying() != isLying) std::swap(screen.width, screen.height);
    driver.Frame();
    EXPECT_EQ(part->AnchoredPosition(), isLying ? engine::Vector2(5, 6) : engine::Vector2(1, 2));
    EXPECT_EQ(part->AnchorMax(), isLying ? engine::Vector2(1, 0) : engine::Vector2(0.5f, 0.5f));
    // LyingPlace names no size, so the size must survive the turn in both directions.
    EXPECT_EQ(part->SizeDelta(), engine::Vector2(30, 40));
    EXPECT_EQ(isActive("Wide"), isLying);
    EXPECT_EQ(isActive("High"), !isLying);
  }
  // The loop ends upright, so this swap lays the screen down while the part is switched off. The
  // new place must be there as soon as it is switched on, without another frame.
  part->object->SetActive(false);
  std::swap(screen.width, screen.height);
  driver.Frame();
  part->object->SetActive(true);
  EXPECT_EQ(part->AnchoredPosition(), engine::Vector2(5, 6)) << "it was turned in the meantime";
}

TEST_F(PagesTest, TheCanvasRefitsWhenTheScreenChanges) {
  auto& screen = client.Of<engine::Screen>();
  screen.height = 960;
  driver.Frame();
  // At 1080 x 960 the screen lies, so the reference is turned to 1920 x 1080. The smaller ratio
  // counts: 1080 / 1920 = 0.5625 against 960 / 1080 = 0.889.
  EXPECT_FLOAT_EQ(ui->K(), 1080.0f / 1920);

  screen.width = 3840;
  driver.Frame();
  EXPECT_EQ(ui->ReferencedResolution(), (engine::Vector2{1920, 1080}));
  // Now the height is the tighter side. Without keepReferenceInView the width alone decides: 3840
  // / 1920 = 2.
  EXPECT_FLOAT_EQ(ui->K(), 960.0f / 1080);
  ui->monoHelper->keepReferenceInView = false;
  EXPECT_EQ(ui->monoHelper->ScaleFactor(), 2);

  ui->monoHelper->SwitchRef();
  ui->monoHelper->keepsOrientation = ui->monoHelper->keepReferenceInView = true;
  screen.width = 1920;
  driver.Frame();
  // The reference stays upright although the screen lies, and 960 / 1920 = 0.5 is smaller than
  // 1920 / 1080.
  EXPECT_EQ(ui->ReferencedResolution(), (engine::Vector2{1080, 1920}));
  EXPECT_EQ(ui->K(), 0.5f);

  screen.width = 1080, screen.height = 1920, screen.safeArea = {0, 60, 1080, 1800};
  auto* area = Make<engine::Rectangle>("Safe", R"("CanvasMonoHelper": {})");
  EXPECT_EQ(area->SizeDelta(), (engine::Vector2{1080, 2430}));
  EXPECT_EQ(area->AnchoredPosition(), (engine::Vector2{0, 60}));
}

}  // namespace

}  // namespace Morvik
