/*
 * Checks which language a text is shown in, how texts are read and written, and how labels,
 * descriptions and tips use them. The fixture adds a small text file whose keys lack different
 * languages, so that the fallbacks can be seen. The language comes from a saved number once a
 * profile message arrives, or from a direct call that also updates that number. Labels are made
 * from JSON and then compared before and after such a change.
 */
#include <gmock/gmock.h>

#include <set>
#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "data/values/DataLong.h"
#include "engine/files/Json.h"
#include "tests/ui/UiTest.h"
#include "ui/texts/Localization.h"
#include "ui/tips/ITipEntity.h"

namespace Morvik {

namespace {

using Language = DeviceLanguage;

class TextsTest : public UiTest {
 protected:
  TextsTest()
      : UiTest({.files = {{"Texts/A.texts",
                           R"({"On": {"RU": "Да"}, "play": {"EN": "Play", "RU": "Играть", "FR": "Jouer"},
                                                "hint.1": {"EN": "Hint"}, "only": {"RU": "Только"}})"}}}) {}

  static std::string Translate(const std::string& key) { return ExtensionMethods::Translate(key); }

  // Members are initialized in the order of their declaration: the services exist once the base is
  // built, and saved needs texts, so the two cannot change places.
  Localization* texts = As<Localization>(ExtensionsBase::Instance(StaticType::Localization));
  DataLong* saved = texts->dataLanguage.GetData<DataLong>();
};

TEST_F(TextsTest, FollowTheSavedAndTheChosenLanguage) {
  // The saved number stands for a language: 30 gives Russian here, and choosing English below
  // stores 10. It takes effect when the profile message arrives.
  saved->Set(int64_t{30});
  ui->Reaction(Message::ProfileLoaded, {});
  EXPECT_EQ(Translate("play"), "Играть");
  Make(
      "Labels",
      R"("Localizator": {"labels": [["play", "Once"]]}, "LocalizatorRichText": {"labels": [["play", "Always"]]},
      "children": {"Once": {"Label": {}}, "Always": {"RichLabel": {}}})");

  texts->SetSystemLanguage(Language::English);
  EXPECT_EQ(driver.Text("Always"), "Play");
  // Localizator writes its labels once, so this one stays Russian, while LocalizatorRichText
  // follows each change of language.
  EXPECT_EQ(driver.Text("Once"), "Играть");
  EXPECT_EQ(saved->Value(), 10);
  EXPECT_EQ(messages.Count(Message::TranslateAll), 1);

  texts->SetSystemLanguage(Language::French);
  // French falls back to English even though the file has a French text for this key. A key
  // without an entry of its own is found through its numbered one, hint.1. If there is no English
  // text either, the key itself comes back, not the Russian text.
  EXPECT_EQ(Translate("play"), "Play");
  EXPECT_EQ(Translate("hint"), "Hint");
  EXPECT_EQ(Translate("only"), "only");
}

TEST_F(TextsTest, TheLoadingScreenSpeaksTheSavedLanguageToo) {
  saved->Set(int64_t{30});
  Make("Screen",
       R"("LocalizatorRichText": {"labels": [["play", "Hint"]]}, "children": {"Hint": {"RichLabel": {}}})");
  // Saving the number alone changes nothing yet; the label turns Russian with the message about
  // the local profile.
  EXPECT_EQ(driver.Text("Hint"), "Play");
  ui->Reaction(Message::ProfileLocalLoaded, {});
  EXPECT_EQ(driver.Text("Hint"), "Играть");
}

TEST_F(TextsTest, AProjectReplacesSingleCommonTextsWhateverItsFileIsCalled) {
  EXPECT_EQ(Translate("On"), "On");
  texts->SetSystemLanguage(Language::Russian);
  EXPECT_EQ(Translate("On"), "Да");
  // The added file replaces On but says nothing about Off, which must still come from the common
  // texts.
  EXPECT_EQ(Translate("Off"), "Выкл");
}

TEST_F(TextsTest, GoToTheFileAndBackWithoutDrafts) {
  texts->Deserealize(
      engine::Json::Read(R"({"new": {"ES-LATAM": "Hola", "polish": "todo", "DE": "ToDo", "EN": null}})")
          .value.Get<Dictionary>());
  EXPECT_EQ(engine::Json::Write(texts->Serialize()->Get<Dictionary>("new"), engine::Json::Compact),
            R"({"ES-LATAM":"Hola","polish":"todo","EN":""})");
  texts->Save();

  LocalizedItem* item = texts->LocalizedItems()["new"];
  // Catalan has no text of its own and gets the one for ES-LATAM, so this line changes "Hola".
  item->GetValue(Language::Catalan)->value = "Adiós";
  item->values.push_back(New<TranslatedValue>(Language::Polish, "again"));
  engine::ExpectedError error("Item again lang polish has double translation!");
  // The second Polish text makes this Save fail with the message above. The file keeps what the
  // first Save wrote, so Load brings back "Hola" and drops "Adiós".
  texts->Save();
  texts->Load();
  EXPECT_EQ(item->GetValue(Language::Catalan)->value, "Hola");
}

TEST_F(TextsTest, TwoLabelsOnOneTextAreReported) {
  engine::ExpectedError error("Label Words is already localized!!! on object Labels");
  Make(
      "Labels",
      R"("LocalizatorRichText": {"labels": [["On", "Words"], ["Off", "Words"]]}, "children": {"Words": {"Label": {}}})");
  // The second entry is reported but still applied, so its text wins.
  EXPECT_EQ(driver.Text("Words"), "Off");
}

TEST_F(TextsTest, ADescriptionIsWrittenInAnyLanguageAndStaysAfterTheLastPress) {
  texts->SetSystemLanguage(Language::Norwegian);
  Make(
      "Help",
      R"("Image": {}, "Button": {}, "Descriptor": {"descriptionKey": "play", "descriptorRect": "Note", "textDescriptor": "Note", "buttonShowDescriptor": "."},
      "children": {"Note": {"Label": {}}})");
  EXPECT_FALSE(driver.IsActive("Note"));
  // The second press comes after 1.5 seconds and starts the time anew: the note is still there 3
  // seconds after the first press, and gone 2.1 seconds after the last.
  for (int press = 0; press < 2; press++) {
    Tap("Help");
    driver.Wait(1.5);
    EXPECT_TRUE(driver.IsActive("Note"));
  }
  // There is no Norwegian text, so the English one is used.
  EXPECT_EQ(driver.Text("Note"), "Play");
  driver.Wait(0.6);
  EXPECT_FALSE(driver.IsActive("Note"));
}

TEST_F(TextsTest, TipsComeOnRequest) {
  std::set<std::string> titles;
  // Thirty requests make it very unlikely that one random tip comes each time.
  for (int i = 0; i < 30; i++) {
    ui->Reaction(Message::GetTip, {});
    titles.insert(messages.Last(Message::SendTip).Get<ITipEntity>()->Title());
  }
  EXPECT_GT(titles.size(), 1u);
  // Translate gives back an unknown key unchanged, so a different result proves that the title has
  // a text.
  for (const std::string& title : titles) EXPECT_NE(Translate(title), title);
}

}  // namespace

}  // namespace Morvik
