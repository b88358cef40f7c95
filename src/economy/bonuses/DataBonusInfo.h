#pragma once

#include <string>

#include "data/references/ReferenceType.h"
#include "engine/objects/Event.h"
#include "engine/objects/Object.h"

namespace engine {
class Type;
}

namespace Morvik {

class Data;
enum class SettingName : int32_t;

// Names a record of the player that gives a bonus.
class DataBonusInfo : public engine::Object {
 public:
  std::string id = "permanentBonuses.trackEarning";
  ReferenceType type = ReferenceType::PermatentBonuses;
  // The record has changed; from Init on.
  engine::Event<> OnChanged;

  void Init();
  // 0 without the record.
  float GetBonus(SettingName name);

  static void Describe(engine::Type& type);

 private:
  Data* Record();
  void Tell() { OnChanged(); }

  Link<Data> record_;
};

}  // namespace Morvik
