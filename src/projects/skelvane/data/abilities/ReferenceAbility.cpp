/*
 * Ties an authored ability or item to the player's record of it, to its stats and to its texts.
 * The record tells which grade is owned, the grade holds the stats, and the stats fill the gaps of
 * the translated description. Grades are completed when the definition is read, or on first
 * request if the list is still empty, so lookups by level can rely on at least one entry. The
 * collection at the end finds definitions by id or by kind of spawner.
 */
#include "projects/skelvane/data/abilities/ReferenceAbility.h"

#include <cmath>

#include "core/helpers/DecimalMark.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/data/NearestGrade.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/abilities/ReferenceCollectionContainerAbilities.h"

namespace Morvik {

DataAbilityBase* ReferenceAbility::Record() {
  // A hit is kept for later calls. A miss leaves the link null, so the search runs again next
  // time, as it must while the profile is still loading.
  if (record_) return record_;
  // Not through Data, which warns each time that it finds none.
  IProfileCommon* profile = OptionalServices::Profile();
  DataCollection* records = profile ? profile->DoGetDatas(ReferenceType::Abilities) : nullptr;
  if (records) record_ = As<DataAbilityBase>(records->Find(Id()));
  return record_;
}

Settings* ReferenceAbility::Settings() {
  // Without a record the stats are those of grade 0, so a description can be filled before the
  // profile is there.
  DataAbilityBase* record = Record();
  return GetGrade(record ? record->Grade : 0)->settings;
}

std::string ReferenceAbility::DescriptionFor(int64_t team) {
  // Stats listed for team 0 mean that each side has its own text, found for the survivors under
  // "description", "team", "0".
  return settingsForTeam0.empty() ? Description()
                                  : Filled(GetString({"description", "team", engine::ToText(team)}));
}

std::string ReferenceAbility::Filled(const std::string& textKey) {
  const std::string text = ExtensionMethods::Translate(textKey);
  std::vector<std::string> numbers;
  // The place in settingsForLoc is the number of the gap: the first stat fills {0}. The sign is
  // dropped, so a stat of -15 reads 15, and the words around it must say that it lowers something.
  for (SettingName stat : settingsForLoc)
    numbers.push_back(DecimalMark::In(engine::ToText(std::abs(Settings()->Get(stat)->current))));
  const std::vector<engine::TextArgument> arguments(numbers.begin(), numbers.end());
  // If formatting fails, the translated text is shown with its gaps open.
  return engine::Text::TryFormat(text, arguments).value_or(text);
}

ReferenceAbilityGrades* ReferenceAbility::Grades() {
  if (grades->items.empty()) GenerateGrades();
  return grades;
}

ReferenceAbilityGrade* ReferenceAbility::GetGrade(int64_t grade) {
  return NearestGrade(Grades()->items, grade);
}

void ReferenceAbility::GenerateGrades() {
  constexpr int32_t defaultGradeCount = 4;
  constexpr int64_t secondsPerLevel = 900;
  // Runs four times for an empty list and not at all otherwise, so a second call adds nothing.
  // Each grade gets its own clone of the stats; with a shared object, a change to one grade would
  // show in the others.
  for (int32_t i = grades->items.empty() ? defaultGradeCount : 0; i > 0; i--) {
    auto* grade = New<ReferenceAbilityGrade>();
    grade->SetType(ReferenceType::Grades);
    grade->settings = settings->Clone();
    grades->items.push_back(grade);
  }
  const std::string cards = "resources.cards." + (abilityType == AbilityType::Item ? Id() : "units.");
  int64_t level = 0;
  // Authored grades pass through here too: their ids, levels, waiting times and card prices are
  // replaced by values that follow from their place in the list.
  for (ReferenceAbilityGrade* grade : grades->items) {
    grade->SetId(engine::Text::Format("{0}.grade.{1}", Id(), level));
    grade->level = level;
    // Level 0 has no waiting time, level 1 takes 900 seconds and level 3 takes 2700.
    grade->priceTime =
        New<ReferencePriceTime>(ReferenceType::Resources, "resources.hard", 1, 256, level * secondsPerLevel);
    grade->priceTime->SetId(grade->Id() + ".priceTime");
    grade->Timer()->SetTimeResource("resources.time.blueprint." + Id());
    // Levels 0 to 3 cost 10, 4, 8 and 12 cards. Level 0 has its own amount, as 4 * 0 would make it
    // free.
    grade->priceCards = New<ReferencePriceCard>(ReferenceType::Resources, cards, level == 0 ? 10 : 4 * level);
    grade->priceCards->SetId(grade->Id() + ".priceCards");
    level++;
  }
}

void ReferenceAbility::TagKeys(RecordKeys& keys) {
  if (!keys.IsReading()) {
    auto* list = New<engine::List>();
    list->values.assign(tags.begin(), tags.end());
    return keys.Write("tags", list);
  }
  // Cleared before the lookup, so reading twice doesn't double the tags, and a missing list leaves
  // none.
  tags.clear();
  if (auto* list = As<engine::List>(keys.dictionary->Get<engine::Object>("tags"))) {
    for (const Value& tag : list->values) tags.push_back(tag.Get<std::string>());
  }
}

void ReferenceAbility::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  TagKeys(keys);
  // What follows derives defaults from the values just read; writing must not add them.
  if (!keys.IsReading()) return;
  // This path and the grade ids are built from Id(), so the id has to be in place by now.
  if (icon.empty()) icon = "UI/Icons/Abilities/" + Id() + ".icon";
  grades->SetType(ReferenceType::Grades);
  GenerateGrades();
}

