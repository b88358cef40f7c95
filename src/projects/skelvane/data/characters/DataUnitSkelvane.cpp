/*
 * Holds the state of one character between matches: level, abilities, slots, energy and
 * professions. A new record is filled by SetDefaults, a saved one by Keys, which ends in
 * CompleteReading; both finish by adding missing abilities and slots. Stats and grades come from
 * the authored character, chosen by Level. Energy is not part of the saved keys: it is worked out
 * from the rest timer of the authored character. Changes are announced with Send, or with
 * MarkForSaving where just the collection should hear of them.
 */
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "economy/prices/Reports.h"
#include "engine/maths/Maths.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"

namespace Morvik {

namespace {

// Bits 0 to 9 of the mask stand for the professions 1 to 10. The mask is an int32_t, which limits
// how far this can grow.
constexpr int32_t professionCount = 10;

}  // namespace

void DataUnitSkelvane::SetAmountValue(double value) { Level = engine::Maths::ToInt64(value); }

ReferenceUnitGradeSkelvane* DataUnitSkelvane::GetGrade(int64_t level) {
  ReferenceUnitSkelvane* character = Reference();
  return character ? character->GetGrade(level) : nullptr;
}

// Level is an index: with 5 grades the last is 4, and anything from there on counts as the
// maximum.
bool DataUnitSkelvane::MaxLevel() { return Level >= std::ssize(Reference()->grades->items) - 1; }

Settings* DataUnitSkelvane::Settings() {
  ReferenceUnitGradeSkelvane* grade = CurrentGrade();
  return grade ? grade->Settings() : nullptr;
}

void DataUnitSkelvane::SetSkinActive(bool value) {
  skinActive_ = value;
  MarkForSaving();
}

void DataUnitSkelvane::IncrementBiographyCount() {
  // With 5 chapters, 4 becomes 5 and 5 stays 5.
  BiographyCount = std::min(BiographyCount + 1, Reference()->biographyCount);
  Send();
}

// For changes of which the record's own listeners aren't told.
void DataUnitSkelvane::MarkForSaving() {
  // A record that is in no collection has nothing to mark.
  if (Morvik::DataCollection* characters = DataCollection()) characters->Send();
}

// Abilities and slots

DataAbilityBindingBase* DataUnitSkelvane::GetAbilityBinding(std::string_view abilityID) {
  return Abilities->GetAbilityBB(abilityID);
}

bool DataUnitSkelvane::IsSuspended(ReferenceAbility* ability) {
  DataAbilityBindingBase* binding = GetBindingByRefId(ability->Id());
  return binding && binding->IsSuspended(this);
}

void DataUnitSkelvane::InitAbilities() {
  // A single existing binding is enough to stop here, so bindings that were read from a save
  // aren't replaced.
  if (!Abilities->Items().empty()) return;
  Abilities = New<DataAbilitiesBindingsBase>();
  Abilities->SetReference(Reference()->abilities);
  for (ReferenceAbilityBinding* binding : Reference()->abilities->items) Abilities->Add(binding->Id());
}

void DataUnitSkelvane::InitInventory() {
  // Set before the early return: reading creates a new Inventory, which needs its character even
  // when no slot is missing, or its changes wouldn't reach his collection.
  Inventory->character = this;
  auto* slots = ExtensionsBase::GetRefs<Morvik::ReferenceCollection>(ReferenceType::Slots);
  // Only the number of slots is compared. An equal number means that there is nothing to add.
  if (!slots || slots->Items().size() == Inventory->Items().size()) return;
  Inventory->SetReference(slots);
  Inventory->Init();
}

// Energy

Clamper* DataUnitSkelvane::Rest() {
  const ReferencePriceTime* timer = Reference()->restPrice;
  const double left = timer->Left();
  // Energy is the part of the rest time that has passed: with 900 of 3600 seconds left it is 0.75,
  // and with none left it is 1. The same Clamper is returned each time, so a kept pointer shows
  // the value of the latest call.
  rest_->Set(left > 0 ? 1 - static_cast<float>(left / static_cast<double>(timer->Seconds())) : 1);
  return rest_;
}

void DataUnitSkelvane::IncrementRest(float) {
  Reference()->restPrice->Requirement()->UpdateByPercent(1);
  Send();
}

void DataUnitSkelvane::SetTimeRest(double) { Reference()->restPrice->Requirement()->Set(0); }

void DataUnitSkelvane::BuyRest(IPayer* payer, const engine::Event<bool>& callback, PriceBase price) {
  if (price == PriceBase::ADS) {
    // The price calls back when the advert has ended, and also when there is none to show.
    const auto onEnded = [this, callback](bool watched) {
      AfterPayRest(callback, watched);
      // The backend hears of the refill only if the advert was watched to its end.
      if (watched) Reports::RunScript("RestoreEnergy", {{"CharacterId", ReferenceId()}, {"ADS", true}});
    };
    // The result comes later through onEnded, which holds its own copy of the callback because
    // this method has returned by then.
    Reference()->restADSPrice->Pay(payer, {this, onEnded}, 1);
    return;
  }
  const bool paid = Reference()->restPrice->Pay(payer, {}, 1);
  callback(paid);
  if (!paid) return;
  IncrementRest(1);
  Reports::RunScript("RestoreEnergy", {{"CharacterId", ReferenceId()}});
}

void DataUnitSkelvane::AfterPayRest(const engine::Event<bool>& callback, bool result) {
  // The energy is filled before the callback runs, so a listener that asks for it gets the new
  // value.
  if (result) IncrementRest(1);
  callback(result);
  Send();
}

// Professions

void DataUnitSkelvane::PickProfession() {
  std::vector<int32_t> unlocked;
  for (int32_t bit = 0; bit < professionCount; bit++) {
    // The mask 0b101 gives the professions 1 and 3.
    if (unlockedProfessions_ & (1 << bit)) unlocked.push_back(bit + 1);
  }
  // With nothing unlocked, the current profession stays as it was.
  if (unlocked.empty()) return;
  currentProfession_ = ExtensionMethods::GetAtRandom(std::as_const(unlocked));
  DebugTools::Log(DebugSubject::DEV2, "{0} profession picked: {1}", ReferenceId(), currentProfession_);
}

void DataUnitSkelvane::UnlockProfession(int32_t bit) {
  // A bit outside 0 to 9, or one already set, changes nothing and sends nothing.
  if (bit < 0 || bit >= professionCount || (unlockedProfessions_ & (1 << bit))) return;
  unlockedProfessions_ |= 1 << bit;
  DebugTools::Log(DebugSubject::DEV2, "{0} profession unlocked: {1}", ReferenceId(), bit);
  Send();
}

// A new record, and the saved form

void DataUnitSkelvane::SetDefaults() {
  DataSelectableObject::SetDefaults();
  InitAbilities();
  // A default character is owned from the start, at his first grade; the others begin as not
  // owned.
  Level = Reference()->isDefault ? 0 : -1;
  InitInventory();
}

void DataUnitSkelvane::Keys(RecordKeys& keys) {
  DataSelectableObject::Keys(keys);
  // A character that the game no longer has: its collection drops the record.
  if (!Reference()) return;
  keys("level", Level);
  keys("levelUpProcess", LevelUpProcess);
  keys("speedUpCount", SpeedUpCount);
  if (keys.IsReading()) {
    // Fresh collections, so nothing from an earlier state mixes with what is read. They must exist
    // before StandUnder is called on them.
    Abilities = New<DataAbilitiesBindingsBase>();
    Abilities->SetReference(Reference()->abilities);
    Inventory = New<DataInventorySlots>();
  }
  Abilities->StandUnder("abilities", keys);
  // Derived from Level, yet saved under its own key. On reading, the saved flag can overrule a
  // level of -1; CompleteReading then raises it to 0.
  bool bought = Bought();
  keys("bought", bought);
  ProfessionKeys(keys);
  Inventory->StandUnder("inventory", keys);
  keys("biography", BiographyCount);
  keys("skin.active", skinActive_);
  if (keys.IsReading()) CompleteReading(bought);
}

void DataUnitSkelvane::ProfessionKeys(RecordKeys& keys) {
  for (int32_t bit = 0; bit < professionCount; bit++) {
    bool isUnlocked = unlockedProfessions_ & (1 << bit);
    keys("profession." + std::to_string(bit + 1), isUnlocked);
    // Reading can add bits but doesn't clear them. On writing, this sets a bit that is already
    // set.
    if (isUnlocked) unlockedProfessions_ |= 1 << bit;
  }
}

void DataUnitSkelvane::CompleteReading(bool bought) {
  ReferenceUnitSkelvane* character = Reference();
  Level = std::clamp<int64_t>(Level, INT32_MIN, std::ssize(character->grades->items));
  if (Level < 0 && (bought || character->isDefault || character->bought)) Level = 0;
  // Follows the correction of Level, on which Bought() depends, so a character who has just become
  // owned gets his first chapter too.
  if (Bought() && BiographyCount == 0) BiographyCount = 1;
  // A default count of 3 gives (1 << 3) - 1 = 7, the professions 1 to 3. A count of 0 leaves the
  // mask empty.
  if (unlockedProfessions_ == 0)
    unlockedProfessions_ = (1 << std::clamp(character->defaultProfessionCount, 0, professionCount)) - 1;
  // Needs the finished mask. The choice isn't saved, so each reading draws anew.
  PickProfession();
  InitAbilities();
  InitInventory();
}

}  // namespace Morvik
