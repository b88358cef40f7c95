/*
 * Builds rows for stats, units and abilities from their templates and checks the translated texts,
 * the pictures and the place in the list. A row gets its values in one parameter list on creation;
 * where an index leads that list, it decides the offset. The fixture supplies the unit picture and
 * the description texts that the tests look up.
 */
#include "core/helpers/ExtensionMethods.h"
#include "data/stats/Setting.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "screens/pieces/ItemSetting.h"
#include "screens/pieces/ItemSettingView.h"
#include "screens/pieces/ItemUnit.h"
#include "tests/ui/UiTest.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"

namespace Morvik {
namespace {

class ValueRows : public UiTest {
 protected:
  ValueRows()
      : UiTest({.files = {{"Textures/Units/sprites.json", R"({"Cow": "🐄"})"}, {"Texts/Rows.texts", R"({
          "settings.chance.description": {"EN": "Chance {0}"},
          "settings.chance.description.dash": {"EN": "Dashes with {0}"},
          "settings.damage.description": {"EN": "Deals {0}"},
          "settings.stage.description.dash.2": {"EN": "Stage {0} of 3"}})"}}}) {}

  template <class T>
  T* Row(UIItemType type, const Params& parameters) {
    return ExtensionMethods::Create<T>(type, ui->transform, parameters);
  }
};

TEST_F(ValueRows, StatsStackDownwards) {
  // The stored 10 becomes 36 km/h by a factor of 3.6. In the second row the key is translated, but
  // the value iHP stays as typed.
  auto* stat = Row<ItemSetting>(UIItemType::ItemSetting, {0, SettingName::Speed, New<Clamper>(10.0f)});
  auto* free = Row<ItemSetting>(UIItemType::ItemSetting, {2, "iWeight", "iHP"});
  EXPECT_EQ(stat->key->Text() + ": " + stat->value->Text(), "Speed: 36 km/h");
  EXPECT_EQ(free->key->Text() + ": " + free->value->Text(), "Weight: iHP");
  EXPECT_EQ(stat->rectTransform->AnchoredPosition().y, 0);
  EXPECT_EQ(free->rectTransform->AnchoredPosition().y, -2 * free->Height());
}

TEST_F(ValueRows, AStatSpeaksTheLanguageOfThePlayer) {
  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);
  // 7 times 3.6 is 25.2, written with the decimal comma of the language that was set before the
  // row is made.
  auto* stat = Row<ItemSetting>(UIItemType::ItemSetting, {0, SettingName::Speed, New<Clamper>(7.0f)});
  EXPECT_EQ(stat->key->Text() + ": " + stat->value->Text(), "Скорость: 25,2 км/ч");
}

TEST_F(ValueRows, ARowTakesItsPlaceInAHiddenWindowToo) {
  engine::SceneObject* hidden = Make("Hidden", R"("active": false, "Rectangle": {})");
  auto* row =
      ExtensionMethods::Create<ItemSetting>(UIItemType::ItemSetting, hidden->transform, {3, "iWeight", "1"});
  hidden->SetActive(true);
  EXPECT_EQ(row->rectTransform->AnchoredPosition().y, -3 * row->Height());
}

TEST_F(ValueRows, UnitsLineUpAndLoseAPictureThatIsMissing) {
  auto* unit = Row<ItemUnit>(UIItemType::ItemUnit, {2, "iHP", "Cow"});
  EXPECT_EQ(unit->rectTransform->AnchoredPosition().x, 2 * (unit->Width() + 12));
  EXPECT_EQ(unit->title->Text(), "Health");
  EXPECT_TRUE(unit->icon->Sprite());
  // The same unit is filled again; a name without a picture has to clear the cow, not keep it.
  unit->Init(0, "", "Nobody");
  EXPECT_FALSE(unit->icon->Sprite());
}

TEST_F(ValueRows, AnAbilityDescribesItsStats) {
  using enum SettingName;
  const Ref<Setting> plain = New<Setting>(Chance, New<Clamper>(0.0f, 5.0f, 10.0f));
  plain->name = "iRadius";
  auto* row = Row<ItemSettingView>(UIItemType::ItemSetting, {plain});
  ASSERT_TRUE(row) << "the class that is asked for chooses the template";
  EXPECT_EQ(row->textName->Text() + ": " + row->textAmount->Text(), "Radius: 5 | 10");

  row->byDescription = true;
  const Ref<ReferenceAbility> dash = New<ReferenceAbility>();
  dash->id = "Dash";
  // Each case gives the name, minimum, current value, whether the ability lists the stat, and the
  // text; the maximum is 100. A listed stat uses the key with the ability's id in lower case, and
  // Stage adds its value 2 to that key. Damage prints minimum to maximum, 20-100, and leaves out
  // the current 30.
  const std::tuple<SettingName, float, float, bool, const char*> cases[] = {
      {Chance, 0, 30, true, "Dashes with 30%"}, {Chance, 10, 30, true, "Dashes with 30"},
      {Chance, 10, 30, false, "Chance 30%"},    {Chance, 100, 100, false, "Chance 100"},
      {Damage, 20, 30, false, "Deals 20-100"},  {Stage, 1, 2, true, "Stage 2 of 3"}};
  for (auto [name, min, current, isListed, text] : cases) {
    // HP takes the place of a stat that is not listed, so the list is not empty but has no match.
    dash->settingsForLoc = {isListed ? name : HP};
    row->Initialize({New<Setting>(name, New<Clamper>(min, current, 100.0f)), dash});
    EXPECT_EQ(row->textName->Text(), text);
    EXPECT_EQ(row->textAmount->Text(), "");
  }
}

}  // namespace
}  // namespace Morvik
