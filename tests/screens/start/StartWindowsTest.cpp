/*
 * Walks through the windows a player meets before the game proper: loading, consent, sign-in,
 * account, language and update. Each test places a window, sends the messages that open or feed
 * it, and presses its buttons. The results are read from the page that is current, from the
 * widgets and from stored data such as the consent, the language and the key ring. Messages set
 * the pages going, so a window has to be placed before the message it should react to.
 */
#include "data/values/DataBool.h"
#include "data/values/DataLong.h"
#include "data/values/DataString.h"
#include "engine/outside/secrets/KeyRing.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "engine/ui/widgets/TextInput.h"
#include "tests/screens/CommonWindowsTest.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"

namespace Morvik {
namespace {

using testing::ElementsAre;

// Adds quick access to a button's state and to the stored consent.
class StartWindows : public CommonWindowsTest {
 protected:
  // Means that the button can be pressed, not that it is switched on.
  bool IsOn(std::string_view button) { return driver.Get<engine::Button>(button)->interactable; }
  // Found once and read after each step, so the tests see changes that the windows make to the
  // same data.
  DataBool* consent = ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.privacyPolicy");
};

TEST_F(StartWindows, EachLoadingPageRoundsInItsOwnWay) {
  Place("LoadingScreen");
  Place("BattleLoading");
  // 56.7 percent is cut to 56 on the loading screen and rounded to 57 in the battle bar. Likewise
  // 99.9 gives 99 and 100.
  Send(Message::LevelLoading, {0.567f});
  EXPECT_EQ(driver.Text("Status/Percent"), "56");
  EXPECT_EQ(driver.Text("BattleLoading/Bar/Caption"), "57%");
  Send(Message::LevelLoading, {0.999f});
  EXPECT_EQ(driver.Text("Status/Percent"), "99");
  EXPECT_EQ(driver.Text("BattleLoading/Bar/Caption"), "100%");
}

TEST_F(StartWindows, TipsFollowEachOtherUntilTheBattleIsNearlyLoaded) {
  Place("BattleLoading");
  Send(Message::RequestPage, {Page::Loading});
  Send(Message::ToBattle);
  Send(Message::LevelLoading, {0.4f});
  EXPECT_THAT(driver.Text("BattleLoading/Tip"), testing::EndsWith("."));
  client.Picture("window-battle-loading");
  // Long frames let the waits of 30 and 60 seconds pass in few steps.
  driver.frameTime = 0.5;
  driver.Wait(30);
  EXPECT_GT(messages.Count(Message::GetTip), 1);
  ui->Reaction(Message::LevelLoading, {0.96f});
  messages.Clear();
  driver.Wait(60);
  // At 0.96 the tips must come to an end. One more request is allowed in 60 seconds, while the 30
  // seconds before had to bring more than one.
  EXPECT_LE(messages.Count(Message::GetTip), 1);
}

TEST_F(StartWindows, TheMapPageBeginsAtZeroWithATip) {
  Place("MapLoading");
  // The full progress arrives before the page is opened, so the zero below shows that opening
  // resets the bar.
  Send(Message::LevelLoading, {1.0f});
  Send(Message::RequestPage, {Page::PreLoading});
  EXPECT_EQ(driver.Get<engine::Slider>("Progress")->Value(), 0);
  EXPECT_THAT(driver.Text("MapLoading/Tip"), testing::EndsWith("."));
  Send(Message::LevelLoading, {0.4f});
  client.Picture("window-map-loading");
}

TEST_F(StartWindows, OnlyTheButtonGivesConsent) {
  Place("LoadingScreen");
  Place("PrivacyPolicy");
  // The window was placed without an address, so the link and the text asking for consent are
  // hidden and a greeting stands in their place.
  Send(Message::ProfileLoaded);
  EXPECT_FALSE(driver.IsActive("Policy")) << "without an address";
  EXPECT_FALSE(driver.IsActive("Window/Message")) << "nobody agrees to what he can't read";
  EXPECT_TRUE(driver.IsActive("Window/Greeting"));
  // Leaves the page by Back and then by a request for another page. Neither may store the consent
  // or report it.
  Send(Message::Back, {Page::PrivacyPolicy});
  Send(Message::RequestPage, {Page::PrivacyPolicy});
  Send(Message::RequestPage, {Page::Shop});
  EXPECT_FALSE(consent->Value());
  EXPECT_EQ(messages.Count(Message::PrivatePolicyAgreed), 0);
}

TEST_F(StartWindows, AConsentPageThatStartsOpenTakesTheConsentToo) {
  // The window is visible from the start, without a RequestPage, and Agree must still report the
  // consent exactly once.
  Place("PrivacyPolicy", R"("WindowPrivatePolicy": {"hideOnStart": false}, "Group": {"alpha": 1})");
  Choose("Agree");
  EXPECT_EQ(messages.Count(Message::PrivatePolicyAgreed), 1);
}

TEST_F(StartWindows, PagesOpenThoughTheGameManagerRefusesTheirSteps) {
  // The manager is in the scene before the windows are placed, and the login window must still
  // become fully opaque.
  client.Make(R"({"GameManager": {}})");
  Place("LoadingScreen");
  Place("FastLogin");
  Send(Message::RequestPage, {Page::Login});
  EXPECT_EQ(driver.Alpha("FastLogin/Window"), 1);
}

TEST_F(StartWindows, SigningInNeedsConsent) {
  Place("FastLogin", R"("WindowFastLogin": {"url": "https://example.com/policy"})");
  // Escape closes the page when the second value is false and leaves it open when it is true. The
  // true case comes last, because the rest of the test needs the open page.
  for (bool mustSignIn : {false, true}) {
    Send(Message::RequestPage, {Page::Login, mustSignIn});
    driver.Press(engine::Key::Escape);
    driver.Wait(0.5);
    EXPECT_EQ(ui->CurrentPage() == Page::Login, mustSignIn);
  }
  EXPECT_TRUE(driver.IsActive("Bind"));
  EXPECT_FALSE(driver.IsActive("Android"));
  // Consent switches over at each press, so before a press Guest has the opposite state of the
  // value to come. The round ends with consent given, which the sign-in below needs.
  for (bool given : {true, false, true}) {
    EXPECT_NE(IsOn("Guest"), given);
    Choose("Consent");
    EXPECT_EQ(consent->Value(), given);
  }
  client.Picture("window-fast-login");
  Choose("Consent/Policy");
  EXPECT_THAT(Addresses(), ElementsAre("https://example.com/policy"));
  Choose("Window/Social");
  EXPECT_EQ(messages.Last(Message::AuthLogin).Get<StaticType>(), StaticType::AuthSystemFacebook);
  // Consent is still given, so here Guest is blocked by the sign-in that has begun.
  EXPECT_FALSE(IsOn("Guest"));
}

TEST_F(StartWindows, APasswordIsRememberedInTheKeyRingAndOnlyWhenAsked) {
  auto* login = ExtensionsBase::GetData<DataString>(ReferenceType::Strings, "strings.login");
  login->Set(std::string("Player"));
  Place("Login");
  Send(Message::RequestPage, {Page::Login});
  auto* password = driver.Get<engine::TextInput>("Window/Password");
  // Two characters are too few and three are enough.
  password->SetText("ab");
  EXPECT_FALSE(IsOn("Enter"));
  password->SetText("abc");
  EXPECT_TRUE(IsOn("Enter"));
  client.Picture("window-login");
  // The password is in the key ring before Enter is pressed.
  EXPECT_EQ(client.Of<engine::KeyRing>().Read("Password"), "abc");

  // Remember was on, so this press turns it off: the next password isn't stored, and the field is
  // empty when the page opens again.
  Choose("Remember");
  password->SetText("forgotten");
  Choose("Enter");
  EXPECT_EQ(ui->CurrentPage(), Page::Base);
  Send(Message::RequestPage, {Page::Login});
  EXPECT_EQ(password->Text(), "");
  EXPECT_NE(client.Of<engine::KeyRing>().Read("Password"), "forgotten");

  driver.Get<engine::TextInput>("Window/Name")->SetText("Anna");
  // Turns Remember on again. Together with the name entered above, this makes the next request for
  // Login pass straight to Base.
  Choose("Remember");
  Send(Message::RequestPage, {Page::Shop});
  Send(Message::RequestPage, {Page::Login});
  EXPECT_EQ(ui->CurrentPage(), Page::Base) << "who has chosen a name goes straight on";
}

TEST_F(StartWindows, TheAccountHeaderFollowsTheCredits) {
  Place("AccountInfo");
  client.Picture("window-account");
  // The data is changed directly, with no message from the test, so the header must be listening
  // to it.
  ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.credits")->Set(75);
  EXPECT_EQ(driver.Text("Credits/Amount"), "75");
}

TEST_F(StartWindows, TheCarouselTurnsBothWays) {
  Place("LanguageSwitcher");
  const auto* chosen = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.language");
  EXPECT_EQ(chosen->Value(), 0) << "Whoever only looks keeps the language of his device";
  // Measured before the first turn, as the place where the chosen language has to come to rest.
  const float middle = driver.Position("View").x;
  // With two languages both ends are crossed: Previous goes from 0 round to 1, Next from 1 back to
  // 0, and Next again to 1.
  for (auto [button, language] : {std::pair{"Previous", 1}, {"Next", 0}, {"Next", 1}}) {
    Choose(button);
    EXPECT_EQ(BehaviourBase::Localizator()->CurrentLanguage(),
              language ? DeviceLanguage::Russian : DeviceLanguage::English);
    EXPECT_NEAR(driver.Find("View/Languages")->transform->Child(language)->Position().x, middle, 1);
  }
  // The choice is stored as the value of the DeviceLanguage, not as a position in the carousel.
  EXPECT_EQ(chosen->Value(), static_cast<int64_t>(DeviceLanguage::Russian));
  client.Picture("window-language-switcher");
}

TEST_F(StartWindows, TheUpdateOpensTheStoreOfThePlatform) {
  Place(
      "NewUpdate",
      R"("WindowNewUpdate": {"playGoogleUrl": "https://example.com/a", "iTunesUrl": "https://example.com/b"})");
  Send(Message::RequestPage, {Page::NewUpdate});
  client.Picture("window-update");
  Choose("Store");
  // The window stays open while the platform changes, so the address must be picked at the press.
  // The first press gives iTunesUrl, the second playGoogleUrl.
  client.Of<engine::Device>().platform = engine::Platform::Android;
  Choose("Store");
  EXPECT_THAT(Addresses(), ElementsAre("https://example.com/b", "https://example.com/a"));
}

}  // namespace
}  // namespace Morvik
