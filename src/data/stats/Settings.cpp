/*
 * Holds stats in a list and answers them by name through two shortcuts: an index built on demand,
 * and two slots for the first stats read. All three refer to the same value objects, so a change
 * made through Get shows in the list, until Assign puts another object into a slot. Whatever
 * replaces the list or its values must drop the index and the slots, or Get would go on answering
 * old ones. The combinations work through Get and Set and leave out stats that this set lacks.
 */
#include "data/stats/Settings.h"

#include <cmath>

#include "engine/objects/Log.h"
#include "engine/objects/Type.h"

namespace Morvik {

Settings::Settings(const std::vector<Value>& records) : Settings() {
  for (const Value& record : records) {
    engine::Log::Info(record.TypeName());
    // Records that aren't dictionaries are skipped.
    if (auto* stored = As<engine::Dictionary>(record.Get<engine::Object>()))
      list.push_back(New<Setting>(stored));
  }
}

engine::Map<SettingName, Ref<Setting>>& Settings::Dictionary() {
  if (!dictionary_) {
    dictionary_.emplace();
    for (Setting* stat : list) {
      // Keeps the first of two stats with the same name.
      if (!dictionary_->contains(stat->settingName)) dictionary_->set(stat->settingName, stat);
    }
  }
  return *dictionary_;
}

Clamper* Settings::LookUp(SettingName name) {
  const Ref<Setting>* stat = Dictionary().find(name);
  if (!stat) return Clamper::Zero();
  // Picks the second slot once the first is taken. If HP, Speed and Damage are read in turn, the
  // first two fill the slots and Damage goes through the index each time.
  Slot& slot = slots_[slots_[0].value ? 1 : 0];
  if (!slot.value && name != SettingName::None) slot = {name, (*stat)->value};
  return (*stat)->value;
}

void Settings::Set(SettingName name, Clamper* value) {
  // Copies the numbers into the existing object, so pointers that callers got from Get stay valid.
  if (const Ref<Setting>* stat = Dictionary().find(name)) return (*stat)->value->Set(*value);
  // The index is built before the list grows, and the new stat is then entered in both.
  list.push_back(Dictionary().set(name, New<Setting>(name, value)));
  ForgetView();
}

void Settings::Assign(SettingName name, Clamper* value) {
  for (Slot& slot : slots_) {
    // Only the slot takes the new object; Set below copies its numbers into the one in the list.
    // From then on these are two objects.
    if (slot.value && slot.name == name) slot.value = value;
  }
  Set(name, value);
}

void Settings::Remove(SettingName name) {
  const Ref<Setting>* stat = Dictionary().find(name);
  if (!stat) return;
  // The list goes first, because stat points into the index and is lost once its entry is erased.
  std::erase(list, *stat);
  Dictionary().erase(name);
  ForgetView();
  for (Slot& slot : slots_) {
    // Otherwise Get would still find the removed stat here.
    if (slot.name == name) slot = {};
  }
}

// Combinations

template <class Function>
void Settings::Combine(Settings& other, Function change) {
  for (Setting* stat : other.list) {
    // For a missing stat, Get would answer a temporary zero and Set would then add it to this set.
    if (!Contains(stat->settingName)) continue;
    Clamper* own = Get(stat->settingName);
    change(*own, *stat->value);
    Set(stat->settingName, own);  // after Assign, what Get answers isn't the value in the list
  }
}

void Settings::Addition(Settings* other) { *this += *other; }

Settings& Settings::operator+=(Settings& other) {
  Combine(other, [](Clamper& own, Clamper& value) { own += value; });
  return *this;
}

Settings& Settings::operator-=(Settings& other) {
  Combine(other, [](Clamper& own, Clamper& value) { own -= value; });
  return *this;
}

void Settings::Multyply(Settings* other) {
  Combine(*other, [](Clamper& own, Clamper& value) { own *= value.current; });
}

void Settings::AdditionByPercent(Settings* delta) {
  Combine(*delta, [](Clamper& own, Clamper& value) { own.AdditionByPercent(value); });
}

void Settings::Replace(Settings* other) {
  Combine(*other, [](Clamper& own, Clamper& value) { own.Set(value); });
}

void Settings::Koef(Settings* other) {
  for (Setting* stat : list) {
    if (!other->Contains(stat->settingName)) continue;
    Clamper& own = *stat->value;
    // With 20 of 100 here and the other stat filled to a quarter, 25 is added and the current
    // value becomes 45.
    own.current += own.max * other->Get(stat->settingName)->Percent();
    if (own.Peaked()) own.Refresh();
    if (own.Minimum()) own.Reset();
    // A cage keeps whole numbers only: 3.7 becomes 3.
    if (stat->settingName == SettingName::Cage) own.current = std::trunc(own.current);
  }
}

Settings& Settings::operator*=(float factor) {
  for (Setting* stat : list) *stat->value *= factor;
  return *this;
}

Settings& Settings::operator/=(float factor) {
  for (Setting* stat : list) *stat->value /= factor;
  return *this;
}

void Settings::Contact(Settings* other) {
  for (Setting* stat : other->list) {
    // Stats already here keep their values. As Set stores the given object for a new name, a later
    // change to it shows in both sets.
    if (!Contains(stat->settingName)) Set(stat->settingName, stat->value);
  }
}

// As a collection

void Settings::ForgetIndex() {
  // The index is rebuilt from the list at the next lookup, and the slots fill again as stats are
  // read.
  dictionary_.reset();
  slots_ = {};
}

void Settings::Save(const References& records) {
  list = Typed<Setting>(records);
  ForgetView();
  ForgetIndex();
}

void Settings::Deserealize(engine::Dictionary* dictionary) {
  ReferenceCollection::Deserealize(dictionary);
  ForgetIndex();  // stats that have read have new values
}

Settings* Settings::Clone() {
  auto* clone = New<Settings>();
  // Set keeps the object it is given for a new stat, so without this copy both sets would share
  // values.
  for (Setting* stat : list) clone->Set(stat->settingName, stat->value->Clone());
  return clone;
}

std::string Settings::ToString() {
  std::string text;
  for (Setting* stat : list)
    text += engine::ToText(stat->settingName) + ": " + stat->value->ToString() + "\n";
  return text;
}

void Settings::Describe(engine::Type& type) { type.Field("list", &Settings::list); }
ENGINE_TYPE(Settings)

}  // namespace Morvik