// record_ is not registered here, since Record() finds it again at run time.
void ReferenceAbility::Describe(engine::Type& type) {
  type.Field("logic", &ReferenceAbility::logic);
  type.Field("tags", &ReferenceAbility::tags);
  type.Field("effectId", &ReferenceAbility::effectId);
  type.Field("animationType", &ReferenceAbility::animationType);
  type.Field("soundOnStart", &ReferenceAbility::soundOnStart);
  type.Field("sounds", &ReferenceAbility::sounds);
  type.Field("settingsForLoc", &ReferenceAbility::settingsForLoc);
  type.Field("settingsForTeam0", &ReferenceAbility::settingsForTeam0);
  type.Field("hiddenSettings", &ReferenceAbility::hiddenSettings);
  type.Stored("grades", &ReferenceAbility::grades);
  type.Field("team", &ReferenceAbility::team);
  type.Field("abilityType", &ReferenceAbility::abilityType);
  type.Field("spawnType", &ReferenceAbility::spawnType);
  type.Field("useTime", &ReferenceAbility::useTime);
  type.Field("useType", &ReferenceAbility::useType);
  type.Field("singleInInventory", &ReferenceAbility::singleInInventory);
  type.Field("settings", &ReferenceAbility::settings);
}
ENGINE_TYPE(ReferenceAbility)

bool ReferenceAbilities::TryGetReferenceAbility(std::string_view id, ReferenceAbility*& definition) {
  const auto found = std::ranges::find_if(items, [&](ReferenceAbility* item) { return item->id == id; });
  // The argument is overwritten on a miss too, so a caller can't keep a fallback in it.
  definition = found != items.end() ? found->Get() : nullptr;
  return definition;
}

ReferenceAbility* ReferenceAbilities::GetItemReference(SpawnType spawnType) {
  for (ReferenceAbility* item : items) {
    // Between two items of the same kind, the order of the collection decides. Asking for None
    // gives the first item that has no spawner kind, which need not be null.
    if (item->abilityType == AbilityType::Item && item->spawnType == spawnType) return item;
  }
  return nullptr;
}

ReferenceCollectionContainerBase* ReferenceAbilities::AddContainerScript(engine::SceneObject* object) {
  return object->Add<ReferenceCollectionContainerAbilities>();
}
ENGINE_TYPE(ReferenceAbilities)

}  // namespace Morvik
