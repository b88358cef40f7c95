#pragma once

#include <array>
#include <vector>

#include "data/references/ReferenceCollection.h"
#include "data/stats/Setting.h"

namespace Morvik {

// The stats of a unit, a weapon, an ability or a bonus. Of two with the same name the first counts.
class Settings : public ReferenceCollection {
 public:
  std::vector<Ref<Setting>> list;

  Settings() { type = ReferenceType::Settings; }
  // From stored stats without a collection around them.
  explicit Settings(const std::vector<Value>& records);

  std::vector<Ref<Setting>>& List() { return list; }
  int32_t Count() const { return static_cast<int32_t>(list.size()); }
  // By name; built from the list when it is first needed.
  engine::Map<SettingName, Ref<Setting>>& Dictionary();
  bool Contains(SettingName name) { return Dictionary().contains(name); }

  // The stat itself: what is changed in it is changed in the set. For a missing one a new zero, kept nowhere.
  Clamper* Get(SettingName name) {
    for (const Slot& slot : slots_) {
      if (slot.name == name && slot.value) return slot.value;
    }
    return LookUp(name);
  }
  Clamper* operator[](SettingName name) { return Get(name); }
  // A stat that is there takes the three numbers; a new one holds that very value.
  void Set(SettingName name, Clamper* value);
  // The same; but if it is one of the first two stats that were read, Get answers that very value from now
  // on.
  void Assign(SettingName name, Clamper* value);
  void Remove(SettingName name);

  // All of these change this set, and only the stats that both have.
  void Addition(Settings* other);
  Settings& operator+=(Settings& other);
  Settings& operator-=(Settings& other);
  // By the current values of the other.
  void Multyply(Settings* other);
  void AdditionByPercent(Settings* delta);
  // Takes the three numbers.
  void Replace(Settings* other);
  // Adds that share of the maximum to which the other's stat is filled.
  void Koef(Settings* other);

  void Multyply(float factor) { *this *= factor; }
  Settings& operator*=(float factor);
  Settings& operator/=(float factor);
  // Gets the stats that only the other has, and shares their values with it.
  void Contact(Settings* other);

  References& Items() override { return Convert(list); }
  void Save(const References& records) override;
  IReference* CreateItem(engine::Dictionary* dictionary) override { return New<Setting>(dictionary); }
  void Deserealize(engine::Dictionary* dictionary) override;
  // With values of its own.
  Settings* Clone() override;
  // A line for each stat: "HP: 5 | 10".
  std::string ToString() override;

  static void Describe(engine::Type& type);

 private:
  // The first two stats that were found are answered without a lookup: some are read in every step.
  struct Slot {
    SettingName name = SettingName::None;
    Ref<Clamper> value;
  };

  Clamper* LookUp(SettingName name);
  // Calls the function with this set's value and the other's, for each stat that both have.
  template <class Function>
  void Combine(Settings& other, Function change);
  void ForgetIndex();

  std::array<Slot, 2> slots_;
  std::optional<engine::Map<SettingName, Ref<Setting>>> dictionary_;
};

}  // namespace Morvik
