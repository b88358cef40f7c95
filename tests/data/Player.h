#pragma once

#include <filesystem>

#include "core/services/ExtensionsBase.h"
#include "data/files/JsonHelper.h"
#include "data/values/DataLong.h"
#include "economy/resources/DataResource.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestClient.h"
#include "tests/support/TestRecords.h"

namespace Morvik {

// A client of the small game in tests/content/records/ whose profile has loaded.
class Player : public TestClient {
 public:
  explicit Player(TestSetup setup = {}) : TestClient(WithRecords(std::move(setup))) { Run(0.5); }

  TestProfile* Profile() { return As<TestProfile>(BehaviourBase::Profile()); }
  DataLong* Long(const std::string& id) {
    return ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, id);
  }
  DataResource* Resource(const std::string& id) {
    return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, id);
  }
  DataWeapon* Weapon(const std::string& id) {
    return ExtensionsBase::GetData<DataWeapon>(ReferenceType::Weapons, id);
  }

 private:
  static TestSetup WithRecords(TestSetup setup) {
    setup.content = "records";
    return setup;
  }
};

// The text of one of the player's files; empty when there is none.
inline std::string PlayerFile(const std::string& dataFolder, const std::string& name) {
  std::string text;
  engine::FileSystem::Read(dataFolder + "/player/" + name, text);
  return text;
}

inline void WritePlayerFile(const std::string& dataFolder, const std::string& name, const std::string& text) {
  engine::FileSystem::MakeFolder(dataFolder + "/player");
  ASSERT_TRUE(engine::FileSystem::Replace(dataFolder + "/player/" + name, text));
}

// Through its text, as it comes from a file or the backend.
inline Dictionary* ThroughText(Dictionary* dictionary) {
  return JsonHelper::FromJSON(JsonHelper::ToJSON(dictionary));
}

}  // namespace Morvik
